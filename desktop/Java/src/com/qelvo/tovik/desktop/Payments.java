package com.qelvo.tovik.desktop;

/** The line from the publisher's platform to the game server, which on the desktop is the stand-in world. */
public final class Payments {
    private Payments() {}

    /** The product counts as paid. Game thread only. */
    public static native void report(String productId);
}
