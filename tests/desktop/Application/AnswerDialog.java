import com.qelvo.tovik.desktop.Application;
import com.qelvo.tovik.desktop.Dialogs;
import com.qelvo.tovik.desktop.GameThread;
import com.qelvo.tovik.view.GameRenderer;
import com.qelvo.tovik.zqnative.NativeHelper;

/** Runs the application until a dialog has been answered. */
public final class AnswerDialog {
    public static void main(String[] arguments) {
        new GameRenderer(); // loads the core, which runs the tasks
        GameThread.post(() -> Dialogs.ask("Exit", "Really?", new String[] {"Yes", "No"}, button -> {
            System.out.println("answered " + button);
            NativeHelper.exitApp();
        }));
        GameThread.postLater(0.1, () -> Dialogs.answer(1));
        Application.main(arguments);
    }
}
