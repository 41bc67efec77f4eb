package com.qelvo.tovik.stylestring;

import com.qelvo.tovik.applications.Applications;
import java.awt.Font;
import java.awt.FontFormatException;
import java.io.File;
import java.io.IOException;
import java.util.HashMap;
import java.util.Map;

/** The game's own fonts. Of a font's name only "Bold", "Italic" and "Oblique" count. */
final class Fonts {
    private static final Font regular = load("opentype/national-park", "NationalPark-Regular.otf");
    private static final Font bold = load("opentype/national-park", "NationalPark-Heavy.otf");
    private static final Font spare = load("truetype/liberation2", "LiberationSans-Bold.ttf");
    private static final Font chinese = load("truetype/droid", "DroidSansFallbackFull.ttf");
    private static final Font symbols = load("truetype/ancient-scripts", "Symbola_hint.ttf");
    private static final float LARGER = 1.06f; // makes up for the small letters of the first two

    /** What has been made so far: texts ask for few looks, again and again. */
    private static final Map<Look, Font> made = new HashMap<>();

    private record Look(Font file, int style, float size) {}

    private Fonts() {}

    static Font find(String name, float size, int character) {
        boolean isBold = name.contains("Bold");
        int style = name.contains("Italic") || name.contains("Oblique") ? Font.ITALIC : Font.PLAIN;
        Font file = isBold ? bold : regular;
        if (file.canDisplay(character)) {
            size *= LARGER;
        } else if (spare.canDisplay(character)) {
            file = spare;
        } else if (chinese.canDisplay(character)) {
            file = chinese;
            style |= isBold ? Font.BOLD : Font.PLAIN;
        } else if (symbols.canDisplay(character)) {
            file = symbols;
        }
        return made.computeIfAbsent(new Look(file, style, size), look -> look.file.deriveFont(look.style, look.size));
    }

    /** As the game ships it, else where the system keeps it. */
    private static Font load(String systemFolder, String name) {
        File file = new File(Applications.getInternalAssetsDir(), "client/fonts/" + name);
        if (!file.exists())
            file = new File("/usr/share/fonts/" + systemFolder, name);
        try {
            return Font.createFont(Font.TRUETYPE_FONT, file);
        } catch (IOException | FontFormatException e) {
            System.err.println("Font " + file + " can't be opened: " + e.getMessage());
            return new Font(Font.SANS_SERIF, Font.PLAIN, 1);
        }
    }
}
