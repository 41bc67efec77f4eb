package com.qelvo.tovik.view;

/**
 * The core, as the view that draws it sees it. All calls come on the thread that has the GL context. Places are
 * pixels of the surface, y down. A fault in the core arrives as an {@link Error}; nothing may be called after it.
 */
public final class GameRenderer {
    static {
        System.loadLibrary("tovik");
    }

    /** Where the core keeps small values, the login among them. Called before the first surface. */
    public native void openStore(String file);

    /** The first surface starts the game; a later one means that the GL context is new. False when it can't start. */
    public native boolean surfaceCreated(int width, int height);

    public native void drawFrame();

    public native void touchBegan(int finger, float x, float y);

    public native void touchMoved(int finger, float x, float y);

    public native void touchEnded(int finger, float x, float y);

    public native void touchCancelled(int finger);

    public native void backPressed();

    public native void menuPressed();

    /** A line feed is the return key. */
    public native void textTyped(String text);

    public native void backspacePressed();

    public native void pause();

    public native void resume();
}
