package com.qelvo.tovik.tessik.avatar;

/** Tells the core of avatars. Game thread only. */
final class AvatarPlatformListener {
    private AvatarPlatformListener() {}

    /** The paths are those of picture files; an empty one means that there is no such picture. */
    static native void onGetPlayerAvatarPathCallback(String key, String largePath, String smallPath);

    static native void onUploadAvatarSuccessCallback();
}
