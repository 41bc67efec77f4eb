package com.qelvo.tovik.tessik;

import com.qelvo.tovik.desktop.Application;
import com.qelvo.tovik.desktop.Dialogs;
import com.qelvo.tovik.desktop.GameThread;
import com.qelvo.tovik.desktop.Payments;
import com.qelvo.tovik.vensolix.VensolixNotification;

/** The publisher's platform, with one account that lives on this machine and pays nothing. */
public final class TessikHelper {
    private static final TessikHelper instance = new TessikHelper();

    private boolean visitor;

    private TessikHelper() {}

    public static TessikHelper getInstance() {
        return instance;
    }

    public void init() {}

    public void setAppId(int id) {}

    public void setAppKey(String key) {}

    public void setZoneCode(String code) {}

    public void useSandbox(int use) {}

    public void quickLogin() {
        login(true);
    }

    public void accountLogin() {
        login(false);
    }

    public boolean isVisitorLogin() {
        return visitor;
    }

    /** Whoever leaves the game logged out wants to come back as somebody else. */
    public void logout() {
        visitor = false;
        Application.restartAfterExit(true);
        GameThread.post(VensolixNotification::onLogout);
    }

    public void bindAccount() {
        visitor = false;
        GameThread.post(VensolixNotification::onBindAccountSuccess);
    }

    public String getChargeType() {
        return "desktop";
    }

    public void charge(String productId, String productName, int quantity, int price) {
        String message = "Nothing is paid on the desktop: " + productName + " are yours for the asking.";
        Dialogs.ask("Tovik", message, new String[] {"Take them", "Cancel"}, pressed -> {
            if (pressed == 0) {
                Payments.report(productId);
                VensolixNotification.onChargeSuccess();
            }
        });
    }

    public void showForum() {
        explain("forum");
    }

    public void showService() {
        explain("service page");
    }

    public void onExitGame() {}

    private void login(boolean asVisitor) {
        visitor = asVisitor;
        Application.restartAfterExit(false);
        GameThread.post(() -> VensolixNotification.onLoginSuccess("desktop", "secret-desktop", "1"));
    }

    private static void explain(String missing) {
        Dialogs.ask("Tovik", "The desktop has no " + missing + ".", new String[] {"OK"}, pressed -> {});
    }
}
