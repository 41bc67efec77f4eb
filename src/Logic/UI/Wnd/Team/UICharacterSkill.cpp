/*
 * Runs a window in which skill levels and a groove arrangement are tried out before they are sent.
 * Level changes gather in `staged` and groove changes in `grooves`, and learnAndPutOnSkill() sends
 * both; leaving sends the grooves without the levels. Taps on the tree and on the grooves lead to
 * `selectedSkillId` and `selectedNode`, which the steppers and the detail panel read. When the
 * manager reports updated skills, the staged levels are cleared before the labels are redrawn. The
 * window is reused, so onHide() has to undo whatever an action or timer left unfinished.
 */
#include "Logic/UI/Wnd/Team/UICharacterSkill.h"

#include "Core/Npc/Npc.h"
#include "Engine/Actions/Actions.h"
#include "Foundation/Random.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/Team/UISkillContractNode.h"
#include "Logic/UI/Ctrl/Team/UISkillGroove.h"
#include "Logic/UI/Ctrl/Team/UISkillTree.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr engine::Color3 gold = UISkillTree::levelColor;
constexpr engine::Color3 stagedGreen{0, 255, 0};

// One flip takes two of these, 0.4 seconds in all, and onGrooveSkillTapped() waits that long
// before it selects a node.
constexpr float flipHalf = 0.2f; // seconds
constexpr engine::Point learnPanelRise{0, 90};
// Ticks come every 0.12 seconds, so repeating starts with the fourth (0.48, past 0.4) and fast
// steps with the thirteenth (1.56, past 1.5).
constexpr float holdTick = 0.12f, repeatAfter = 0.4f, fastAfter = 1.5f;
constexpr int fastFromLevel = 10, pressesBeforeTip = 5;

constexpr const char *levelTimer = "next level", *selectTimer = "select node";

CharacterSkillManager& skills() {
    return client().characterSkillManager;
}

// Read anew for each use, since points and coins can change while the window is open. Without an
// npc the level counts as 0.
StagedSkills::Means players_means() {
    const Character& character = client().player.getCharacter();
    return {character.skillPoints, client().player.getCoin().getValue(),
        character.npc ? character.npc->getLevel() : 0};
}

// A flip that is stopped midway leaves the tree narrow and skewed, so its scale and skew are reset
// along with it.
void straighten(engine::Node* tree) {
    tree->stopAllActions();
    tree->setScale(1);
    tree->setSkewX(0);
    tree->setSkewY(0);
}

} // namespace

UICharacterSkill::UICharacterSkill() : staged(skills()) {
    bind("skillTree0", skillTree);
    bindOptional("layerSkillTree", layerSkillTree);
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("layerButtons", layerButtons);
    bindOptional("layerDetail", layerDetail);
    bind("sprSkillIcon", sprSkillIcon);
    bind("lblSkillName", lblSkillName);
    bind("lblSkillDesc", lblSkillDesc);
    bindOptional("lblRelySkill", lblRelySkill);
    bind("lblCoinCost", lblCoinCost);
    bind("lblSpCost", lblSpCost);
    bind("layerSkillLearn", layerSkillLearn);
    bindStepper(plus, "Add");
    bindStepper(minus, "Sub");
    bind("btnBuySP", btnBuySP);
    bind("lblSkillTip", lblSkillTip);
    bind("lblTotalSp", lblTotalSp);
    bind("lblTotalCoinCost", lblTotalCoinCost);
    bind("lblTotalSpCost", lblTotalSpCost);
    bind("btnOK", btnOK);
    bind("sprMoveSkillIcon", sprMoveSkillIcon);
    bindOptional("layerSeries%d", layerSeries);
    bindOptional("lblSeriesName%d", lblSeriesName);
    bindOptional("btnSeries%d", btnSeries);
    bind("skillGroove%d", skillGrooves);
    bind("skillContract", skillContract);

    // `series` is captured by value, so each handler keeps its own number from 1 to 3, while
    // tabButtons counts from 0.
    for (int series = 1; const std::string name : {"AttackSkill", "AssistSkill", "SummonSkill"}) {
        bind("btn" + name, tabButtons[series - 1]);
        on("onClickBtn" + name, [this, series] {
            deselect(); // the checked node is about to show another skill
            switchSkillSeries(series);
        });
        ++series;
    }
    on("onClickBtnSeries", &UICharacterSkill::onClickBtnSeries);
    // `selectedNode` is read when the button is pressed, not when the handler is made.
    on("onClickBtnAdd", [this] { clickSkillAddBtn(selectedNode, false); });
    on("onClickBtnSub", [this] { clickSkillSubBtn(selectedNode); });
    on("onClickBtnOK", &UICharacterSkill::onClickBtnOK);
    on("onClickBtnExit", &UICharacterSkill::onClickBtnExit);
    on("onClickBtnReset", [this] {
        deselect();
        skills().resetSkillTrees();
    });
    on("onClickBtnBuySP", [this] {
        deselect();
        skills().buySP();
    });
}

// For "Add" this binds btnAdd, sprAddLight, sprAddBackLight, sprAddDark and sprAddBackDark.
void UICharacterSkill::bindStepper(Stepper& stepper, const char* name) {
    bind(text_format("btn%s", name), stepper.button);
    bind(text_format("spr%sLight", name), stepper.light);
    bind(text_format("spr%sBackLight", name), stepper.backLight);
    bind(text_format("spr%sDark", name), stepper.dark);
    bind(text_format("spr%sBackDark", name), stepper.backDark);
}

void UICharacterSkill::onLoaded() {
    btnBuySP->setVisible(false);
    lblSkillTip->setVisible(false);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);
    panels.add(layerButtons, UIWndAction::right);
    // Taken before anything moves the panel: onNodeChecked() and onHide() measure from this place.
    learnPanelPlace = layerSkillLearn->getPosition();

    // Has to exist before subscribe(), which sets a callback on it.
    grooves.emplace(skillGrooves, *skillTree, *sprMoveSkillIcon);
    for (UIControlButton* tab : tabButtons)
        tabs.addButton(tab);
    showStrongestSeries();

    listenToHolding(plus);
    listenToHolding(minus);
    subscribe();
}

void UICharacterSkill::subscribe() {
    registerListenEvent(skillTree->selectEvent, [this](UISkillNode* node) { onNodeSelected(node); });
    registerListenEvent(
        skillTree->checkEvent, [this](UISkillNode* node, bool on) { onNodeChecked(node, on); });
    registerListenEvent(
        skillTree->addHoldEvent, [this](UISkillNode* node) { clickSkillAddBtn(node, false); });
    registerListenEvent(skillTree->subHoldEvent, [this](UISkillNode* node) { clickSkillSubBtn(node); });
    grooves->onSkillTapped = [this](int skillId) { onGrooveSkillTapped(skillId); };
    skillContract->setCallbackFunction([] { show_contract_tip(); });

    staged.onRefused = [](const StagedSkills::Refusal& refusal) {
        toast_text(refusal.message);
        if (refusal.cannotPay)
            client().playSound(sounds::refusal, false);
    };

    // `staged` is cleared first because the refreshes below read it. The groove arrangement is
    // left as it is here; it has an event of its own.
    registerListenEvent(skills().skillsUpdatedEvent, [this](bool) {
        staged.clear();
        refreshTrees();
        refreshDetail();
        refreshTotals();
        refreshSP();
        refreshButtons();
    });
    registerListenEvent(skills().groovesUpdatedEvent, [this] { grooves->refresh(); });
    registerListenEvent(client().getWorldBroadcast()->onSkillPointsChanged, [this] { refreshSP(); });
}

void UICharacterSkill::onShow() {
    refreshUI();
    panels.showAction();
    menuCover.set(true);
}

/// The window is kept, but its actions and timers are gone: nothing may stay half done.
void UICharacterSkill::onHide() {
    staged.clear();
    // clickSkillAddBtn() refuses to work while this list holds anything, and the timer that would
    // empty it is gone. Left filled, it would block the plus button at the next showing.
    levelsToAnimate.clear();
    holdTime = 0;
    deselect();
    layerSkillLearn->stopAllActions();
    // The panel may have been stopped on its way up or down.
    layerSkillLearn->setPosition(learnPanelPlace);
    resetTip();
    grooves->hideFlyingIcon();
    straighten(skillTree);
    menuCover.set(false);
}

void UICharacterSkill::refreshUI() {
    grooves->refresh();
    refreshSP();
    refreshTotals();
    refreshDetail();
    refreshTrees();
    // Starts a flip even though the series stays the same, and refreshTrees() runs once more in
    // the middle of it.
    switchSkillSeries(currentSeries);
    refreshButtons();
}

// Series and selection

void UICharacterSkill::showStrongestSeries() {
    // Only a strictly larger sum takes over, so a tie keeps the earlier series: starting from
    // series 1, sums of 5, 8 and 8 choose series 2.
    for (int series = 2; series <= CharacterSkillManager::seriesCount; ++series)
        if (skills().getInputSP(series) > skills().getInputSP(currentSeries))
            currentSeries = series;
    skillTree->setSeriesID(currentSeries);
    tabs.selectTabButtons(tabButtons[currentSeries - 1]);
}

void UICharacterSkill::switchSkillSeries(int series) {
    // Guards the index into tabButtons below, which would be out of bounds for any other number.
    if (series < 1 || series > CharacterSkillManager::seriesCount)
        return;
    currentSeries = series;
    skillTree->setSeriesID(series);
    tabs.selectTabButtons(tabButtons[series - 1]); // a groove switches, too

    // It turns edge-on, changes, and turns back.
    const auto change = [this] {
        skillTree->setSkewX(-8);
        skillTree->setSkewY(8);
        refreshTrees();
    };
    // A flip that is still running is ended first, so the new one starts from an upright tree.
    straighten(skillTree);
    skillTree->runAction(engine::sequence(
        {engine::parallel({engine::scale_to(flipHalf, 0, 1), engine::skew_to(flipHalf, 8, -8)}),
            engine::call(change),
            engine::parallel({engine::scale_to(flipHalf, 1, 1), engine::skew_to(flipHalf, 0, 0)})}));
}

void UICharacterSkill::onClickBtnSeries(engine::Control* sender, unsigned) {
    deselect();
    // The button's position in the array gives the series: the first is 1, the third is 3.
    switchSkillSeries(1 + static_cast<int>(std::ranges::find(btnSeries, sender) - btnSeries));
}

void UICharacterSkill::selectSkill(int skillId) {
    if (std::exchange(selectedSkillId, skillId) != skillId)
        refreshDetail();
}

// The id is set before the steppers and the grooves are refreshed, as both depend on it.
void UICharacterSkill::onNodeSelected(UISkillNode* node) {
    selectSkill(node->getSkillID());
    selectedNode = node;
    refreshSteppers();
    grooves->showSelection(selectedSkillId);
}

void UICharacterSkill::onNodeChecked(UISkillNode* node, bool checked) {
    if (!checked)
        resetTip();
    // Both targets are computed from the panel's stored place, so moves that cut each other short
    // do not add up to a drift.
    layerSkillLearn->stopAllActions();
    layerSkillLearn->runAction(
        engine::move_to(0.25f, checked ? learnPanelPlace + learnPanelRise : learnPanelPlace));

    // The buttons appear only on a checked node whose skill is learned and not yet in a groove.
    node->showButtons(
        checked && skills().isLearned(node->getSkillID()) && !grooves->holds(node->getSkillID()));
}

void UICharacterSkill::onGrooveSkillTapped(int skillId) {
    float delay = 0;
    if (const CharacterSkill* skill = skills().findSkill(skillId)) {
        const UISkillNode* node = skillTree->getSkillNodeBySkillID(skillId);
        if (skill->getType()->series != currentSeries) {
            skillTree->hideCurNodeButtons(); // or the same node would count as selected already
            switchSkillSeries(skill->getType()->series);
            // Lets the flip finish before the node is selected; within the same series the delay
            // stays 0.
            delay = 2 * flipHalf;
        } else if (skillId == selectedSkillId && node && node->isCheck()) {
            return;
        }
    }

    // The timer reads selectedSkillId when it fires, so the id has to be set first. If another
    // groove is tapped in the meantime, the later skill is the one selected.
    selectSkill(skillId);
    const auto tapNode = [this](float) {
        if (UISkillNode* node = skillTree->getSkillNodeBySkillID(selectedSkillId))
            node->selectEvent(node);
    };
    schedule(selectTimer, delay, tapNode, 0);
}

void UICharacterSkill::deselect() {
    skillTree->hideCurNodeButtons();
    grooves->hideSelection();
}

// Learning

void UICharacterSkill::listenToHolding(Stepper& stepper) {
    const auto tick = [this, &stepper](float dt) {
        holdTime += dt;
        // A short tap ends before this limit, so the timer adds no step to the one made by the
        // button's click handler.
        if (holdTime <= repeatAfter)
            return;
        if (&stepper == &plus)
            clickSkillAddBtn(selectedNode, holdTime > fastAfter);
        else
            clickSkillSubBtn(selectedNode);
    };

    using engine::Control;
    // countPress() plays the click for each successful step, held ones included, so the button's
    // own sound is turned off.
    stepper.button->setSoundEffectEnable(false);
    stepper.button->addTarget(this,
        Control::touchDown | Control::touchUpInside | Control::touchUpOutside | Control::touchCancel,
        [this, tick](Control* button, unsigned event) {
            if (event == Control::touchDown)
                return button->schedule("hold", holdTick, tick);
            // Letting go in any way ends the repeating. The refresh is done here because the steps
            // themselves do not update the steppers or the OK button.
            button->unschedule("hold");
            holdTime = 0;
            refreshButtons();
        });
}

// Does nothing while levels from the previous step wait to be animated, which also slows down
// holding when one step changes several skills.
void UICharacterSkill::clickSkillAddBtn(UISkillNode* node, bool fast) {
    if (!node || !levelsToAnimate.empty() || !plus.enabled)
        return;

    static RandomNumberGenerator dice;
    const int id = node->getSkillID();
    // Long holding takes random steps between 7 and 10, but only from staged level 10 on: at level
    // 9 it is still 1. If the large step is refused, a single level is tried, so the last few
    // affordable levels can still be reached.
    const int step = fast && staged.getLevel(id) >= fastFromLevel ? dice.between(7, 10) : 1;
    const StagedSkills::Means means = players_means();
    if (!staged.upgradeSkill(id, step, means) && (step == 1 || !staged.upgradeSkill(id, 1, means)))
        return;

    upgradeSkillSuccess();
    countPress(plus, "LBL_SKILL_TIP_ADD");
}

void UICharacterSkill::upgradeSkillSuccess() {
    levelsToAnimate = staged.takeChangedIds();
    // A single change is shown at once. Several are shown one after another, 0.3 seconds apart,
    // the first after the same wait.
    if (levelsToAnimate.size() == 1)
        animateNextLevel();
    else
        schedule(levelTimer, 0.3f, [this](float) { animateNextLevel(); });

    refreshDetail();
    refreshTotals();
    refreshSP();
}

void UICharacterSkill::animateNextLevel() {
    UISkillNode* node = nullptr;
    // Skills without a node in the tree are skipped without using up a tick: of 4, 5 and 6, where
    // only 6 has a node, 6 is shown on the first tick and the timer ends. If none has one, `node`
    // stays null, which updateSkillLevel() accepts.
    while (!node && !levelsToAnimate.empty()) {
        node = skillTree->getSkillNodeBySkillID(levelsToAnimate.front());
        levelsToAnimate.erase(levelsToAnimate.begin());
    }
    updateSkillLevel(node, true);
    if (levelsToAnimate.empty())
        unschedule(levelTimer);
}

// Unlike adding, this does not wait for levels that are still being animated.
void UICharacterSkill::clickSkillSubBtn(UISkillNode* node) {
    if (!node || !minus.enabled || !staged.degradeSkill(node->getSkillID()))
        return;

    updateSkillLevel(node, true);
    refreshDetail();
    refreshTotals();
    refreshSP();
    countPress(minus, "LBL_SKILL_TIP_SUB");
}

/// Who presses again and again is told once that holding does the same.
void UICharacterSkill::countPress(Stepper& stepper, const char* tipKey) {
    client().playSound(sounds::click, false);
    // The sixth press on one button brings the tip. The exchange runs only past that limit, so
    // `tipShown` is not set too early. The flag is shared, so after a tip for plus there is none
    // for minus until resetTip().
    if (++stepper.presses <= pressesBeforeTip || std::exchange(tipShown, true))
        return;

    lblSkillTip->setString(text(tipKey));
    lblSkillTip->setVisible(true);
    lblSkillTip->stopAllActions();
    // The last tint runs after the label is hidden and gives it back its white colour for the next
    // time.
    lblSkillTip->runAction(
        engine::sequence({engine::tint_to(1, colors::dim), engine::tint_to(1, colors::white),
            engine::tint_to(1, colors::dim), engine::hide(), engine::tint_to(1, colors::white)}));
}

void UICharacterSkill::resetTip() {
    lblSkillTip->setVisible(false);
    tipShown = false;
    plus.presses = minus.presses = 0;
}

// Leaving

void UICharacterSkill::onClickBtnOK() {
    deselect();
    // The staged levels are kept here; they are cleared when skillsUpdatedEvent arrives.
    skills().learnAndPutOnSkill(staged.getList(), grooves->getStaged());
}

void UICharacterSkill::onClickBtnExit() {
    deselect();
    // Asks for confirmation only if none of the shown grooves holds a skill.
    if (!grooves->isEmpty())
        return leave();

    confirm(text("SKILL_EXIT_HINT_EQUIP"), alive.only([this] { leave(); }));
}

void UICharacterSkill::leave() {
    // Staged levels are given up, yet the groove arrangement is still sent. The window hides once
    // the panels have moved out.
    staged.clear();
    skills().learnAndPutOnSkill({}, grooves->getStaged());
    panels.hideAction([this] { hide(); });
}

// Showing the present state

void UICharacterSkill::refreshTrees() {
    // The staged levels are written over what the tree itself shows, so they come after its
    // update. Entries without a node are ignored.
    skillTree->updateSkillTree();
    for (const SkillInfo& entry : staged.getList())
        updateSkillLevel(skillTree->getSkillNodeBySkillID(entry.skillId), false);
    grooves->showEquipRings();
}

void UICharacterSkill::updateSkillLevel(UISkillNode* node, bool animate) {
    const CharacterSkill* skill = node ? skills().findSkill(node->getSkillID()) : nullptr;
    if (!skill)
        return;

    engine::LabelTTF* label = node->getLblLevel();
    const int level = staged.getLevel(node->getSkillID());
    // Learned at 3 and staged at 5 of 10 gives a green "5/10"; stepping back to 3 makes it gold
    // again.
    label->setColor(level > skill->getLevel() ? stagedGreen : gold);
    label->setString(text_format("%d/%d", level, skill->getType()->max_level));
    if (!animate)
        return;

    label->setVisible(true);
    label->stopAllActions();
    // A pulse that was stopped midway would otherwise leave the label enlarged.
    label->setScale(1);
    label->runAction(engine::sequence({engine::scale_to(0.2f, 1.5f), engine::scale_to(0.2f, 1)}));
}

void UICharacterSkill::refreshDetail() {
    const CharacterSkill* skill = skills().findSkill(selectedSkillId);
    // With no known skill selected, the panel keeps its former content.
    if (!skill)
        return;

    const int level = staged.getLevel(selectedSkillId);
    load_picture(sprSkillIcon, skill->getType()->icon_path);
    lblSkillName->setString(text_format("%s  Lv %d", skill->getName(), level));
    lblSkillDesc->setString(skill_effect_text(*skill->getType(), level));
    // The costs are for the next level alone: at staged level 4, the step from 4 to 5.
    lblCoinCost->setString(std::to_string(skill->getLearnSkillCostCoin(level, level + 1)));
    lblSpCost->setString(std::to_string(skill->getLearnSkillCostSp(level, level + 1)));
}

void UICharacterSkill::refreshTotals() {
    const auto show = [](engine::LabelTTF* label, int price, long long have) {
        label->setString(std::to_string(price));
        // Having exactly the price is enough; red starts one below it.
        label->setColor(have < price ? colors::pureRed : gold);
    };
    const StagedSkills::Means means = players_means();
    show(lblTotalCoinCost, staged.getCoins(), means.coins);
    show(lblTotalSpCost, staged.getSP(), means.skillPoints);
}

void UICharacterSkill::refreshSP() {
    // The 0LL makes the subtraction run in long long. With 10 points and 4 of them staged, 6 are
    // left, shown in green and pulsing.
    const long long left = 0LL + players_means().skillPoints - staged.getSP();
    lblTotalSp->setString(std::to_string(left));
    lblTotalSp->stopAllActions();
    if (left < 1) {
        // The fade may have been stopped while the label was half transparent.
        lblTotalSp->setOpacity(255);
        lblTotalSp->setColor(colors::warningRed);
        return;
    }

    lblTotalSp->setColor(staged.getList().empty() ? gold : colors::green);
    fade_between(lblTotalSp, 255, 150, 0.9f);
}

void UICharacterSkill::refreshButtons() {
    // Groove changes alone do not bring up the button; leave() sends those.
    btnOK->setVisible(!staged.getList().empty());
    refreshSteppers();
}

void UICharacterSkill::refreshSteppers() {
    const CharacterSkill* skill = skills().findSkill(selectedSkillId);
    // With no known skill selected plus stays enabled, and clickSkillAddBtn() still checks for a
    // node.
    plus.setEnabled(!skill || staged.getLevel(selectedSkillId) < skill->getType()->max_level);
    minus.setEnabled(staged.isCanDegradeSkill(selectedSkillId));
}

// Switches the pictures and the flag. The button itself is not disabled, so the click methods have
// to test `enabled`.
void UICharacterSkill::Stepper::setEnabled(bool on) {
    enabled = on;
    light->setVisible(on);
    backLight->setVisible(on);
    dark->setVisible(!on);
    backDark->setVisible(!on);
}

} // namespace qelvo
