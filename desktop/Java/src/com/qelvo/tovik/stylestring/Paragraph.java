package com.qelvo.tovik.stylestring;

import java.awt.Color;
import java.awt.Font;
import java.awt.FontMetrics;
import java.awt.Graphics2D;
import java.awt.RenderingHints;
import java.awt.image.BufferedImage;
import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;

/** A styled text cut into lines. Whole pixels everywhere keep its letters sharp. */
final class Paragraph {
    /** A picture can't be larger. */
    private static final int LARGEST = 4096;

    /** No line starts with one of these. */
    private static final String CLOSING = ",.!?;:)%]}，。、！？；：）》〉」』】〕％…”’";
    /** No line ends with one of these. */
    private static final String OPENING = "([{（《〈「『【〔“‘";

    /** Only measures letters. */
    private static final Graphics2D ruler = withHints(new BufferedImage(1, 1, BufferedImage.TYPE_INT_ARGB_PRE));

    private record Look(Font font, float size, Color color) {}

    private record Line(int start, int end, int width, int ascent, int height) {}

    private final int[] characters;
    private final Look[] looks;
    private final int[] advances;
    private final List<Line> lines = new ArrayList<>();
    private final UIStyleStringAttriField standard;

    final int width;
    final int height;

    Paragraph(UIStyleString text) {
        characters = text.plainText.codePoints().toArray();
        looks = new Look[characters.length];
        advances = new int[characters.length];
        standard = text.defaultAttri;

        style(0, characters.length, standard.font, standard.fontSize, toColor(standard.color));
        for (UIStyleStringAttri attri : text.attris)
            style(attri);
        breakLines(text.boundWidth > 0 ? Math.min(text.boundWidth, LARGEST) : LARGEST);
        cutLines(text.boundHeight > 0 ? Math.min(text.boundHeight, LARGEST) : LARGEST);

        width = lines.stream().mapToInt(Line::width).max().orElse(0);
        height = lines.stream().mapToInt(Line::height).sum();
    }

    static Graphics2D withHints(BufferedImage picture) {
        Graphics2D graphics = picture.createGraphics();
        graphics.setRenderingHint(RenderingHints.KEY_TEXT_ANTIALIASING, RenderingHints.VALUE_TEXT_ANTIALIAS_ON);
        return graphics;
    }

    static Color toColor(byte[] rgba) {
        return new Color(rgba[0] & 255, rgba[1] & 255, rgba[2] & 255, rgba[3] & 255);
    }

    /** Draws the text with its upper left corner at this place; in one colour, or in its own when that is null. */
    void draw(Graphics2D graphics, int left, int top, Color color) {
        for (Line line : lines) {
            int x = left + (width - line.width) * standard.hAlignment.ordinal() / 2;
            for (int start = line.start, end; start < line.end; start = end) {
                end = start;
                int runWidth = 0;
                while (end < line.end && looks[end] == looks[start])
                    runWidth += advances[end++];
                graphics.setFont(looks[start].font);
                graphics.setColor(color != null ? color : looks[start].color);
                graphics.drawString(new String(characters, start, end - start), x, top + line.ascent);
                x += runWidth;
            }
            top += line.height;
        }
    }

    private void style(UIStyleStringAttri attri) {
        int start = Math.max(0, Math.min(attri.start, characters.length));
        int end = Math.min(characters.length, start + Math.max(0, attri.length));
        style(start, end, attri.values.getOrDefault("font", standard.font),
            number(attri.values.get("size"), standard.fontSize), color(attri.values.get("color")));
    }

    private void style(int start, int end, String font, float size, Color color) {
        float allowed = Math.max(1, Math.min(size, 512));
        Look look = null;
        FontMetrics metrics = null;
        for (int i = start; i < end; ++i) {
            if (isInvisible(characters[i]))
                characters[i] = '\r'; // draws nothing
            Font found = Fonts.find(font, allowed, characters[i]);
            if (look == null || look.font != found) {
                look = new Look(found, allowed, color);
                metrics = ruler.getFontMetrics(found);
            }
            looks[i] = look;
            advances[i] = metrics.charWidth(characters[i]);
        }
    }

    /** Control characters, joiners, marks of direction and the selectors of a sign's form. */
    private static boolean isInvisible(int code) {
        return (code < ' ' && code != '\n') || (code >= 0x200B && code <= 0x200F) || code == 0x2060
            || (code >= 0xFE00 && code <= 0xFE0F) || code == 0xFEFF;
    }

    private void breakLines(float limit) {
        int start = 0;
        while (start < characters.length) {
            int end = lineEnd(start, limit);
            addLine(start, end);
            start = end < characters.length && characters[end] == '\n' ? end + 1 : end;
        }
    }

    private int lineEnd(int start, float limit) {
        int chance = start;
        int pen = 0;
        for (int i = start; i < characters.length; ++i) {
            if (characters[i] == '\n')
                return i;
            if (i > start && mayBreak(characters[i - 1], characters[i]))
                chance = i;
            if (i > start && characters[i] != ' ' && pen + advances[i] > limit)
                return chance > start ? chance : i;
            pen += advances[i];
        }
        return characters.length;
    }

    private static boolean mayBreak(int before, int after) {
        if (CLOSING.indexOf(after) >= 0 || OPENING.indexOf(before) >= 0)
            return false;
        return before == ' ' || isWide(before) || isWide(after);
    }

    /** Chinese and Japanese characters, Korean syllables and the punctuation that goes with them. */
    private static boolean isWide(int character) {
        return character >= 0x2E80 && !(character >= 0xFB00 && character < 0xFE30);
    }

    private void addLine(int start, int end) {
        int last = end;
        while (last > start && characters[last - 1] == ' ')
            --last;
        int lineWidth = Arrays.stream(advances, start, last).sum();
        float size = start == end ? standard.fontSize : 0;
        for (int i = start; i < end; ++i)
            size = Math.max(size, looks[i].size);
        lines.add(new Line(start, last, lineWidth, Math.round(size * 0.905f), (int) Math.ceil(size * 1.15f)));
    }

    /** A line shows when at least half of it fits; the first always does. */
    private void cutLines(float limit) {
        float room = limit;
        for (int i = 0; i < lines.size(); ++i) {
            int lineHeight = lines.get(i).height;
            if (i > 0 && room < lineHeight / 2f) {
                lines.subList(i, lines.size()).clear();
                return;
            }
            room -= lineHeight;
        }
    }

    /** Damaged values leave the standard look. */
    private static float number(String text, float standard) {
        try {
            return text == null ? standard : Float.parseFloat(text.trim());
        } catch (NumberFormatException e) {
            return standard;
        }
    }

    private Color color(String text) {
        byte[] rgba = standard.color.clone();
        String[] parts = text == null ? new String[0] : text.split(",");
        for (int i = 0; i < Math.min(parts.length, 4); ++i)
            rgba[i] = (byte) number(parts[i], rgba[i] & 255);
        return toColor(rgba);
    }
}
