package com.qelvo.tovik.gps;

import com.qelvo.tovik.desktop.GameThread;

/** Finds the player at one place, as soon as it is opened. */
public final class GpsManager {
    private static final double LATITUDE = 31.2304;
    private static final double LONGITUDE = 121.4737;

    private static boolean open;

    private GpsManager() {}

    public static void openGps() {
        open = true;
        GameThread.post(() -> {
            if (open)
                nativeLocationUpdated(LATITUDE, LONGITUDE);
        });
    }

    public static void closeGps() {
        open = false;
    }

    private static native void nativeLocationUpdated(double latitude, double longitude);
}
