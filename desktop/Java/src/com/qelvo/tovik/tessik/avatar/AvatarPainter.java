package com.qelvo.tovik.tessik.avatar;

import java.awt.BasicStroke;
import java.awt.Color;
import java.awt.GradientPaint;
import java.awt.Graphics2D;
import java.awt.Polygon;
import java.awt.RenderingHints;
import java.awt.Shape;
import java.awt.geom.AffineTransform;
import java.awt.geom.Arc2D;
import java.awt.geom.Area;
import java.awt.geom.Ellipse2D;
import java.awt.geom.Rectangle2D;
import java.awt.image.BufferedImage;
import java.util.SplittableRandom;

/** Paints an animal's face on a square of 100 by 100. The seed decides how it looks. */
final class AvatarPainter {
    private enum Ears { ROUND, POINTED, LONG, HANGING }

    private static final Color INK = new Color(0x4A2412), CREAM = new Color(0xFFF6E0), BLUSH = new Color(0xFFA89C),
        SHADE = new Color(0x7A2E5A);
    private static final int[] FURS = {0xF2A54A, 0xB9824E, 0xE8E2DA, 0x9AA6B8, 0xF6D77A, 0xE8825A, 0xC9A8E8};
    private static final int[] IRISES = {0x2E9AB0, 0x8A5230, 0x6A56C8, 0x3A9A5A, 0x2E6FD0};

    private final float hue;
    private final Color fur, iris;
    private final Ears ears;
    private final boolean winks, wearsGlasses;
    private Graphics2D pen;

    AvatarPainter(int seed) {
        SplittableRandom dice = new SplittableRandom(seed);
        hue = dice.nextFloat();
        fur = new Color(FURS[dice.nextInt(FURS.length)]);
        iris = new Color(IRISES[(int) (hue * IRISES.length)]);
        ears = Ears.values()[dice.nextInt(Ears.values().length)];
        winks = dice.nextInt(3) == 0;
        wearsGlasses = dice.nextInt(5) == 0;
    }

    BufferedImage paint(int side) {
        BufferedImage picture = new BufferedImage(side, side, BufferedImage.TYPE_INT_ARGB);
        pen = picture.createGraphics();
        pen.setRenderingHint(RenderingHints.KEY_ANTIALIASING, RenderingHints.VALUE_ANTIALIAS_ON);
        pen.scale(side / 100.0, side / 100.0);
        pen.setStroke(new BasicStroke(2.8f, BasicStroke.CAP_ROUND, BasicStroke.JOIN_ROUND));
        pen.setPaint(new GradientPaint(0, 0, Color.getHSBColor(hue, 0.3f, 1), 0, 100, Color.getHSBColor(hue, 0.6f, 0.9f)));
        pen.fillRect(0, 0, 100, 100);

        outlined(oval(50, 106, 34, 26), Color.getHSBColor(hue + 0.5f, 0.65f, 0.85f));
        paintEar(-1);
        paintEar(1);
        outlined(oval(50, 57, 31, 27), fur);
        paintFace();
        pen.dispose();
        return picture;
    }

    /** {@code side} is -1 on the left and 1 on the right. */
    private void paintEar(int side) {
        switch (ears) {
        case ROUND -> {
            outlined(oval(50 + 24 * side, 33, 11, 11), fur);
            filled(oval(50 + 24 * side, 33, 5, 5), BLUSH);
        }
        case POINTED -> outlined(
            new Polygon(new int[] {50 + 8 * side, 50 + 29 * side, 50 + 30 * side}, new int[] {34, 14, 50}, 3), fur);
        case LONG -> {
            outlined(oval(50 + 14 * side, 22, 8, 19), fur);
            filled(oval(50 + 14 * side, 22, 3.5, 12), BLUSH);
        }
        case HANGING -> outlined(oval(50 + 31 * side, 56, 10, 21), fur.darker());
        }
    }

    private void paintFace() {
        filled(oval(50, 68, 14, 10), CREAM);
        filled(oval(29, 65, 5, 3), BLUSH);
        filled(oval(71, 65, 5, 3), BLUSH);

        filled(oval(50, 63, 4, 2.8), INK);
        pen.draw(new Arc2D.Double(42, 63, 8, 8, 200, 160, Arc2D.OPEN));
        pen.draw(new Arc2D.Double(50, 63, 8, 8, 180, 160, Arc2D.OPEN));
        paintEye(38);
        if (winks)
            pen.draw(new Arc2D.Double(57, 50, 11, 9, 10, 160, Arc2D.OPEN));
        else
            paintEye(62);

        if (wearsGlasses) {
            pen.draw(oval(38, 53, 9, 9));
            pen.draw(oval(62, 53, 9, 9));
            pen.drawLine(47, 52, 53, 52);
        }
    }

    private void paintEye(double x) {
        filled(oval(x, 52, 5.4, 7), INK);
        filled(oval(x, 54.6, 3.6, 3.6), iris);
        filled(oval(x - 1.6, 49, 2.1, 2.4), Color.WHITE);
        filled(oval(x + 2, 55.5, 1.1, 1.1), Color.WHITE);
        pen.setColor(INK);
    }

    private static Shape oval(double x, double y, double radiusX, double radiusY) {
        return new Ellipse2D.Double(x - radiusX, y - radiusY, 2 * radiusX, 2 * radiusY);
    }

    private void filled(Shape shape, Color color) {
        pen.setColor(color);
        pen.fill(shape);
    }

    /** With light from above and a shade along the lower edge, as on the pets. */
    private void outlined(Shape shape, Color color) {
        Rectangle2D box = shape.getBounds2D();
        float top = (float) box.getMinY(), bottom = (float) box.getMaxY();
        double depth = Math.min(box.getWidth(), box.getHeight()) * 0.12;
        pen.setPaint(new GradientPaint(0, top, mix(color, Color.WHITE, 0.14f), 0, bottom, color));
        pen.fill(shape);
        filled(edge(shape, -depth / 2, -depth), mix(color, SHADE, 0.4f));
        filled(edge(shape, depth / 3, depth * 0.7), mix(color, Color.WHITE, 0.45f));
        pen.setColor(INK);
        pen.draw(shape);
    }

    /** What the shape leaves free when it moves. */
    private static Shape edge(Shape shape, double x, double y) {
        Area edge = new Area(shape);
        edge.subtract(new Area(AffineTransform.getTranslateInstance(x, y).createTransformedShape(shape)));
        return edge;
    }

    private static Color mix(Color a, Color b, float share) {
        return new Color(Math.round(a.getRed() + (b.getRed() - a.getRed()) * share),
            Math.round(a.getGreen() + (b.getGreen() - a.getGreen()) * share),
            Math.round(a.getBlue() + (b.getBlue() - a.getBlue()) * share));
    }
}
