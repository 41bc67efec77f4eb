package com.qelvo.tovik.desktop;

/** The window that stands for the phone's screen. One at a time, on the thread that opened it. */
final class Window {
    private Window() {}

    /** False when there is no display or no GL ES. With SDL_VIDEODRIVER=offscreen it needs no display. */
    static native boolean open(String title, int width, int height);

    /** In pixels, which can be more than it was opened with. */
    static native int width();

    static native int height();

    /** Hands on what the user did since the last call. False once the window was closed or the game wants to end. */
    static native boolean handleEvents();

    /** Shows what has been drawn, and waits for the time of the next frame. */
    static native void swap();

    static native void close();
}
