package com.qelvo.tovik.desktop;

import com.qelvo.tovik.applications.Applications;
import com.qelvo.tovik.javascript.JavaScriptHelper;
import com.qelvo.tovik.stylestring.UIStyleStringRender;
import com.qelvo.tovik.view.GameRenderer;

/**
 * Runs the core on a desktop as a phone would. Settings are system properties: see {@link Applications};
 * "tovik.width" and "tovik.height" are the window's size. "tovik.speed" makes time pass so many times as fast, and
 * "tovik.steps" says what to play, see the README.
 */
public final class Application {
    private static boolean ending;

    private Application() {}

    /** Ends the program after this frame. Game thread only. */
    public static void exit() {
        ending = true;
    }

    public static void main(String[] arguments) {
        boolean good = false;
        try {
            good = run();
        } catch (Error fault) {
            fault.printStackTrace();
        }
        // Returning lets the core put things in order, which a broken one must not try.
        if (!good)
            Runtime.getRuntime().halt(1);
    }

    private static boolean run() {
        // The splash gives time for what is slow at first.
        inBackground(JavaScriptHelper::warmUp);
        inBackground(UIStyleStringRender::warmUp);
        GameRenderer game = new GameRenderer();
        if (!Window.open(Applications.getAppName(), Integer.getInteger("tovik.width", 1136),
                Integer.getInteger("tovik.height", 640)))
            return false;
        game.openStore(Applications.getFilesDir() + "/store.json");
        boolean good = game.surfaceCreated(Window.width(), Window.height())
                && Session.begin(Applications.getCachesDir() + "/server",
                        Double.parseDouble(System.getProperty("tovik.speed", "1")),
                        System.getProperty("tovik.steps", ""));
        while (good && !ending && Window.handleEvents()) {
            game.drawFrame();
            Window.swap();
        }
        good &= Session.end();
        Window.close();
        return good;
    }

    private static void inBackground(Runnable task) {
        Thread thread = new Thread(task);
        thread.setDaemon(true);
        thread.start();
    }
}
