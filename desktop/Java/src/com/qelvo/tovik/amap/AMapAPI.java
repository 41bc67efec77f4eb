package com.qelvo.tovik.amap;

import com.qelvo.tovik.desktop.GameThread;
import java.util.function.Consumer;

/**
 * A map of the world in Mercator's projection. Its tiles come from the address in the property "tovik.tiles", or
 * else in the environment's TOVIK_TILES, which others can't see. Without one, and wherever that fails, they show a
 * made-up town.
 */
public final class AMapAPI {
    static final int TILE = 256;

    private AMapAPI() {}

    /** Each question brings its own zoom level, so the size says nothing new. */
    public static void setContainerSize(float width, float height) {}

    public static void getTileData(int x, int y, int z) {
        Consumer<byte[]> deliver = png -> GameThread.post(() -> onTileTextureReceive(png, png.length, x, y, z, 0));
        Runnable makeUp = () -> GameThread.inBackground(() -> deliver.accept(MadeUpTown.tile(x, y, z)));

        // The core never asks twice, so every request has to end with a picture.
        String address = System.getProperty("tovik.tiles", System.getenv().getOrDefault("TOVIK_TILES", ""));
        if (address.isEmpty())
            makeUp.run();
        else
            TileServer.fetch(address, x, y, z, deliver, makeUp);
    }

    public static TileGID getTiledGIDWithLocation(double latitude, double longitude, int zoom) {
        int tiles = 1 << zoom;
        return new TileGID((int) Math.floor(across(longitude) * tiles), (int) Math.floor(down(latitude) * tiles), zoom);
    }

    public static ScreenPoint locationToScreenPoint(double latitude, double longitude, int zoom) {
        double side = side(zoom);
        return new ScreenPoint((int) (across(longitude) * side), (int) ((1 - down(latitude)) * side));
    }

    public static LocationCoordinate screenPointToLocation(float x, float y, int zoom) {
        double side = side(zoom);
        double latitude = Math.atan(Math.sinh(Math.PI * (2 * y / side - 1)));
        return new LocationCoordinate(Math.toDegrees(latitude), x / side * 360 - 180);
    }

    private static native void onTileTextureReceive(byte[] data, int size, int x, int y, int z, int tag);

    private static double side(int zoom) {
        return (double) TILE * (1 << zoom);
    }

    /** Share of the map's width, from the left. */
    private static double across(double longitude) {
        return (longitude + 180) / 360;
    }

    /** Share of the map's height, from the top, in Mercator's projection. */
    private static double down(double latitude) {
        double angle = Math.toRadians(latitude);
        return (1 - Math.log(Math.tan(angle) + 1 / Math.cos(angle)) / Math.PI) / 2;
    }
}
