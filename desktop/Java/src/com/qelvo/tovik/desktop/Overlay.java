package com.qelvo.tovik.desktop;

/** What a phone shows on top of the game by itself: dialogs, the busy spinner, videos. Game thread only. */
public final class Overlay {
    private Overlay() {}

    /** In place of the one shown before. A pressed button goes to {@link Dialogs#answer}. */
    static native void showDialog(String title, String message, String[] buttons);

    static native void hideDialog();

    public static native void showBusy(boolean busy);

    /** {@code reader} is the program that decodes it; {@code onOver} is told when it has ended or can't be played. */
    public static native void showVideo(String path, String reader, Runnable onTap, Runnable onOver);

    public static native void hideVideo();
}
