/*
 * Builds the pages for the windows' own controls: styled texts, bars, icons, motion and zoom. Most
 * are classes over a layout: the constructor binds names in the layout to member pointers and
 * handlers, onLoaded() fills the controls once they exist, and the handlers answer the buttons.
 * The page functions only pair such a class with the name of its layout. The zoom page has no
 * layout and is put together by hand.
 */
#include "Pages.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/TextFormat.h"
#include "LayoutPage.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UIProgress.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Icons/UIAbilityBar.h"
#include "Logic/UI/Ctrl/Icons/UIAwardBar.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Ctrl/Icons/UIIconCellInfo.h"
#include "Logic/UI/Ctrl/Texts/UIAwardTips.h"
#include "Logic/UI/Ctrl/Texts/UIBeatsNumber.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Layers/UIAutoLayout.h"
#include "Logic/UI/Layers/UIZoomLayer.h"
#include "Logic/UI/Motion/UIExplosionEffect.h"
#include "Logic/UI/Motion/UIFlipCards.h"
#include "Logic/UI/Motion/UIFlyNode.h"
#include "Logic/UI/Motion/UITurnOver.h"

using namespace qelvo;

namespace gallery {

namespace {

class StyledTextsPage : public UIWndBase {
public:
    // Only tells which member belongs to the name; the label itself can't be used before
    // onLoaded().
    StyledTextsPage() { bind("lblCounter", lblCounter); }

    void onLoaded() override {
        // Scheduled on the page itself, so the captured `this` is the node that owns the callback.
        // The red part wraps at 256: number 300 is drawn with red 44.
        schedule("count", 0.1f, [this, number = 0](float) mutable {
            ++number;
            lblCounter->setString(
                text_format("Drawn anew each time: <color=%d,220,80>%d", number % 256, number));
        });
    }

private:
    UIStyleLabelTTF* lblCounter = nullptr;
};

// The names given to bind() and on() must match those in the layout. The plain pointers refer to
// its controls and are null until it is loaded.
class BarsPage : public UIWndBase {
public:
    BarsPage() {
        bind("barLevels", barLevels);
        bind("barExpect", barExpect);
        bind("barPlain", barPlain);
        bind("numCoins", numCoins);
        bind("numGain", numGain);
        bind("sprCoin", sprCoin);
        bind("barHp", barHp);
        bind("barAttack", barAttack);
        bind("barSpeed", barSpeed);
        on("onGain", &BarsPage::onGain);
        on("onEarn", &BarsPage::onEarn);
        on("onSpend", &BarsPage::onSpend);
    }

    void onLoaded() override {
        barLevels->setProgress(30, 100, false, true);
        barExpect->setSprType(UIProgressBar::SprType::sprite);
        barExpect->setProgress(80, 200, false, true);
        // The bar stands at 80 of 200 and is expected to reach 150.
        barExpect->setExpectProgress(150, 200);
        int value = 70, maximum = 100;
        barPlain->setProgress(value, maximum);

        numCoins->setBeatNode(sprCoin);
        numCoins->setDelayTime(0.2f);
        // Shows the starting amount; later changes pass true instead, from the handlers of the
        // buttons.
        numCoins->setNumber(coins, false);
        barHp->setValue(1280);
        barAttack->setIcon("client/images/buff_attack.png");
        barAttack->setValue(345);
        barSpeed->setIcon("client/images/buff_speed.png");
        barSpeed->setString("max");
    }

private:
    // A gain larger than the bar: 30 + 250 makes 280, which is 100 twice and 80 left over.
    void onGain() { barLevels->addProgressWithAnimate(250, 100, 2); }
    void onEarn() {
        // The assignment changes the page's total and passes on the new one, 12,500 after the
        // first press. The jumping number beside it shows just the gain, from 0 to 500.
        numCoins->setNumber(coins += 500, true);
        numGain->setAllPara(0, 500, 0.7f, JUMP_UP);
        numGain->startJump();
    }
    // Works on the same total as onEarn, so one press of each leaves 200 more.
    void onSpend() { numCoins->setNumber(coins -= 300, true); }

    // The page keeps the amount itself, since the control is given the new total each time and not
    // the difference.
    int coins = 12'000;
    UIProgressBar* barLevels = nullptr;
    UIProgressBar* barExpect = nullptr;
    UIProgress* barPlain = nullptr;
    UIBeatsNumber* numCoins = nullptr;
    UIJumpNumber* numGain = nullptr;
    engine::Sprite* sprCoin = nullptr;
    UIAbilityBar* barHp = nullptr;
    UIAbilityBar* barAttack = nullptr;
    UIAbilityBar* barSpeed = nullptr;
};

class IconsPage : public UIWndBase {
public:
    IconsPage() {
        bind("lblReport", lblReport);
        // One pattern binds the whole array of four icons.
        bind("icon%d", icons);
        bind("iconInfo", iconInfo);
        bind("listAwards", listAwards);
        bind("tips", tips);
    }

    void onLoaded() override {
        constexpr engine::Color3 frames[] = {
            {255, 255, 255}, {120, 220, 120}, {120, 180, 255}, {255, 190, 80}};
        for (int i = 0; i < 4; ++i) {
            // The icons get 2 to 5 stars and the titles "Pet 1" to "Pet 4".
            icons[i]->setStarCount(i + 2);
            icons[i]->setFrameColor(frames[i]);
            icons[i]->getLblTitle()->setString("Pet " + std::to_string(i + 1));
            // The tapped icon comes as an argument, so the same handler works for all four and
            // needn't capture the index.
            icons[i]->onClickIcon = [this](UIIcon* icon) {
                lblReport->setString(icon->getLblTitle()->getString() + " tapped");
            };
        }
        icons[1]->setProfession("client/images/profession_power.png");
        icons[3]->showIcon(false);
        icons[3]->showPlus(true);
        iconInfo->initSpr(
            "client/images/star_small.png", "awards_pet.png,client/images/carnival/awards.json");
        iconInfo->setOnClick([this] { lblReport->setString("An activity"); });

        addAward(&UIAwardBar::showCoinIcon, "1,200 coins");
        addAward(&UIAwardBar::showDiamondIcon, "30 diamonds");
        addAward(&UIAwardBar::showVipIcon, "2 VIP points");
        addAward(&UIAwardBar::showPetIcon, "A pet");
        tips->setContent("Three more days until the <color=200,70,20>great reward");
    }

private:
    // The pointer to a member function chooses which picture the bar shows, so one helper serves
    // all kinds of awards. The result of the cast is used unchecked: the layout "award_bar" must
    // have a UIAwardBar at its root.
    void addAward(void (UIAwardBar::*showIcon)(), const char* text) {
        auto& ui = client().uiSystem;
        auto* award = dynamic_cast<UIAwardBar*>(ui.createFromLayoutCache("award_bar"));
        (award->*showIcon)();
        award->getLblDesc()->setString(text);
        listAwards->addChild(award);
    }

    engine::LabelTTF* lblReport = nullptr;
    UIIcon* icons[4] = {};
    UIIconCellInfo* iconInfo = nullptr;
    UIAutoLayout* listAwards = nullptr;
    UIAwardTips* tips = nullptr;
};

// Sets up its effects in onLoaded() and starts them in onEnter(), so they play when the page is
// shown and not while it is built. The buttons start them again.
class MotionPage : public UIWndBase {
public:
    MotionPage() {
        bind("turnOver", turnOver);
        bind("cardFront", cardFront);
        bind("cardBack", cardBack);
        bind("flyNode", flyNode);
        on("onTurn", &MotionPage::onTurn);
        on("onFlip", &MotionPage::onFlip);
        on("onBurst", &MotionPage::onBurst);
        on("onAway", &MotionPage::onAway);
    }

    void onLoaded() override {
        // The animations are read here, before the effect is made and long before the first burst.
        TabFile table;
        table.open("client/settings/represent/animations.txt");
        client().animationManager.init(table);
        effect = engine::create<UIExplosionEffect>();
        // Registered under the same number that onBurst() asks for later.
        effect->addEffectInfo({coinBurst, 0, {60, 520}});
        addChild(effect);

        cards->initNode(cardFront, cardBack);
        flyNode->initStatus();
        // Brings the panel back as soon as it has flown out: onAway() sends it off to the right,
        // and it returns from there.
        flyNode->flyOutEvent += [this] { flyNode->fly(FLY_RIGHT_TO_LEFT, FLY_IN); };
    }
    void onEnter() override {
        // The base class goes first. The rest needs the effect and the panel, so onLoaded() must
        // have run by now.
        UIWndBase::onEnter();
        flyNode->fly(FLY_RIGHT_TO_LEFT, FLY_IN);
        onBurst();
    }

private:
    static constexpr int coinBurst = 59;

    void onTurn() { turnOver->turn(); }
    void onFlip() { cards->runAction(0.6f); }
    void onBurst() { effect->showEffect({888, 390}, 5'000, coinBurst, {}); }
    void onAway() { flyNode->fly(FLY_LEFT_TO_RIGHT, FLY_OUT); }

    UITurnOver* turnOver = nullptr;
    engine::Node* cardFront = nullptr;
    engine::Node* cardBack = nullptr;
    UIFlyNode* flyNode = nullptr;
    UIExplosionEffect* effect = nullptr;
    // Not part of the layout and not added as a child, so the page owns it through this Ref.
    // adopt() takes over the reference that comes with new.
    const engine::Ref<UIFlipCards> cards = engine::Ref<UIFlipCards>::adopt(new UIFlipCards);
};

} // namespace

engine::Node* styled_texts_page() {
    return page_from_layout<StyledTextsPage>("styled_texts");
}
engine::Node* styles_page() {
    // This layout needs no handlers or bound controls, so the plain window class will do.
    return page_from_layout<UIWndBase>("styles");
}
engine::Node* bars_page() {
    return page_from_layout<BarsPage>("bars");
}
engine::Node* icons_page() {
    return page_from_layout<IconsPage>("icons");
}
engine::Node* motion_page() {
    return page_from_layout<MotionPage>("motion");
}

engine::Node* zoom_page() {
    auto* page = engine::create<engine::Node>();
    auto* frame = engine::create<engine::ClipNode>();
    frame->setPosition(118, 60);
    // The window is 900 wide at x 118, which centres it on the 1136 points of the page; the larger
    // map is cut off at its edges.
    frame->setContentSize({900, 460});
    page->addChild(frame);
    auto* map = engine::create<UIZoomLayer>();
    map->setContentSize({1136, 640});
    // At 0.8 the map is still 908.8 × 512 and covers the window of 900 × 460. A smaller limit such
    // as 0.7 would make it just 795 wide and bare the edges.
    map->setMinScale(0.8f);
    add_sprite(map, "meadow.png", {568, 320});
    for (const float x : {300.f, 500.f, 800.f})
        add_sprite(map, "pet.png", {x, 200});
    frame->addChild(map);

    // Belongs to the page and not to the map, so it neither zooms nor gets clipped. It starts with
    // a text of its own, as the callback below runs only on a change.
    engine::LabelTTF* scale = add_text(page, "Scale 1.00", {568, 30});
    map->onScaleChanged = [scale](float, float now) { scale->setString(text_format("Scale %.2f", now)); };
    return page;
}

} // namespace gallery
