package com.qelvo.tovik.stylestring;

import java.awt.Color;
import java.awt.Graphics2D;
import java.awt.image.BufferedImage;
import java.awt.image.DataBufferInt;

/** Draws styled texts into pictures. */
public final class UIStyleStringRender {
    private UIStyleStringRender() {}

    /**
     * Takes the time that the first texts cost: for the fonts, the usual letters at the usual sizes, and until
     * Java has compiled the drawing code. On any thread.
     */
    public static void warmUp() {
        StringBuilder letters = new StringBuilder("宠");
        for (char letter = ' '; letter <= '~'; ++letter)
            letters.append(letter);
        for (int size = 14; size <= 26; ++size)
            renderToBuffer(sample(letters.toString(), size), false);
        for (int i = 0; i < 400; ++i)
            renderToBuffer(sample("Lv " + i, 20), false);
    }

    private static UIStyleString sample(String words, int size) {
        UIStyleString text = new UIStyleString();
        text.plainText = words;
        text.boundWidth = 400;
        text.defaultAttri.font = "Bold";
        text.defaultAttri.fontSize = size;
        text.defaultAttri.shadowX = 1;
        text.defaultAttri.shadowColor[3] = (byte) 255;
        UIStyleStringAttri run = new UIStyleStringAttri(0, 2);
        run.addAttri("color", "255,128,0,255");
        text.addStyleStringAttri(run);
        return text;
    }

    public static synchronized UIStyleStringRenderRet renderToBuffer(UIStyleString text, boolean measureOnly) {
        Paragraph paragraph = new Paragraph(text);
        int shadowX = Math.round(text.defaultAttri.shadowX);
        int shadowDown = Math.round(-text.defaultAttri.shadowY);
        int left = Math.max(0, -shadowX);
        int top = Math.max(0, -shadowDown);

        UIStyleStringRenderRet result = new UIStyleStringRenderRet();
        result.width = paragraph.width + Math.abs(shadowX);
        result.height = paragraph.height + Math.abs(shadowDown);
        result.realBoundWidth = paragraph.width;
        result.realBoundHeight = paragraph.height;
        result.shadowFixedX = left;
        if (measureOnly || paragraph.width == 0 || paragraph.height == 0)
            return result;

        BufferedImage picture = new BufferedImage(result.width, result.height, BufferedImage.TYPE_INT_ARGB_PRE);
        Graphics2D graphics = Paragraph.withHints(picture);
        Color shadow = Paragraph.toColor(text.defaultAttri.shadowColor);
        if (shadow.getAlpha() > 0 && (shadowX != 0 || shadowDown != 0))
            paragraph.draw(graphics, left + shadowX, top + shadowDown, shadow);
        paragraph.draw(graphics, left, top, null);
        graphics.dispose();

        result.data = toRgba(((DataBufferInt) picture.getRaster().getDataBuffer()).getData());
        result.size = result.data.length;
        return result;
    }

    private static byte[] toRgba(int[] argb) {
        byte[] rgba = new byte[argb.length * 4];
        int i = 0;
        for (int pixel : argb) {
            rgba[i++] = (byte) (pixel >> 16);
            rgba[i++] = (byte) (pixel >> 8);
            rgba[i++] = (byte) pixel;
            rgba[i++] = (byte) (pixel >> 24);
        }
        return rgba;
    }
}
