package com.qelvo.tovik.desktop;

/**
 * The thread on which the game runs. All that the Java side reports to the core goes through here, so that it
 * arrives with the touches at the start of a frame, never inside the call that caused it.
 */
public final class GameThread {
    private GameThread() {}

    /** Runs the task in the next frame. From any thread. */
    public static native void post(Runnable task);

    /** Runs the task when so much of the game's time has passed. */
    public static void postLater(double seconds, Runnable task) {
        postAt(now() + seconds, task);
    }

    private static void postAt(double time, Runnable task) {
        post(() -> {
            if (now() >= time)
                task.run();
            else
                postAt(time, task);
        });
    }

    /** The game's clock, in seconds. */
    private static native double now();
}
