package com.qelvo.tovik.desktop;

import com.qelvo.tovik.applications.Applications;
import com.qelvo.tovik.javascript.JavaScriptHelper;
import com.qelvo.tovik.stylestring.UIStyleStringRender;
import com.qelvo.tovik.view.GameRenderer;
import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;

/**
 * Runs the core on a desktop as a phone would. Settings are system properties: see {@link Applications};
 * "tovik.width" and "tovik.height" are the window's size. tools/play sets these and those of the session.
 */
public final class Application {
    private static boolean ending;
    private static boolean restarts;

    private Application() {}

    /** Ends the program after this frame. Game thread only. */
    public static void exit() {
        ending = true;
    }

    /** Whether the game starts again when {@link #exit} has ended it. Steps that are played decide that themselves. */
    public static void restartAfterExit(boolean restart) {
        restarts = restart && System.getProperty("tovik.steps", "").isEmpty();
    }

    public static void main(String[] arguments) throws IOException {
        int outcome = Session.FAILED;
        try {
            outcome = run();
        } catch (Error fault) {
            fault.printStackTrace();
        }
        // Returning lets the core put things in order, which a broken one must not try.
        if (outcome == Session.FAILED)
            Runtime.getRuntime().halt(outcome);
        if (outcome == Session.RESTART || outcome == Session.DONE && ending && restarts)
            Files.writeString(Path.of(System.getProperty("tovik.home"), "restart"), ""); // for tools/play
    }

    private static int run() {
        // The splash gives time for what is slow at first.
        GameThread.inBackground(JavaScriptHelper::warmUp);
        GameThread.inBackground(UIStyleStringRender::warmUp);
        GameRenderer game = new GameRenderer();
        if (!Window.open(Applications.getAppName(), Integer.getInteger("tovik.width", 1136),
                Integer.getInteger("tovik.height", 640)))
            return Session.FAILED;
        game.openStore(Applications.getFilesDir() + "/store.json");
        Session.prepare();
        boolean good = game.surfaceCreated(Window.width(), Window.height())
                && Session.begin(Applications.getCachesDir(), Applications.getFilesDir());
        while (good && !ending && Window.handleEvents()) {
            game.drawFrame();
            Window.swap();
        }
        int outcome = Session.end();
        Window.close();
        return good ? outcome : Session.FAILED;
    }
}
