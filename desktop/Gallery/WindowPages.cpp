/*
 * Builds the pages for what the UI system itself shows: message boxes, tips, toasts, windows and
 * the sign for waiting. They all start from window_page, which initialises the one shared UI
 * system and hangs its root node into a new page. That has to happen before anything is shown.
 */
#include "Pages.h"

#include "Engine/Controls/Control.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

using namespace qelvo;

namespace gallery {

namespace {

UISystem& ui() {
    return client().uiSystem;
}

} // namespace

engine::Node* window_page() {
    auto* page = engine::create<engine::Node>();
    ui().init(); // without windows and toasts of other pages
    page->addChild(ui().getUIRootNode());
    return page;
}

engine::Node* message_box_page() {
    engine::Node* page = window_page();
    ui().MsgBox("Your bag is full 背包已满", "Let a pet go to make room for the new one?",
        [](int button) {
            // Buttons count from 0 in the order of their list, so 1 is "Let go". The second box
            // has no handler and ends the exchange.
            ui().MsgBox("Done", button == 1 ? "It waves good-bye." : "Everybody stays.", {}, {"OK"});
        },
        {"Keep 保留", "Let go"});
    return page;
}

engine::Node* tips_page() {
    const auto show = [] {
        ui().showTips("Hop 跳跳", "Costs <color=24,140,60>12<> vitality",
            "It jumps over the first enemy and lands on the second. Whoever stands behind loses a turn.");
    };
    engine::Node* page = window_page();
    // Hiding relies on the order of the event values: it takes in touchUpInside and whatever is
    // numbered above it, not just a release on the button.
    add_button(page, "Hold me", {568, 60}, [show](unsigned event) {
        if (event == engine::Control::touchDown)
            show();
        else if (event >= engine::Control::touchUpInside)
            ui().hideTips();
    });
    // Shown once without a touch, so that the page doesn't start out empty.
    show();
    return page;
}

engine::Node* toasts_page() {
    engine::Node* page = window_page();
    // The count lives in the lambda, so each new page begins with the first text and then goes
    // round: 0, 1, 2, 0.
    page->schedule("toasts", 0.6f, [number = 0](float) mutable {
        static const char* const texts[] = {"Level up!", "宠物升级成功", "Your pet has learned a new skill"};
        ui().showToast(texts[number++ % 3]);
    });
    return page;
}

engine::Node* mascot_page() {
    engine::Node* page = window_page();
    if (engine::Node* mascot = ui().createFromLayoutCache("active_beauty")) {
        mascot->setPosition(418, 80);
        page->addChild(mascot);
    }
    return page;
}

engine::Node* help_page() {
    // It is as high as the screen, and smaller here to fit below the gallery's bar.
    auto* page = engine::create<engine::Node>();
    engine::Node* window = window_page();
    window->setScale(0.86f);
    // At 0.86 a width of 1136 shrinks to about 977, and half of what is left over is about 80,
    // which centres the window.
    window->setPosition(80, 0);
    page->addChild(window);
    ui().openWnd("help");
    return page;
}

engine::Node* waiting_page() {
    engine::Node* page = window_page();
    auto& busy = client().busyManager;
    busy.init();
    // The manager belongs to the client and not to this function, so the reference still holds
    // when the button is pressed.
    add_button(page, "Ask", {568, 60}, [&busy](unsigned event) {
        if (event == engine::Control::touchUpInside)
            busy.showLoading(true);
    });
    // The timer below repeats, so it also ends what "Ask" starts later, within three seconds of
    // the press.
    busy.showLoading(true);
    // The answer comes after three seconds.
    page->schedule("answer", 3, [&busy](float) { busy.hideLoading(); });
    return page;
}

} // namespace gallery
