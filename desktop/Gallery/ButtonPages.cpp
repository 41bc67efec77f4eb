/*
 * Shows the game's buttons and menus on two pages read from layouts. Both page classes name their
 * members and handlers in the constructor, so that the layout reader can connect them, and
 * onLoaded then sets up the controls through those pointers. Most results are written to the label
 * lblReport, while the fold, tick and cover buttons of the menus page act on their controls
 * directly.
 */
#include "Pages.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "LayoutPage.h"
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"
#include "Logic/UI/Ctrl/Menus/UIPageBar.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Ctrl/UIDiamondHint.h"
#include "Logic/UI/Ctrl/UISelectBox.h"
#include "Logic/UI/Ctrl/UITouchLayer.h"

using namespace qelvo;

namespace gallery {

namespace {

class ButtonsPage : public UIWndBase {
public:
    ButtonsPage() {
        bind("lblReport", lblReport);
        bind("btnDisabled", btnDisabled);
        bind("btnPriced", btnPriced);
        bind("btnCheap", btnCheap);
        bind("btnDear", btnDear);
        bind("pageBar", pageBar);
        on("onButton", &ButtonsPage::onButton);
    }

    void onLoaded() override {
        // The second argument runs when the disabled button is pressed, so a refusal is reported
        // too.
        btnDisabled->setEnabled(false, [this] { report("Refused: it is disabled"); });
        auto* hint = engine::create<UIDiamondHint>();
        hint->setCostNumber(30);
        btnPriced->attachNode(hint, 1, 0, {12, 0});
        // Shifts the title 16 points to the right, beside the diamond hint.
        btnPriced->setTitleLabelOffset({16, 0});

        btnCheap->setTitle("Skip");
        btnCheap->setCost(5);
        btnCheap->setOnClicked([this] { report("Skipped for 5 diamonds"); });
        btnDear->setTitle("Skip all");
        btnDear->setCost(1200);
        btnDear->setCostColor({255, 0, 0});
        btnDear->setEnabled(false, [this] { report("Refused: too dear"); });

        pageBar->pageCount = 12;
        pageBar->onClickPage = [this](int page) { report("Page " + std::to_string(page)); };
    }

private:
    // Prints the raw event number, so one handler can serve several kinds of event.
    void onButton(engine::Control*, unsigned event) { report("Event " + std::to_string(event)); }
    void report(const std::string& text) { lblReport->setString(text); }

    engine::LabelTTF* lblReport = nullptr;
    UIControlButton* btnDisabled = nullptr;
    UIControlButton* btnPriced = nullptr;
    UIDiamondButton* btnCheap = nullptr;
    UIDiamondButton* btnDear = nullptr;
    UIPageBar* pageBar = nullptr;
};

class MenusPage : public UIWndBase {
public:
    MenusPage() {
        bind("lblReport", lblReport);
        bind("menuSort", menuSort);
        bind("menuEmpty", menuEmpty);
        bind("menuFold", menuFold);
        bind("boxState%d", boxStates);
        bind("boxTick", boxTick);
        bind("touchLayer", touchLayer);
        on("onClickBtnFold", &MenusPage::onClickBtnFold);
        on("onClickBtnTick", &MenusPage::onClickBtnTick);
        on("onClickBtnCover", &MenusPage::onClickBtnCover);
    }

    void onLoaded() override {
        const std::vector<std::string> texts{"Sort", "Level", "Stars", "Power", "等级"};
        menuSort->initMenu(texts);
        // The menu counts its choices without the title, so choice 0 is texts[1], "Level", and
        // choice 3 is texts[4]. The vector is captured by copy because the local one is gone by
        // the time a choice is made.
        menuSort->setCallBackFunc([this, texts](int choice) {
            lblReport->setString("By " + texts[static_cast<size_t>(choice) + 1]);
        });
        // There is only a title here, so the menu has nothing to choose from.
        menuEmpty->initMenu({"Sort"});
        // Puts one box into each of the states 0, 1 and 2.
        for (int i = 0; i < 3; ++i)
            boxStates[i]->setSelectMode(CellSelectState{i});
        // The cover starts hidden. onClickBtnCover shows it, and its own callback hides it again.
        touchLayer->setVisible(false);
        touchLayer->setOnBtn([this] { touchLayer->setVisible(false); });
    }

    void onEnter() override {
        UIWndBase::onEnter();
        // Runs on each entry to the page, after the base class has done its part.
        menuFold->unfoldMenu();
    }

private:
    void onClickBtnFold() {
        if (menuFold->isMenuFolded())
            menuFold->unfoldMenu();
        else
            menuFold->foldMenu();
    }
    void onClickBtnTick() {
        // The page keeps this state itself, whereas onClickBtnFold asks the menu for its state.
        ticked = !ticked;
        boxTick->setSelectMode(ticked ? CellSelectState::ticked : CellSelectState::empty);
    }
    void onClickBtnCover() { touchLayer->setVisible(true); }

    engine::LabelTTF* lblReport = nullptr;
    UIPullDownMenu* menuSort = nullptr;
    UIPullDownMenu* menuEmpty = nullptr;
    UIMenuGroup* menuFold = nullptr;
    UISelectBox* boxStates[3] = {};
    UISelectBox* boxTick = nullptr;
    UITouchLayer* touchLayer = nullptr;
    bool ticked = false;
};

} // namespace

engine::Node* buttons_page() {
    return page_from_layout<ButtonsPage>("buttons");
}
engine::Node* menus_page() {
    return page_from_layout<MenusPage>("menus");
}

} // namespace gallery
