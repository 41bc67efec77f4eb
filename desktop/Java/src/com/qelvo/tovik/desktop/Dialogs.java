package com.qelvo.tovik.desktop;

import java.util.ArrayDeque;
import java.util.Deque;
import java.util.function.IntConsumer;

/** The dialogs that are open, the newest in front. Whoever presses a button does it here. Game thread only. */
public final class Dialogs {
    private record Dialog(String title, String message, String[] buttons, IntConsumer onAnswer) {
        void show() {
            Overlay.showDialog(title, message, buttons);
        }
    }

    private static final Deque<Dialog> open = new ArrayDeque<>();

    private Dialogs() {}

    /** {@code onAnswer} gets the index of the pressed button, in a later frame. */
    public static void ask(String title, String message, String[] buttons, IntConsumer onAnswer) {
        open.push(new Dialog(title, message, buttons, onAnswer));
        open.element().show();
    }

    /** Presses a button of the dialog in front. False when there is no such button. */
    public static boolean answer(int button) {
        if (open.isEmpty() || button < 0 || button >= open.element().buttons.length)
            return false;
        Dialog answered = open.pop();
        if (open.isEmpty())
            Overlay.hideDialog();
        else
            open.element().show();
        GameThread.post(() -> answered.onAnswer.accept(button));
        return true;
    }
}
