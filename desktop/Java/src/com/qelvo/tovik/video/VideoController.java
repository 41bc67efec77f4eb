package com.qelvo.tovik.video;

import com.qelvo.tovik.desktop.GameThread;
import com.qelvo.tovik.desktop.Overlay;
import java.io.File;

/** Shows a video's name for a second, or until it is tapped, in place of the video. */
public final class VideoController {
    /** Counts the videos, so that the end of one that was stopped doesn't end the next. */
    private static int current;

    private static boolean playing;

    private VideoController() {}

    public static void playVideo(String path) {
        int video = ++current;
        playing = true;
        Overlay.showVideo(new File(path).getName(), () -> {
            GameThread.post(VideoController::videoTouchedNotify);
            finish(video);
        });
        GameThread.post(VideoController::videoBeganNotify);
        GameThread.postLater(1, () -> finish(video));
    }

    public static void stopVideo() {
        playing = false;
        Overlay.hideVideo();
    }

    /** A video that was paused would go on. These don't pause. */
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
