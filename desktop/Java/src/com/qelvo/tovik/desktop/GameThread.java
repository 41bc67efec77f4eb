package com.qelvo.tovik.desktop;

import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;
import java.util.concurrent.Phaser;

/**
 * The thread on which the game runs. All that the Java side reports to the core goes through here, so that it
 * arrives with the touches at the start of a frame, never inside the call that caused it.
 */
public final class GameThread {
    private static final ExecutorService workers = Executors.newFixedThreadPool(2, task -> {
        Thread thread = new Thread(task);
        thread.setDaemon(true);
        return thread;
    });
    private static final Phaser working = new Phaser(1);

    private GameThread() {}

    /** Runs the task on another thread; it hands its result to {@link #post}. */
    public static void inBackground(Runnable task) {
        working.register();
        workers.execute(() -> {
            try {
                task.run();
            } finally {
                working.arriveAndDeregister();
            }
        });
    }

    /** Returns when all of these tasks have ended. Tours wait so before each frame. */
    static void awaitBackground() {
        working.arriveAndAwaitAdvance();
    }

    /** Runs the task in the next frame. From any thread. */
    public static native void post(Runnable task);
}
