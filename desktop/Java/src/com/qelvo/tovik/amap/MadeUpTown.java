package com.qelvo.tovik.amap;

import static com.qelvo.tovik.amap.AMapAPI.TILE;

import java.awt.image.BufferedImage;
import java.io.ByteArrayOutputStream;
import java.io.IOException;
import java.io.UncheckedIOException;
import javax.imageio.ImageIO;
import javax.imageio.stream.MemoryCacheImageOutputStream;

/**
 * A town that covers the world, and looks alike from every height.
 *
 * <p>It is a grid that halves again and again, gently bent. Each pixel follows from its place in the world alone,
 * so tiles fit together. Sizes count in ranks: cells of rank 0 are 32 pixels wide, and each rank doubles that.
 * One zoom level closer, the same road, park or river is there with the next rank.
 */
final class MadeUpTown {
    private static final int OPAQUE = 0xff000000;
    private static final int BLOCK = 32;
    private static final int GROUND = 0xEDE8CC, PARK = 0xB4DC8C, TREE = 0x7FBF68, WATER = 0x8CCDEB, SHORE = 0xD3EBE4;
    private static final int[] ROOFS = {0xE3D6B4, 0xE8D2B8, 0xDCD3B8, 0xE6DCC0, 0xE9C9AE};

    // By rank.
    private static final double[] ROAD_HALF_WIDTH = {1.1, 2, 3.2, 4.4, 5.6};
    private static final int[] ROAD = {0xFBF8EA, 0xFFFFFF, 0xFFFFFF, 0xFFF0B0, 0xFFD27A};
    private static final int[] KERB = {0xE2DBBC, 0xD8CFAE, 0xCDC29C, 0xD9BE78, 0xD89E4C};
    private static final int FIRST_BRIDGE = 2, FIRST_THROUGH_ROAD = 3;

    private static final int BEND_STEP = 16; // the bending is worked out so many pixels apart

    private enum Dice { ROAD_ACROSS, ROAD_DOWN, PARK, LAKE, HOUSE, TREE }

    private final int zoom;

    private MadeUpTown(int zoom) {
        this.zoom = zoom;
    }

    /** As a PNG file; with an alpha channel, the kind that the core decodes fastest. */
    static byte[] tile(int column, int row, int zoom) {
        BufferedImage image = new BufferedImage(TILE, TILE, BufferedImage.TYPE_INT_ARGB);
        image.getRaster().setDataElements(0, 0, TILE, TILE, new MadeUpTown(zoom).paint(column, row));

        ByteArrayOutputStream file = new ByteArrayOutputStream();
        try (MemoryCacheImageOutputStream output = new MemoryCacheImageOutputStream(file)) {
            ImageIO.write(image, "png", output);
        } catch (IOException e) {
            throw new UncheckedIOException(e);
        }
        return file.toByteArray();
    }

    private int[] paint(int column, int row) {
        double left = (double) column * TILE, top = (double) row * TILE;
        int knots = TILE / BEND_STEP + 1;
        double[][] across = new double[knots][knots], down = new double[knots][knots];
        for (int j = 0; j < knots; j++) {
            for (int i = 0; i < knots; i++) {
                across[j][i] = bend(left + i * BEND_STEP, top + j * BEND_STEP, 0);
                down[j][i] = bend(top + j * BEND_STEP, left + i * BEND_STEP, 2);
            }
        }

        int[] pixels = new int[TILE * TILE];
        for (int y = 0; y < TILE; y++)
            for (int x = 0; x < TILE; x++)
                pixels[y * TILE + x] = OPAQUE | colorAt(left + x + between(across, x, y), top + y + between(down, x, y));
        return pixels;
    }

    /** How far a place is shifted along one axis: waves of all lengths, down to those too small to notice. */
    private double bend(double along, double aside, double phase) {
        double shift = 0;
        for (int level = 3; level < zoom; level++) {
            double length = Math.scalb((double) TILE, zoom - level);
            double turn = 2 * Math.PI / length;
            shift += 0.017 * length * Math.sin((aside + 0.3 * along) * turn + 2.4 * level + phase);
        }
        return shift;
    }

    private static double between(double[][] knots, int x, int y) {
        int i = x / BEND_STEP, j = y / BEND_STEP;
        double right = (double) (x % BEND_STEP) / BEND_STEP, below = (double) (y % BEND_STEP) / BEND_STEP;
        double upper = knots[j][i] + (knots[j][i + 1] - knots[j][i]) * right;
        double lower = knots[j + 1][i] + (knots[j + 1][i + 1] - knots[j + 1][i]) * right;
        return upper + (lower - upper) * below;
    }

    // From here on places are those of the straight grid. Distances are to an edge, and negative inside.

    private int colorAt(double x, double y) {
        double water = Math.min(toRiver(x, y), toLake(x, y));
        int parkRank = parkRank(x, y);
        int color = parkRank > 0 ? park(x, y) : block(x, y, water);
        color = over(over(color, SHORE, water - 3), WATER, water);

        // All kerbs lie under all roads, so that crossings are open.
        int first = water < 3 ? FIRST_BRIDGE : parkRank;
        for (int rank = first; rank < ROAD.length; rank++)
            color = over(color, KERB[rank], toRoad(x, y, rank) - 1);
        for (int rank = first; rank < ROAD.length; rank++)
            color = over(color, ROAD[rank], toRoad(x, y, rank));
        return color;
    }

    private double toRoad(double x, double y, int rank) {
        return Math.min(toRoad(x, y, rank, Dice.ROAD_DOWN), toRoad(y, x, rank, Dice.ROAD_ACROSS));
    }

    /** Every second line of a rank belongs to a higher one, and the lesser roads have gaps. */
    private double toRoad(double aside, double along, int rank, Dice direction) {
        int size = BLOCK << rank;
        long line = Math.round(aside / size);
        double distance = Math.abs(aside - line * size) - ROAD_HALF_WIDTH[rank];
        if (distance > 2 || (line % 2 == 0 && rank < ROAD.length - 1))
            return Double.MAX_VALUE;
        boolean isGap = rank < FIRST_THROUGH_ROAD && roll(direction, rank, line, cell(along, size)) < 0.24;
        return isGap ? Double.MAX_VALUE : distance;
    }

    /** Of the largest park that the place lies in; 0 outside. */
    private int parkRank(double x, double y) {
        for (int rank = 3; rank > 0; rank--)
            if (roll(Dice.PARK, rank, cell(x, BLOCK << rank), cell(y, BLOCK << rank)) < 0.085)
                return rank;
        return 0;
    }

    private int park(double x, double y) {
        int size = BLOCK / 2;
        double chance = roll(Dice.TREE, -1, cell(x, size), cell(y, size));
        double distance = length(fromMiddle(x, size) + 12 * chance - 3, fromMiddle(y, size) + chance * 997 % 5 - 2.5);
        return chance < 0.45 ? over(PARK, TREE, distance - 4) : PARK;
    }

    private int block(double x, double y, double toWater) {
        double chance = roll(Dice.HOUSE, 0, cell(x, BLOCK), cell(y, BLOCK));
        if (chance > 0.7 || toWater < 6)
            return GROUND;

        int style = (int) (chance * 1000);
        double distance = Math.max(Math.abs(fromMiddle(x, BLOCK)) - (7 + style % 3 * 2),
                Math.abs(fromMiddle(y, BLOCK)) - (7 + style / 3 % 3 * 2));
        return over(GROUND, ROOFS[style % ROOFS.length], distance);
    }

    private double toLake(double x, double y) {
        double nearest = Double.MAX_VALUE;
        for (int rank = 1; rank <= 3; rank++) {
            int size = BLOCK << rank;
            double chance = roll(Dice.LAKE, rank, cell(x, size), cell(y, size));
            if (chance < 0.03) {
                double across = fromMiddle(x, size), down = fromMiddle(y, size);
                double bays = Math.sin(3 * Math.atan2(down, across) + chance * 900);
                nearest = Math.min(nearest, length(across, down) - size * (0.3 + 0.04 * bays));
            }
        }
        return nearest;
    }

    /** Every second rank has rivers, which run east and south in turn. */
    private double toRiver(double x, double y) {
        double nearest = Double.MAX_VALUE;
        for (int rank = 4 + zoom % 2; rank <= 8; rank += 2) {
            int size = BLOCK << (rank + 1);
            boolean runsEast = (zoom - rank & 2) == 0;
            double aside = fromMiddle(runsEast ? y : x, size) / size - 0.1;
            if (Math.abs(aside) < 0.13) {
                double turn = (runsEast ? x : y) / size * 2 * Math.PI;
                double course = 0.06 * Math.sin(turn) + 0.03 * Math.sin(2.7 * turn);
                nearest = Math.min(nearest, (Math.abs(aside - course) - 0.012) * size);
            }
        }
        return nearest;
    }

    private static long cell(double place, int size) {
        return (long) Math.floor(place / size);
    }

    private static double fromMiddle(double place, int size) {
        return place - (cell(place, size) + 0.5) * size;
    }

    private static double length(double x, double y) {
        return Math.sqrt(x * x + y * y);
    }

    /** From 0 to 1; always the same for one cell of the world, at whatever zoom it is seen. */
    private double roll(Dice dice, int rank, long i, long j) {
        long bits = i * 0x9E3779B97F4A7C15L + j * 0xC2B2AE3D27D4EB4FL + ((zoom - rank) * 8L + dice.ordinal()) * 0x165667B1L;
        bits = (bits ^ bits >>> 31) * 0xBF58476D1CE4E5B9L;
        bits = (bits ^ bits >>> 29) * 0x94D049BB133111EBL;
        return (bits >>> 11) * 0x1p-53;
    }

    /** Paints a shape whose edge is so far away, with a smooth rim. */
    private static int over(int below, int color, double distance) {
        if (distance >= 0.5)
            return below;
        if (distance <= -0.5)
            return color;

        int share = (int) ((0.5 - distance) * 256);
        int redAndBlue = ((below & 0xFF00FF) * (256 - share) + (color & 0xFF00FF) * share) >>> 8;
        int green = ((below & 0xFF00) * (256 - share) + (color & 0xFF00) * share) >>> 8;
        return redAndBlue & 0xFF00FF | green & 0xFF00;
    }
}
