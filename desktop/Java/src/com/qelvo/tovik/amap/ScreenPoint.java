package com.qelvo.tovik.amap;

/** A pixel of the whole map, from its lower left corner. */
public final class ScreenPoint {
    public final int x;
    public final int y;

    ScreenPoint(int x, int y) {
        this.x = x;
        this.y = y;
    }
}
