package com.qelvo.tovik.stylestring;

/** How text outside any tag looks. Colours are red, green, blue and alpha. */
public final class UIStyleStringAttriField {
    public String font = "";
    public float fontSize;
    public byte[] color = new byte[4];
    public byte[] shadowColor = new byte[4];
    /** To the right and upwards, in pixels. */
    public float shadowX;
    public float shadowY;
    /** Shadows are drawn sharp, whatever it says. */
    public float shadowBlur;
    public UIStyleStringHorizonAlignment hAlignment = UIStyleStringHorizonAlignment.UIStyleStringHAlignLeft;
}
