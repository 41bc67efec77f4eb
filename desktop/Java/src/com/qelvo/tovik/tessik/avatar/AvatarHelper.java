package com.qelvo.tovik.tessik.avatar;

import com.qelvo.tovik.desktop.GameThread;

/** Knows no pictures, so that every player keeps the standard one. */
public final class AvatarHelper {
    private AvatarHelper() {}

    public static void initWithCachePath(String path) {}

    public static boolean isAvatarInLocalCache(String key, boolean small) {
        return false;
    }

    public static void obtainAvatarPath(String key, boolean small, boolean large) {
        GameThread.post(() -> AvatarPlatformListener.onGetPlayerAvatarPathCallback(key, "", ""));
    }

    /** The player takes the picture that they already have. */
    public static void openUploadAvatar() {
        GameThread.post(AvatarPlatformListener::onUploadAvatarSuccessCallback);
    }
}
