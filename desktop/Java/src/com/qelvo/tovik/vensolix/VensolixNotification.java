package com.qelvo.tovik.vensolix;

/** Tells the core what happened on the publisher's platform. Game thread only. */
public final class VensolixNotification {
    private VensolixNotification() {}

    public static native void onLoginSuccess(String openId, String openToken, String userId);

    public static native void onLogout();

    public static native void onBindAccountSuccess();

    public static native void onChargeSuccess();
}
