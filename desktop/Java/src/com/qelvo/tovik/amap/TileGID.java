package com.qelvo.tovik.amap;

/** Column, row from the top, and zoom level. */
public final class TileGID {
    public final int x;
    public final int y;
    public final int z;

    TileGID(int x, int y, int z) {
        this.x = x;
        this.y = y;
        this.z = z;
    }
}
