package com.qelvo.tovik.zqnative;

import com.qelvo.tovik.desktop.Application;
import com.qelvo.tovik.desktop.Dialogs;

/** Dialogs and requests to the system. */
public final class NativeHelper {
    private NativeHelper() {}

    public static void notifyAlert(String title, String message, int id, String button) {
        Dialogs.ask(title, message, new String[] {button}, pressed -> nativeAlertCallBack(id));
    }

    /** A box without buttons gets one, or it would stay for ever; nobody waits for its answer. */
    public static void notifyMessageBox(String title, String message, int id, String[] buttons) {
        String[] shown = buttons.length > 0 ? buttons : new String[] {"OK"};
        Dialogs.ask(title, message, shown, pressed -> nativeMessageBoxCallBack(id, pressed));
    }

    /** The address is only named: what a server sends is not opened on a developer's machine. */
    public static void openURL(String url) {
        System.out.println("Would open " + url);
    }

    public static void exitApp() {
        Application.exit();
    }

    private static native void nativeAlertCallBack(int id);

    private static native void nativeMessageBoxCallBack(int id, int button);
}
