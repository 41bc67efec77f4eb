package com.qelvo.tovik.operationtools;

import com.qelvo.tovik.desktop.Dialogs;

/** The place of the analytics service's feedback screen. */
public final class UMengFeedBack {
    private UMengFeedBack() {}

    public static void showFeedBack() {
        Dialogs.ask("Feedback", "The desktop has no feedback screen.", new String[] {"OK"}, pressed -> {});
    }
}
