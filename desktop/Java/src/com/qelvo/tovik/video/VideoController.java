package com.qelvo.tovik.video;

import com.qelvo.tovik.desktop.GameThread;
import com.qelvo.tovik.desktop.Overlay;

/** Plays a video to its end, or until it is tapped. "tovik.video_reader" is the program that decodes it. */
public final class VideoController {
    /** Counts the videos, so that the end of one that was stopped doesn't end the next. */
    private static int current;

    private static boolean playing;

    private VideoController() {}

    public static void playVideo(String path) {
        int video = ++current;
        playing = true;
        GameThread.post(VideoController::videoBeganNotify);
        Overlay.showVideo(path, System.getProperty("tovik.video_reader", ""), () -> {
            GameThread.post(VideoController::videoTouchedNotify);
            finish(video);
        }, () -> GameThread.post(() -> finish(video)));
    }

    public static void stopVideo() {
        playing = false;
        Overlay.hideVideo();
    }

    /** A video that was paused would go on. These pause with the game. */
    public static void resumeVideo() {}

    private static void finish(int video) {
        if (!playing || video != current)
            return;
        stopVideo();
        GameThread.post(VideoController::videoFinishedNotify);
    }

    private static native void videoBeganNotify();

    private static native void videoFinishedNotify();

    private static native void videoTouchedNotify();
}
