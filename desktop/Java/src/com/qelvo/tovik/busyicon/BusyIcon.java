package com.qelvo.tovik.busyicon;

import com.qelvo.tovik.desktop.Overlay;

public final class BusyIcon {
    private BusyIcon() {}

    public static void showBusyIcon() {
        Overlay.showBusy(true);
    }

    public static void hideBusyIcon() {
        Overlay.showBusy(false);
    }
}
