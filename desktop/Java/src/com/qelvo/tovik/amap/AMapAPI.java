package com.qelvo.tovik.amap;

import com.qelvo.tovik.desktop.GameThread;
import java.awt.Color;
import java.awt.Graphics2D;
import java.awt.image.BufferedImage;
import java.io.ByteArrayOutputStream;
import java.io.IOException;
import java.io.UncheckedIOException;
import javax.imageio.ImageIO;

/** A map of the world on which every tile shows the same crossing. */
public final class AMapAPI {
    private static final int TILE = 256;
    private static final byte[] picture = drawTile();

    private AMapAPI() {}

    /** Each question brings its own zoom level, so the size says nothing new. */
    public static void setContainerSize(float width, float height) {}

    public static void getTileData(int x, int y, int z) {
        GameThread.post(() -> onTileTextureReceive(picture, picture.length, x, y, z, 0));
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

    private static byte[] drawTile() {
        BufferedImage tile = new BufferedImage(TILE, TILE, BufferedImage.TYPE_INT_RGB);
        Graphics2D graphics = tile.createGraphics();
        graphics.setColor(new Color(0xE8E4D8));
        graphics.fillRect(0, 0, TILE, TILE);
        graphics.setColor(new Color(0xBFD8A8));
        graphics.fillRoundRect(150, 20, 80, 90, 16, 16);
        graphics.setColor(Color.WHITE);
        graphics.fillRect(0, 120, TILE, 20);
        graphics.fillRect(110, 0, 20, TILE);
        graphics.dispose();
        ByteArrayOutputStream bytes = new ByteArrayOutputStream();
        try {
            ImageIO.write(tile, "png", bytes);
        } catch (IOException e) {
            throw new UncheckedIOException(e);
        }
        return bytes.toByteArray();
    }
}
