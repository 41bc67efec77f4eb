package com.qelvo.tovik.gps;

import com.qelvo.tovik.desktop.GameThread;

/** Finds the player as soon as it is opened, and whenever the arrow keys or a tour move them. In degrees. */
public final class GpsManager {
    private static double latitude = 31.2304;
    private static double longitude = 121.4737;
    private static boolean open;

    private GpsManager() {}

    public static void openGps() {
        open = true;
        moveTo(latitude, longitude);
    }

    public static void closeGps() {
        open = false;
    }

    public static void moveTo(double newLatitude, double newLongitude) {
        latitude = newLatitude;
        longitude = newLongitude;
        GameThread.post(() -> {
            if (open)
                nativeLocationUpdated(latitude, longitude);
        });
    }

    public static void walk(double north, double east) {
        moveTo(latitude + north, longitude + east);
    }

    private static native void nativeLocationUpdated(double latitude, double longitude);
}
