package com.qelvo.tovik.desktop;

/** What a phone shows on top of the game by itself: dialogs, the busy spinner, videos. Game thread only. */
public final class Overlay {
    private Overlay() {}

    /** In place of the one shown before. A pressed button goes to {@link Dialogs#answer}. */
    static native void showDialog(String title, String message, String[] buttons);

    static native void hideDialog();

    public static native void showBusy(boolean busy);

    /** Taps go to the video's {@code onTap}. */
    public static native void showVideo(String name, Runnable onTap);

    public static native void hideVideo();
}
