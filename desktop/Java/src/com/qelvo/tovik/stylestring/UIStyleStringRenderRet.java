package com.qelvo.tovik.stylestring;

/** A drawn or measured text. */
public final class UIStyleStringRenderRet {
    /** Of the picture, with room for the shadow. */
    public int width;
    public int height;
    /** Of the text alone. */
    public float realBoundWidth;
    public float realBoundHeight;
    /** How far the shadow shifts the text to the right. */
    public float shadowFixedX;

    /** Red, green, blue, alpha; colours multiplied by alpha; top row first. Null when only measured. */
    public byte[] data;
    /** Bytes in {@link #data}. */
    public int size;
}
