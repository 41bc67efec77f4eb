/*
 * Fills a popup with up to three awards, a title and a portrait, then lets them drop in one by one
 * and slides everything out when the player is done. setAwardInfo has to run before each showing:
 * it sets awardCount, which the entry animation follows, and undoes what an earlier exit left
 * behind. The layers' resting positions are read once on loading, and later movements start from
 * them or return to them. The story pause and the menu cover begin with the showing and end at the
 * latest in onHide.
 */
#include "Logic/UI/Wnd/Carnival/UIStarPetAward.h"

#include "Core/Npc/Npc.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

constexpr float slideDistance = 1200, slideSeconds = 0.5f;
constexpr float unitSeconds = 0.5f, unitStartScale = 10;
// Shorter than unitSeconds, so the bottom layer doesn't wait for the last unit.
constexpr float bottomDelayForEachUnit = 0.3f;
constexpr int unitSound = 2008;
constexpr const char* bottomTimer = "bottom layer";

} // namespace

UIStarPetAward::UIStarPetAward() {
    bind("lblTip", lblTip);
    bind("layerMiddle", layerMiddle);
    bind("layerBottom", layerBottom);
    bind("sprPet", sprPet);
    bind("nodeAwardLayer", nodeAwardLayer);
    bindOptional("sprRays", sprRays);
    bind("nodeAwardDisplayUnit%d", units);
    bind("nodeAwardInfo%d", nodeAwardInfos);
    bind("sprAwardIcon%d", sprAwardIcons);
    bind("lblAwardName%d", lblAwardNames);
    bind("petCard%d", petCards);
    on("onBtnOk", &UIStarPetAward::onClickBtnOk);
}

void UIStarPetAward::onLoaded() {
    // Read before any animation has moved the layers; a later reading could catch them halfway.
    middlePosition = layerMiddle->getPosition();
    bottomPosition = layerBottom->getPosition();
    awardsPosition = nodeAwardLayer->getPosition();
    tipRoom = lblTip->getParent()->getContentSize().height;
    nodeAwardLayer->setVisible(false);

    for (int i = 0; i < unitCount; ++i) {
        units[i]->setVisible(false);
        petCards[i]->setBtnEnable(false);
        clearUnit(i);
    }
}

// Filling

void UIStarPetAward::setAwardInfo(const std::vector<AwardInfo>& lines, const char* title) {
    resetLayers();
    // Lets the first pet of this reward claim the portrait again.
    portraitSet = false;
    // Lines beyond the third get no unit; only the title can tell of them.
    awardCount = std::min(static_cast<int>(lines.size()), unitCount);

    for (int i = 0; i < awardCount; ++i) {
        const AwardInfo& line = lines[static_cast<size_t>(i)];
        // Tickets bring the path of their picture in iconText, all other resources get it from
        // their kind.
        const bool isTicket = line.kind == AwardKind::ticket || line.kind == AwardKind::limitedTicket;
        // A pet that is null or a resource without a text returns early from its setter. Clearing
        // first keeps such a unit from showing the previous reward.
        clearUnit(i);
        if (line.kind == AwardKind::pet)
            setPetAward(i, line.pet, line.amount);
        else
            setResourceAward(i, line.kind, line.amount, isTicket ? line.iconText : award_image(line.kind));
    }
    for (int i = awardCount; i < unitCount; ++i) {
        // A delayed show from the previous reward could otherwise bring this unit back after it
        // was hidden.
        units[i]->stopAllActions();
        units[i]->setVisible(false);
    }

    // The second stands left of the first.
    const float middle = awardCount == 2 ? (units[0]->getPosition().x + units[1]->getPosition().x) / 2 : 0;
    // Two units are centred by moving their layer the other way. With the units at x 0 and -200
    // the middle is -100, so the layer moves 100 to the right. For other counts it stays at its
    // place.
    nodeAwardLayer->setPosition(awardsPosition - engine::Point{middle, 0});

    showTitle(title ? title : "");
    // Without a pet among the awards the player's own character is pictured, if there is one.
    if (const auto& hero = client().player.getCharacter().npc; hero && !portraitSet)
        showPortrait(*hero);
}

/// A new reward may come while the last one is still leaving.
void UIStarPetAward::resetLayers() {
    closing = false;
    // This also drops the hide call that waits at the end of the exit sequence, which would
    // otherwise close the newly filled popup.
    layerMiddle->stopAllActions();
    layerMiddle->setPosition(middlePosition);
    layerBottom->stopAllActions();
    layerBottom->setPosition(bottomPosition);
}

void UIStarPetAward::clearUnit(int unit) {
    nodeAwardInfos[unit]->setVisible(false);
    petCards[unit]->setVisible(false);
}

void UIStarPetAward::setPetAward(int unit, const std::shared_ptr<Npc>& pet, int amount) {
    if (!pet || unit < 0 || unit >= unitCount)
        return;

    petCards[unit]->setPetInfo(pet, amount);
    petCards[unit]->setVisible(true);
    nodeAwardInfos[unit]->setVisible(false);
    // Only the first pet gets here with portraitSet still false, so later pets don't replace its
    // portrait.
    if (!std::exchange(portraitSet, true))
        showPortrait(*pet);
}

void UIStarPetAward::setResourceAward(int unit, AwardKind kind, int amount, const std::string& iconPath) {
    // An empty name means that this kind has no text to show, and the unit stays cleared.
    const std::string name = award_popup_text(kind, amount);
    if (name.empty() || unit < 0 || unit >= unitCount)
        return;

    nodeAwardInfos[unit]->setVisible(true);
    petCards[unit]->setVisible(false);
    lblAwardNames[unit]->setString(name);
    show_picture(sprAwardIcons[unit], iconPath);
}

/// A text of many lines shrinks to fit.
void UIStarPetAward::showTitle(std::string title) {
    if (title.ends_with('\n'))
        title.pop_back();
    // The text goes in first, because the shrinking has to measure it. Only the height is limited.
    lblTip->setString(title);
    shrink_to_fit(*lblTip, {anyLength, tipRoom});
}

void UIStarPetAward::showPortrait(const Npc& npc) {
    show_picture(sprPet, npc.getHalfPortrait());
    sprPet->setAnchorPoint({0, 0});
    sprPet->setFlipX(true);
}

// Coming

void UIStarPetAward::onShow() {
    runEnterAction();
    storyPause.begin();
    menuCover.set(true);
}

void UIStarPetAward::runEnterAction() {
    // Taps are ignored until the bottom layer comes.
    ready = false;
    layerBottom->setVisible(false);
    nodeAwardLayer->setVisible(true);
    spin(sprRays, 24);

    for (int i = 0; i < awardCount; ++i) {
        UINodeRGBA& unit = *units[i];
        unit.stopAllActions();
        unit.setScale(unitStartScale);
        unit.setVisible(false);
        unit.setUpdateAllNodeDisplayedOpacityEnable(true);
        // Each unit starts as the one before it lands: at 0, 0.5 and 1 second. It stays hidden
        // through its delay, then sound, shrinking from tenfold size and fading in begin together.
        unit.runAction(engine::sequence({
            engine::delay(static_cast<float>(i) * unitSeconds),
            engine::show(),
            engine::call([] { client().playSound(unitSound, false); }),
            engine::parallel({engine::scale_to(unitSeconds, 1), engine::fade_in(unitSeconds)}),
        }));
    }

    // With three units the bottom layer comes after 0.9 seconds, while the third unit starts at 1
    // second and lands at 1.5. A tap can thus close the popup before all units have landed.
    schedule(
        bottomTimer, static_cast<float>(awardCount) * bottomDelayForEachUnit,
        [this](float) { showBottomLayer(); }, 0);
}

void UIStarPetAward::showBottomLayer() {
    layerBottom->setVisible(true);
    layerBottom->setPosition(bottomPosition - engine::Point{slideDistance, 0});
    layerBottom->runAction(engine::move_to(slideSeconds, bottomPosition));
    // Set when the slide begins, not when it ends, so a tap counts during it.
    ready = true;
}

// Going

void UIStarPetAward::onTouchEnded(engine::Touch&) {
    if (ready)
        onClickBtnOk();
}

void UIStarPetAward::onClickBtnOk() {
    // A tap and the button can both arrive, and only the first one counts. The flag stays set
    // until setAwardInfo clears it.
    if (std::exchange(closing, true))
        return;

    // The exit starts first: the story that goes on may fill this popup anew.
    runExitAction();
    storyPause.end();
    client().plotManager.resumeEvent();
}

void UIStarPetAward::runExitAction() {
    // A timer still pending would slide the bottom layer in again during the exit.
    unschedule(bottomTimer);
    layerBottom->runAction(engine::move_by(slideSeconds, {-slideDistance, 0}));
    // The window hides itself only after the middle layer has gone; the call hangs on that layer's
    // action and is lost if the action is stopped.
    layerMiddle->runAction(engine::sequence(
        {engine::move_by(slideSeconds, {slideDistance, 0}), engine::call([this] { hide(); })}));
}

void UIStarPetAward::onHide() {
    // Repeats the end from onClickBtnOk, for a window that is hidden in another way.
    storyPause.end();
    menuCover.set(false);
}

} // namespace qelvo
