/*
 * Runs the page on which one pet eats others. The rows hold the chosen target and feeds, and their
 * onChanged leads to refreshUpgradeData, which redraws the target, works out the meal and sets the
 * buttons. Pressing upgrade checks the choice, locks the page and sends the ids; the reply either
 * unlocks the page or starts a timed celebration that clears the slots and unlocks at its end. The
 * price label, the coin check and the celebration share the one meal, so it has to be worked out
 * before they read it.
 */
#include "Logic/UI/Wnd/Pets/Growth/UIUpgradePet.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Pets/PetRequests.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/Growth/UIPropertyBars.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Pets/PetTicks.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"

#include <algorithm>

namespace qelvo {

namespace {

/// The window's layout holds them; the bar works them.
constexpr const char* expBarPartNames[] = {"layerProgress", "sprProgress", "lblValue", "sprExpect"};
/// By ShowPropertyMode.
constexpr int (Npc::*totals[])() const = {&Npc::getTotalHP, &Npc::getTotalAttack, &Npc::getTotalSpeed};

/// "+12"; nothing for no gain.
std::string gain_text(int gain) {
    return gain < 1 ? "" : text_format("+%d", gain);
}

} // namespace

UIUpgradePet::UIUpgradePet() : GrowthPage(Page::upgrade) {
    bind("turnTable", turnTable);
    bind("PetUpgradeTableView", tableView);
    bindOptional("layerUpgradeTableView", layerUpgradeTableView);
    bindOptional("layerUpgradeShow", layerUpgradeShow);
    bind("layerPets", layerPets);
    bind("layerPropertys", layerPropertys);
    bind("layerExp", layerExp);
    bind("layerCoin", layerCoin);
    bind("propertyLife", properties[0]);
    bind("propertyAttack", properties[1]);
    bind("propertySpeed", properties[2]);
    bind("progressBar", progressBar);
    // The index ties a name to its node here and again in initExpBar, so both arrays must keep the
    // same length and order.
    for (size_t i = 0; i < std::size(expBarParts); ++i)
        bind(expBarPartNames[i], expBarParts[i]);
    bind("labLevel", labLevel);
    bind("labLevelAdd", labLevelAdd);
    bind("labExpAdd", labExpAdd);
    bind("labCoin", labCoin);
    bind("btnOnUpgrade", upgradeButtons[0]);
    bind("btnOnUpgrade1", upgradeButtons[1]);
    bind("layerBtnUpgrade%d", layerBtnUpgrade, 1);
    bindOptional("btnAuto", btnAuto);
    bind("pullDownFill", pullDownFill);
    bind("pullDownSort", pullDownSort);
    on("onBtnOnUpgrade", &UIUpgradePet::onBtnOnUpgrade);
}

void UIUpgradePet::onLoaded() {
    GrowthPage::onLoaded();
    // The price goes in as a lambda because each refresh replaces meal; a number taken here would
    // go stale.
    followPrice(client().player.getCoin(), labCoin, [this] { return meal.coins; });
    initExpBar();
    layerPets->setVisible(true);
    // A bar's place in properties is its ShowPropertyMode: 0 for life, 1 for attack, 2 for speed.
    // showTarget and showExpected use the same index into totals, so the orders must agree.
    for (int mode = 0; UIPropertyBarCommon * bar : properties)
        bar->setMode(static_cast<ShowPropertyMode>(mode++));

    rows.initData(*tableView, *turnTable);
    rows.onChanged = [this] { refreshUpgradeData(); };
    // While the page is locked, a request is out or its celebration is running, so the slots must
    // stay as they were sent.
    turnTable->setCancelNpcFunc([this](int slot) {
        if (!isLocked())
            rows.turnTableCancelSelect(slot);
    });
    initMenus();
    // Matches hasTarget, which starts as false. refreshUpgradeData switches the controls only when
    // that flag flips, so the first state is set by hand.
    switchToAutoFill(false);
}

void UIUpgradePet::initExpBar() {
    for (size_t i = 0; i < std::size(expBarParts); ++i)
        progressBar->onAssignMemberVariable(progressBar, expBarPartNames[i], expBarParts[i]);
    progressBar->setSprType(UIProgressBar::SprType::sprite);
    progressBar->setOnLevelUp([this](int level) { labLevel->setString(text_format("Lv %d", level)); });
}

void UIUpgradePet::initMenus() {
    init_sort_menu(*pullDownSort, [this](npc_util::SortMode mode) { rows.sortNpc(mode); });
    init_menu(*pullDownFill,
        {"PET_AUTO_FILL", "PET_EXP_PET", "PET_ONE_STAR", "PET_TWO_STAR_LOW", "PET_THREE_STAR_LOW",
            "PET_THREE_STAR_EVOLVE"},
        [this](int item) {
            // Item n becomes AutoFill value n + 1, so the texts above must stay in the order of
            // the enum. A choice made while locked is still kept for the next fill.
            autoFill = static_cast<AutoFill>(item + 1);
            if (!isLocked())
                doAutoFillPet();
        });
}

void UIUpgradePet::onEnter() {
    GrowthPage::onEnter();
    progressBar->stop();
    rows.clearSlots();
    setLocked(false);
}

void UIUpgradePet::onShow() {
    showAction();
    blink_slowly(labExpAdd);
    blink_slowly(labLevelAdd);
    // Consent to sacrificing rare pets lasts for one showing; the next one asks again.
    autoFilling = rareConfirmed = false;
    refreshList();
    // refreshUpgradeData fills the slots only when a target appears or changes the flag, so a
    // target that was already there needs this call.
    if (hasTarget && !isLocked())
        doAutoFillPet();
}

void UIUpgradePet::onHide() {
    turnTable->cleanParticles();
    rows.clearSlots();
    setLocked(false);
}

// A lock stops the list and both buttons. Unlocking judges the choice again, so the buttons come
// back only if it allows an upgrade.
void UIUpgradePet::onLockChanged() {
    tableView->setTouchEnabled(!isLocked());
    checkLevelLimitAndButton();
}

void UIUpgradePet::showAction() {
    GrowthPage::showAction();
    tableView->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIUpgradePet::hideAction() {
    tableView->playEffect(EFFECT_OUT, LEFT_TO_RIGHT);
    GrowthPage::hideAction();
}

void UIUpgradePet::runTableViewAction() {
    rows.clearSlots();
    refreshList();
}

void UIUpgradePet::refreshList() {
    pullDownSort->resetMenu();
    rows.refresh();
    tableView->playEffect(EFFECT_IN, RIGHT_TO_LEFT, 0.3f, 0.3f, false);
}

// What is chosen, and what it would bring

void UIUpgradePet::refreshUpgradeData() {
    showTarget();
    refreshXPAndCoinAndAdd();
    labState->setString(capacity_text(static_cast<int>(rows.getPets().size())));
    checkLevelLimitAndButton();

    // With a target the list offers food, without one eaters. Each step here comes back to this function.
    if (hasTarget == (rows.getTarget() != nullptr))
        return;
    // The flag flips before the calls below because they return here through rows.onChanged. When
    // a first target is chosen, false becomes true, the nested call finds both sides equal and
    // stops after redrawing; flipped later, it would recurse without end.
    hasTarget = !hasTarget;
    switchToAutoFill(hasTarget);
    if (hasTarget)
        doAutoFillPet();
    refreshList();
}

void UIUpgradePet::showTarget() {
    const std::shared_ptr<Npc>& target = rows.getTarget();
    set_visible({layerPropertys, layerExp}, target != nullptr);
    for (size_t i = 0; i < std::size(properties); ++i)
        properties[i]->setNumber(target ? std::to_string((*target.*totals[i])()).c_str() : "");

    labLevel->setString(level_text(target ? target->getLevel() : 1));
    if (target)
        progressBar->setProgressByNpcXP(target, false);
    else
        progressBar->clear();
}

void UIUpgradePet::refreshXPAndCoinAndAdd() {
    // Feeds count only once there is a target; without one a default Meal wipes the old forecast.
    meal = rows.getTarget() ? Meal(*rows.getTarget(), rows.getFeeds()) : Meal();
    layerCoin->setVisible(meal.coins >= 1);
    labCoin->setString(std::to_string(meal.coins));
    labCoin->setColor(need_color(can_pay(client().player.getCoin(), meal.coins)));
    showExpected(rows.getTarget());
}

/// What the meal brings the pet, or nothing without one.
void UIUpgradePet::showExpected(const std::shared_ptr<Npc>& eater) {
    labExpAdd->setString(gain_text(meal.xp));

    std::shared_ptr<Npc> grown; // null when the level stays
    if (eater) {
        progressBar->setExpectNpcXP(eater, meal.xp);
        // A temporary pet of the same type, with id -1, is built at the level and XP the meal
        // leads to, and its totals minus the eater's are the gains. From level 5 to 7 the label
        // reads "+2". If the level stays at 5, grown is null and the gains stay blank, though the
        // XP label still shows its figure.
        if (const auto [level, xp] = eater->expectsLevel(meal.xp); level > eater->getLevel())
            grown = client().npcModule.createNpc(-1, eater->getType().type_id, level, xp);
    }
    // Kept for celebrate, where it decides the turntable's show and the wording of the toast.
    levelRise = grown != nullptr;

    const auto gain = [&](int (Npc::*value)() const) {
        return grown ? text_format("+%d", (*grown.*value)() - (*eater.*value)()) : "";
    };
    labLevelAdd->setString(gain(&Npc::getLevel));
    for (size_t i = 0; i < std::size(properties); ++i)
        properties[i]->setAdd(gain(totals[i]).c_str());
}

void UIUpgradePet::switchToAutoFill(bool on) {
    pullDownSort->setVisible(!on);
    layerBtnUpgrade[0]->setVisible(!on);
    pullDownFill->setVisible(on);
    layerBtnUpgrade[1]->setVisible(on);
}

void UIUpgradePet::doAutoFillPet() {
    if (autoFill == AutoFill::none)
        return;
    autoFilling = true;
    rows.autoFillPet(autoFill);
}

void UIUpgradePet::checkLevelLimitAndButton() {
    const bool isChosen = rows.getTarget() && !rows.getFeeds().empty();
    for (UIControlButton* button : upgradeButtons) {
        // The lock is tested first and gives no handler, so a press then says nothing. Without a
        // full choice the handler goes to checkChoice, which tells the player what is missing.
        if (isLocked())
            button->setEnabled(false, nullptr);
        else if (!isChosen)
            button->setEnabled(false, [this] { onBtnDisabled(); });
        else
            button->setEnabled(!rows.exceedsLevelLimit(), toast_level_limit);
    }
}

// The request

bool UIUpgradePet::checkChoice() const {
    // A missing target is reported before missing feeds, so an empty table brings one message.
    // With both present, the coins decide, at the price of the last refresh.
    if (!rows.getTarget())
        toast("UPGRADE_NO_TARGET");
    else if (rows.getFeeds().empty())
        toast("UPGRADE_NO_FEED");
    else
        return checkCostsCoin(meal.coins);
    return false;
}

void UIUpgradePet::onBtnOnUpgrade() {
    // EXP pets are left out, so a rare one among the feeds is eaten without a question.
    const auto isPrecious = [](const auto& pet) { return pet->isRare() && !npc_util::is_exp_pet(pet); };
    if (rareConfirmed || std::ranges::none_of(rows.getFeeds(), isPrecious))
        return sendUpgradeRequest();

    confirm(text("SACRIFIES_RARE_PET_CONFIRM"), alive.only([this] {
        // Stays set, so later meals in this showing go straight to the request.
        rareConfirmed = true;
        sendUpgradeRequest();
    }));
}

void UIUpgradePet::sendUpgradeRequest() {
    if (!checkChoice())
        return;

    // The bar sets out from where the pet stood.
    const Npc& target = *rows.getTarget();
    // This separate pet keeps the level and XP from before the request. If the real target has
    // grown by the time the reply arrives, forecasting from it would add the meal twice.
    const auto eater =
        client().npcModule.createNpc(-1, target.getType().type_id, target.getLevel(), target.getXP());
    const auto onEnd = [this, eater](const ResponseNpcUpgrade* reply) {
        if (reply && reply->get_ret() == ResponseNpcUpgrade::ok)
            return celebrate(eater, *reply);
        // A null reply counts as a failure too. The choice stays on the table, and the list is
        // rebuilt only when the reply carries pet_bag.
        setLocked(false);
        if (reply && reply->___exist("pet_bag"))
            refreshList();
    };
    // Locking comes before sending, so a second press cannot send the same feeds again and the
    // reply finds a lock to release.
    setLocked(true);
    upgrade_pet(target.id, ids_of(rows.getFeeds()), alive.only(onEnd));
}

// The celebration

void UIUpgradePet::celebrate(const std::shared_ptr<Npc>& eater, const ResponseNpcUpgrade& reply) {
    // The server's XP replaces the forecast, so the gains and the level rise below follow what was
    // really earned.
    if (reply.___exist("add_xp"))
        meal.xp = reply.get_add_xp();
    if (reply.get_critical_multiple() >= 2)
        showCritical(reply.get_critical_multiple());

    // Has to come before the turntable and the toast, as it also sets levelRise for them.
    showExpected(eater);
    progressBar->addNpcXPAnimate(eater, meal.xp, 2);
    turnTable->isUpgrade(levelRise);
    turnTable->runUpgradeAction();

    // levelRise is copied now, because a refresh before the toast would compute it anew.
    const auto announce = [rose = levelRise, clear = atEndOfLock([this] { clearTheTable(); })]() mutable {
        toast(rose ? "UPGRADE_SUCCESS" : "UPGRADE_ADD_EXP_SUCCESS");
        clear();
    };
    // The toast and the clearing come after 2.5 seconds and the unlocking one second later, 3.5 in
    // all. clearTheTable may therefore refill the slots while the page is still locked.
    runAction(engine::sequence({engine::delay(2.5f), engine::call(announce), engine::delay(1),
        engine::call(atEndOfLock([this] { setLocked(false); }))}));
}

void UIUpgradePet::showCritical(int multiple) {
    // Removes the sign of an earlier critical, so two never overlap.
    discard(critical);

    auto* sign = engine::create<engine::Sprite>();
    load_picture_key(sign, "ICON_UPGRADE_CRITICAL");
    sign->setPosition(middle_of(*this));
    sign->setScale(0);
    addChild(sign);
    critical = sign;

    auto* factor = engine::create<engine::LabelTTF>(text_format("x%d", multiple), "Helvetica-Bold", 80.f);
    factor->setColor({255, 195, 34});
    factor->enableShadow({3, -3});
    factor->setSkewX(20);
    // As a child of the sign, the factor grows with it, 40 units past its right edge and halfway
    // up.
    factor->setPosition(sign->getContentSize().width + 40, sign->getContentSize().height / 2);
    sign->addChild(factor);

    // The sign swells a little past full size, settles, and removes itself after 1.3 seconds,
    // before the table is cleared.
    sign->runAction(engine::sequence(
        {engine::parallel({engine::fade_in(0.3f), engine::ease_back_out(engine::scale_to(0.3f, 1))}),
            engine::delay(1), engine::remove_self()}));
    client().playSound(sounds::luck, false);
}

/// Takes the eaten pets away, and serves the next meal if the last one was served by itself.
void UIUpgradePet::clearTheTable() {
    rows.clearFeeds();
    rows.refresh();
    if (autoFilling)
        doAutoFillPet();
    else
        tableView->playEffect(EFFECT_IN, RIGHT_TO_LEFT, 0.3f, 0.3f);
}

} // namespace qelvo
