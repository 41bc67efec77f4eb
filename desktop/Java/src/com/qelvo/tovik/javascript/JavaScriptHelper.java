package com.qelvo.tovik.javascript;

import java.nio.charset.StandardCharsets;
import org.mozilla.javascript.Context;
import org.mozilla.javascript.ContextFactory;
import org.mozilla.javascript.Function;
import org.mozilla.javascript.RhinoException;
import org.mozilla.javascript.ScriptRuntime;
import org.mozilla.javascript.Scriptable;

/**
 * Runs the formula scripts of the game. They share one global scope and can't reach Java: no class is shown to them,
 * so that what Java hands them by itself, as with an error that they catch, leads nowhere.
 */
public final class JavaScriptHelper {
    static {
        ContextFactory.initGlobal(new ContextFactory() {
            @Override
            protected Context makeContext() {
                Context context = super.makeContext();
                context.setClassShutter(name -> false);
                return context;
            }
        });
    }

    private static final Scriptable scope = makeScope();

    private JavaScriptHelper() {}

    /** Makes the functions of a script known; false for a faulty one. */
    public static boolean loadJsFile(byte[] script, int size) {
        try (Context context = Context.enter()) {
            String text = new String(script, 0, size, StandardCharsets.UTF_8);
            context.evaluateString(scope, text, "script", 1, null);
            return true;
        } catch (RhinoException e) {
            System.err.println("JavaScriptHelper: " + e.getMessage());
            return false;
        }
    }

    /** The function's result, cut to an integer; 0 for an unknown function and for one that fails. */
    public static int callGlobalFunction(String name, Object[] arguments) {
        try (Context context = Context.enter()) {
            Object function = scope.get(name, scope);
            if (!(function instanceof Function))
                return 0;
            return ScriptRuntime.toInt32(((Function) function).call(context, scope, scope, arguments));
        } catch (RhinoException e) {
            System.err.println("JavaScriptHelper: " + name + ": " + e.getMessage());
            return 0;
        }
    }

    /** Takes the half second that the first script costs. On any thread. */
    public static void warmUp() {
        try (Context context = Context.enter()) {
            Scriptable ownScope = context.initSafeStandardObjects();
            context.evaluateString(ownScope, "(function (a) { return Math.floor(a * 1.5); })(1)", "warm-up", 1, null);
        }
    }

    private static Scriptable makeScope() {
        try (Context context = Context.enter()) {
            return context.initSafeStandardObjects();
        }
    }
}
