package com.qelvo.tovik.amap;

/** In degrees. */
public final class LocationCoordinate {
    public final double latitude;
    public final double longitude;

    LocationCoordinate(double latitude, double longitude) {
        this.latitude = latitude;
        this.longitude = longitude;
    }
}
