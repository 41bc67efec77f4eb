/*
 * Lets the player choose how a pet is fostered, at what rate of success and price, and shows how
 * the attempt ends. The options come from the pet module; the first is the plain one, the others
 * are boosts, and `chosen` supplies the rate, the costs and the sacrifices shown. fosterRefresh()
 * rebuilds the options only when another pet is selected. The button leads through the checks to
 * sendEvolveRequest(), which locks the page, and a fostered or lost pet then goes on to
 * showOutcome().
 */
#include "Logic/UI/Wnd/Pets/Growth/UIPetFoster.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Log.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Pets/PetRequests.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/PetTicks.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

constexpr int failedSound = 2016;
constexpr engine::Color3 plainRate = colors::parchment, boostedRate = colors::green;
constexpr engine::Color3 affordable{255, 186, 0}, tooDear{230, 0, 18};
constexpr size_t longestRateText = 31;

std::string rate_text(const char* key, int percent) {
    return cut_utf8(text(key, percent), longestRateText);
}

void setLabelStringWithColor(engine::LabelTTF* label, int cost, const GameNumber& money) {
    show_price(*label, cost, money, affordable, tooDear);
}

void addAwardPet(RewardLines& award, const std::shared_ptr<Npc>& pet) {
    award.add({AwardKind::pet, 1, pet}, text("FOSTER_SUCCESS", pet->getType().star_level, pet->getName()));
}

// Type and level are enough for the card, so it doesn't depend on the new pet being in the
// player's list yet.
void showGetNewNpc(int typeId, int level) {
    RewardLines award;
    addAwardPet(award, display_pet(typeId, level));
    if (!award.show())
        LOG_LINE(ERROR, LogPlace("UIPetFoster", 834), "assert null");
}

} // namespace

UIPetFoster::UIPetFoster()
    : ChangePage(Page::foster, {list_pets_to_foster, &NpcType::train_next}, BEFORE_FOSTER, AFTER_FOSTER) {
    bind("petFosterTableView", tableView);
    bind("btnOnFoster", changeButton);
    bind("layerFosterShow", stage);
    bind("layerFosterNeed", needArea);
    bind("nodeBeforeFoster", target.node);
    bind("labBeforeFoster", target.label);
    bind("nodeAfterFoster", next.node);
    bind("labAfterFoster", next.label);

    bindOptional("layerLogic", layerLogic);
    bind("layerFoster", layerFoster);
    bind("layerNoBabyPet", layerNoBabyPet);
    bind("lblDiamondCost", lblDiamondCost);
    bind("labCoinCost", labCoinCost);
    bind("lblSuccessRate", lblSuccessRate);
    bind("pullDownAddRate", pullDownAddRate);
    on("onBtnFoster", &UIPetFoster::onBtnFoster);
}

void UIPetFoster::initFosterUI() {
    ChangePage::onLoaded();
    // Both prices are read from `chosen` at the time of asking, so they follow the menu as well as
    // the selection.
    followPrice(client().player.getCoin(), labCoinCost, [this] { return chosen.coin; });
    followPrice(client().player.getDiamond(), lblDiamondCost, [this] { return chosen.diamond; });
    lblSuccessRate->setString(rate_text("FOSTER_PROBABILITY", 0));
    pullDownAddRate->setCallBackFunc([this](int index) { chooseOption(index); });
}

void UIPetFoster::onShow() {
    showAction();
    refreshAndChoose();
    client().getHintManager()->closeHint(HintManager::petFoster);
    npc_util::refreshCheckedFosterPet();
}

// What the selected pet would become

void UIPetFoster::fosterRefresh() {
    refreshTableViewState();
    // What the player has chosen for a pet stays when a sync builds it anew.
    const PetIdentity pet = target.pet ? identity_of(*target.pet) : PetIdentity();
    // Stores the new owner and compares the former one in a single step. Only another pet brings
    // new options and sets the choice back to the first.
    if (std::exchange(optionsOwner, pet) != pet)
        refreshRate();
    // Done for the same pet too, since the money and the possible sacrifices may have changed.
    refreshFosterFeed();
}

void UIPetFoster::refreshFosterFeed() {
    layerFoster->setVisible(!options.empty());
    // showOption() compares with the first option, so there has to be one.
    if (!options.empty())
        showOption();
}

void UIPetFoster::refreshTableViewState() {
    layerNoBabyPet->setVisible(rows.getPets().empty());
    for (const Place* place : {&target, &next}) {
        place->label->setVisible(place->pet != nullptr);
        if (place->pet)
            place->label->setString(place->pet->getName());
    }
}

void UIPetFoster::refreshRate() {
    options.clear();
    // A last form has no next pet and so gets no options. checkFosterState() relies on this to
    // tell the player that the pet can go no further.
    if (next.pet)
        client().npcModule.fosterAddProbability(target.pet, options);
    chosen = options.empty() ? NpcFosterFeedType() : options.front();
    refreshPullDownRate();
}

void UIPetFoster::refreshPullDownRate() {
    pullDownAddRate->setVisible(!options.empty());
    if (options.empty())
        return;

    // There is one text more than there are options, because the first belongs to none of them and
    // the second stands for the plain option. Three options thus give four texts, the last two
    // being boosts.
    std::vector<std::string> texts{text("PET_FOSTER_ADD_PROBABILITY"), text("FOSTER_DEFAULT_PROBABLITY")};
    // The early return above guarantees a first option to skip. A boost that costs no diamonds is
    // worded as one for coins.
    for (const NpcFosterFeedType& boost : std::span(options).subspan(1))
        texts.push_back(rate_text(
            boost.diamond < 1 ? "PET_FOSTER_ADD_COIN" : "PET_FOSTER_ADD_DIAMOND", boost.probability));
    pullDownAddRate->initMenu(texts);
}

void UIPetFoster::chooseOption(int index) {
    // An index beyond the options leaves the choice as it was.
    if (index >= std::ssize(options))
        return;
    chosen = options[static_cast<size_t>(index)];
    showOption();
}

void UIPetFoster::showOption() {
    refreshFosterNeedLabel();
    findAndShowSacrifice();
}

void UIPetFoster::findAndShowSacrifice() {
    // The sacrifices depend on the option, so they are looked for again whenever another one is
    // chosen.
    showSacrifices(Sacrifices::forFostering(target.pet, chosen.id));
}

void UIPetFoster::refreshFosterNeedLabel() {
    // `chosen` is a copy, so it is recognised by its id and not by its address.
    const bool isBoost = chosen.id != options.front().id;
    lblSuccessRate->setColor(isBoost ? boostedRate : plainRate);
    lblSuccessRate->setString(rate_text("FOSTER_PROBABILITY", chosen.probability));
    setLabelStringWithColor(labCoinCost, chosen.coin, client().player.getCoin());
    setLabelStringWithColor(lblDiamondCost, chosen.diamond, client().player.getDiamond());
}

// Fostering

void UIPetFoster::onBtnFoster() {
    // The checks stop at the first that fails, so the player gets one message or one offer of the
    // shop at a time. The state is checked first because it also ensures that there are options to
    // pay for.
    if (target.pet && checkFosterState() && checkCostsCoin(chosen.coin) && checkCostsDiamond(chosen.diamond))
        sendEvolveRequest();
}

bool UIPetFoster::checkFosterState() const {
    if (options.empty()) {
        toast("EVOLVE_PET_MAX_LEVEL");
        return false;
    }
    return checkSacrifices();
}

void UIPetFoster::sendEvolveRequest() {
    // Kept by value, as the page may show another pet when the answer arrives. The next pet is
    // there: refreshRate() finds options only for a pet that has one, and checkFosterState() has
    // asked for them.
    const int typeId = next.pet->getType().type_id, level = target.pet->getLevel();
    const auto onEnd = [this, typeId, level](const ResponseNpcTrain* reply) {
        // Without a reply the code is -1, which goes the way of the other refusals and only
        // unlocks the page. A lost attempt is no refusal: it has an outcome to show.
        const int ret = reply ? reply->get_ret() : -1;
        if (ret == ResponseNpcTrain::fostered || ret == ResponseNpcTrain::lost)
            showOutcome(ret == ResponseNpcTrain::fostered, typeId, level);
        else
            setLocked(false);
    };
    // Set before sending, and kept through the celebration if there is an outcome.
    setLocked(true);
    foster_pet(target.pet->id, chosen.id, ids_of(sacrifices.getFeeds()), alive.only(onEnd));
}

void UIPetFoster::showOutcome(bool fostered, int typeId, int level) {
    target.label->setVisible(false);
    playEvolveEffect([this, fostered] {
        // After a loss the figure of the hoped-for form fades away. There may be no figure in that
        // place, hence the test.
        if (NpcFigure* figure = figureAt(next); figure && !fostered)
            figure->fadeOut(0.3f);
        client().playSound(fostered ? sounds::transformation : failedSound, false);
    });

    // Bound to the present lock before the wait begins. After three seconds the outcome is told in
    // any case, but the page starts anew only if that lock still holds.
    auto end = atEndOfLock([this] { beginAnew(); });
    registerTimeOutProc(Seconds(3), [this, fostered, typeId, level, end = std::move(end)]() mutable {
        if (fostered)
            fosterSuccessEffect(typeId, level);
        else
            toast("FOSTER_FAILD");
        // Follows at once and doesn't wait for the seal, which runs on by itself.
        end();
    });
}

/// A seal is stamped on the page; then the new pet gets its card.
void UIPetFoster::fosterSuccessEffect(int typeId, int level) {
    auto* seal = engine::create<engine::Sprite>();
    load_picture_key(seal, "ICON_FOSTER_SUCCESS");
    seal->setPosition(middle_of(*this));
    // Begins at ten times its size and shrinks to normal within 0.3 seconds, which gives the look
    // of a stamp coming down.
    seal->setScale(10);
    addChild(seal);
    // The seal lands in 0.3 seconds, rests for one and is removed, so the card appears after about
    // 1.3 seconds. The last step holds only plain values, for the seal is off the page by then.
    seal->runAction(engine::sequence(
        {engine::parallel({engine::fade_in(0.3f), engine::scale_to(0.3f, 1)}), engine::delay(1),
            engine::remove_self(), engine::call([typeId, level] { showGetNewNpc(typeId, level); })}));
}

} // namespace qelvo
