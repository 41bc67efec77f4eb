/*
 * Runs one list in two modes, for selling many pets and for discharging one. `takePets` copies the
 * player's pets, filters them for the sale and sorts them; rows, card and buttons are then brought
 * into line with that list. `refresh` drops all choices first, while `keepUp` finds them again in
 * the new list. The sale remembers pets by `ticks`, but the bag remembers a row by `chosen`, so
 * whatever reorders the list in the bag must set `chosen` anew. Both ways of parting with pets end
 * in `refresh` once they have succeeded.
 */
#include "Logic/UI/Wnd/Pets/UIPetDetailSale.h"

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/Managers/Pets/Lists/NpcFilters.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Managers/Pets/PetRequests.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Pets/UIDischarge.h"
#include "Logic/UI/Wnd/Pets/UISureSaleNpc.h"
#include "Logic/UI/Wnd/Team/UITeam.h"

#include <algorithm>

namespace qelvo {

namespace {

/// How many of the pets have each number of stars, where there are any.
std::string star_counts(const PetList& pets, int fewestStars, int mostStars) {
    // With pets of 1, 1 and 2 stars and the range 1 to 2, the line gets two parts: two pets for
    // one star, then one pet for two stars. Numbers of stars without pets are left out.
    std::string line;
    for (int stars = fewestStars; stars <= mostStars; ++stars) {
        const auto count =
            std::ranges::count(pets, stars, [](const auto& pet) { return pet->getType().star_level; });
        if (count > 0)
            line += text("PET_STAR_PET_X", stars, count) + "   ";
    }
    return line.empty() ? text("TIPS_NULL") : line;
}

} // namespace

UIPetDetailSale::UIPetDetailSale() {
    bind("tabviewPets", tabviewPets);
    bind("lblCapacity", lblCapacity);
    bind("layerLeft", layerLeft);
    bind("layerTable", layerTable);
    bind("layerButtons", layerButtons);
    bind("layerButtonsSale", layerButtonsSale);
    bind("detailInfo", detailInfo);
    bind("pullDownSort", pullDownSort);
    bind("pullDownAuto", pullDownAuto);
    bind("btnSure", btnSure);
    bind("btnDischarge", btnDischarge);

    on("onClickBtnDischarge", &UIPetDetailSale::discharge);
    on("onClickBtnSure", &UIPetDetailSale::prepareToSale);
    on("onClickBtnExit", &UIPetDetailSale::prepareToHide);
    on("onClickBtnBack", [this] { isFromTeam ? prepareToHide() : turnToBagMode(); });
}

void UIPetDetailSale::onLoaded() {
    attachTo(*tabviewPets);
    layerButtonsSale->setVisible(false);
    cardPanel.add(layerLeft, UIWndAction::left);
    for (engine::Node* panel : {layerTable, layerButtons, layerButtonsSale})
        listPanels.add(panel, UIWndAction::right);

    init_sort_menu(*pullDownSort, [this](npc_util::SortMode order) { sortNpc(order); });
    init_menu(*pullDownAuto,
        {"PET_AUTO_SELL", "PET_COIN_PET", "PET_ONE_STAR", "PET_TWO_STAR_LOW", "PET_THREE_STAR_LOW",
            "PET_THREE_STAR_EVOLVE"},
        [this](int item) { autoSelect(item); });
    // Such news can come while the player is choosing, so it goes to `keepUp` and not to
    // `refresh`, which would drop the ticks.
    registerListenEvent(client().getPlayerManager()->onCaughtUp, [this] { keepUp(); });
    // A pet that was set free may leave some.
    registerListenEvent(client().materialManager.onCountsChanged, [this] { keepUp(); });
}

void UIPetDetailSale::onShow() {
    detailInfo->show();
    refresh();
    runMoveAction();
    menuCover.set(true);
}

void UIPetDetailSale::onHide() {
    menuCover.set(false);
}

// The list

void UIPetDetailSale::refresh() {
    // All this comes before `takePets`, which sorts by `order`. Emptying `shownPet` makes
    // `showDetail` fill the card even if the same pet is on top again.
    chosen = 0;
    ticks.clear();
    shownPet.reset();
    order.reset();
    pullDownSort->resetMenu();

    takePets();
    showDetail(petAt(0));
    tabviewPets->reloadData();
    refreshButtons();
}

void UIPetDetailSale::keepUp() {
    takePets();
    // Only ticked pets that are still in the new list come through; ticks of pets that have gone
    // end here.
    const PetList ticked = ticks.among(pets);
    ticks.clear();
    for (const auto& pet : ticked)
        ticks.add(*pet);

    // If the card had no pet, `shownPet` is empty and equals no identity, so the search finds
    // nothing.
    const auto shown =
        std::ranges::find_if(pets, [this](const auto& pet) { return identity_of(*pet) == shownPet; });
    // In the bag, no pet takes the place of one that has gone: whoever tries again would set it free, too.
    if (shown != pets.end())
        chosen = static_cast<int>(shown - pets.begin());
    else
        chosen = isSelling() ? 0 : none;
    // An open preview would otherwise still offer a pet that is no longer in the list.
    if (chosen == none)
        client().uiSystem.closeWnd("discharge");
    shownPet.reset(); // the card still has the former object
    showDetail(petAt(chosen));
    tabviewPets->reloadData(true);
    refreshButtons();
}

void UIPetDetailSale::takePets() {
    pets = client().player.getPets().getAll();
    // The bag keeps following pets and materials in view; the sale must not offer them.
    if (isSelling()) {
        npc_util::removeFollowingNpc(pets);
        npc_util::removeMaterial(pets);
    }
    sortPets();
}

void UIPetDetailSale::refreshButtons() {
    lblCapacity->setString(capacity_text(npc_util::countMaterial(pets)));
    checkCanSale();
    refreshSaleBtnState();
}

void UIPetDetailSale::sortPets() {
    // Until the player uses the menu, the sale has its own order. The bag falls back to
    // `fightPoint`.
    if (isSelling() && !order)
        return npc_util::sort_npc_for_sell_pet(pets);

    // Copies the pets that can't be discharged, since the predicate names those to leave out. The
    // sort gets them as a separate list.
    PetList kept;
    std::ranges::remove_copy_if(pets, std::back_inserter(kept), npc_util::is_can_discharge);
    npc_util::sort_npc_for_sort_common(pets, {}, kept, order.value_or(npc_util::fightPoint));
}

void UIPetDetailSale::sortNpc(npc_util::SortMode newOrder) {
    order = newOrder;
    sortPets();
    // After sorting, the old row number would mean another pet, so the choice goes to the top row.
    // If no pet was chosen, sorting doesn't choose one. Ticks belong to pets and survive.
    if (chosen != none)
        chosen = 0;
    showSorted();
    showDetail(petAt(chosen));
    refreshSaleBtnState();
}

void UIPetDetailSale::fillRow(UICellPetCommon& row, int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    row.setBtnDetailVisible(false);
    row.setContent(pet, mode);
    // In the bag, the mask marks pets that can't be discharged. They can still be chosen, and then
    // the button is disabled.
    row.setMaskVisible(!isSelling() && !npc_util::is_can_discharge(pet));
    row.setSelectBoxVisible(isSelling());
    row.setFollow(npc_util::get_follow_position(pet));
    tick(row, isSelling() ? ticks.has(*pet) : index == chosen, false);
}

void UIPetDetailSale::select(int index) {
    if (isSelling())
        selectModeSale(index);
    else
        selectModeBag(index);
    // In the sale, `chosen` doesn't move with the touch; only the card follows it.
    showDetail(petAt(index));
}

void UIPetDetailSale::selectModeBag(int index) {
    // A second touch doesn't clear the choice, unlike in the sale, where it takes the tick away.
    if (index == chosen)
        return;

    // There may be no cell for the former row. `fillRow` draws the tick from `chosen` when a row
    // is filled, so only existing cells need a change here.
    if (UICellPetCommon* former = cellAtIndex(chosen))
        tick(*former, false, true);
    chosen = index;
    if (UICellPetCommon* row = cellAtIndex(chosen))
        tick(*row, true, true);
    refreshSaleBtnState();
}

void UIPetDetailSale::selectModeSale(int index) {
    // `toggle` changes the stored tick and gives its new state, which the row then shows.
    if (UICellPetCommon* row = cellAtIndex(index))
        tick(*row, ticks.toggle(*petAt(index)), true);
    checkCanSale();
}

void UIPetDetailSale::autoSelect(int item) {
    PetList fitting;
    // Item 0 selects by coins; each other item passes its own number to the star filter, so item 2
    // asks for 2.
    if (item == 0)
        npc_util::filter_sell_coin_npc(pets, fitting);
    else
        npc_util::filter_sell_npc_by_star(pets, fitting, item);

    // The automatic choice replaces the player's ticks and doesn't add to them.
    ticks.clear();
    for (const auto& pet : fitting)
        ticks.add(*pet);
    showSorted();
    if (ticks.empty())
        toast("PET_NO_FIT_PET");
    checkCanSale();
}

void UIPetDetailSale::showDetail(const std::shared_ptr<Npc>& pet) {
    detailInfo->setVisible(pet != nullptr);
    if (!pet)
        return;
    const PetIdentity identity = identity_of(*pet);
    // The exchange stores the new identity and compares the old one, so touching the same pet
    // again doesn't refill the card. A new object of the same pet counts as the same, which is why
    // `keepUp` empties `shownPet` first.
    if (std::exchange(shownPet, identity) != identity)
        detailInfo->setContent(pet);
}

void UIPetDetailSale::checkCanSale() {
    btnSure->setEnabled(!ticks.empty(), [] { toast("PET_SELECT_SELL_PET"); });
}

void UIPetDetailSale::refreshSaleBtnState() {
    if (isSelling())
        return;
    // The order matters: an empty list is named first, then a missing choice, and only then a pet
    // that can't be discharged.
    const char* reason = pets.empty() ? "NOPET" : chosen == none ? "PETS_CHOOSE_FIRST" : "CANNOT_DISCHARGE";
    btnDischarge->setEnabled(npc_util::is_can_discharge(petAt(chosen)), [reason] { toast(reason); });
}

// Parting with pets

void UIPetDetailSale::prepareToSale() {
    const PetList sold = ticks.among(pets);
    if (sold.empty())
        return toast("PET_SELECT_SELL_PET");
    auto* question = client().uiSystem.getWnd<UISureSaleNpc>("sure_sale_npc");
    if (!question)
        return;

    // Wider than the count of one pet needs, because the sum runs over all ticked pets.
    long long coins = 0;
    for (const auto& pet : sold)
        coins += pet->offersCoin();
    question->setLowCount(star_counts(sold, 1, 2));
    question->setHighCount(star_counts(sold, 3, 5));
    question->setAllCount(text("PET_SELL_PET_OBTAIN", sold.size()));
    question->setCoin(std::to_string(coins));
    const auto onEnd = [this](const ResponseSellPets* reply) {
        // A missing or refusing reply leaves list and ticks as they are, so the player can try
        // again.
        if (reply && reply->get_ret() == ResponseSellPets::ok)
            refresh();
    };
    // The ids are fixed when the question opens, so the sale covers the pets that were counted for
    // it, even if the list changes meanwhile.
    question->setCallBackFunc([ids = ids_of(sold), onEnd = alive.only(onEnd)] { sell_pets(ids, onEnd); });
    question->show();
}

void UIPetDetailSale::discharge() {
    auto* preview = petAt(chosen) ? client().uiSystem.getWnd<UIDischarge>("discharge") : nullptr;
    if (!preview)
        return;
    if (!preview->setContent(petAt(chosen)))
        return toast("CANNOT_DISCHARGE");

    // The handler gets the pet from the preview and doesn't read `chosen` again, which may have
    // moved by then.
    preview->setOnClick([show = alive.only([this] { refresh(); })](const std::shared_ptr<Npc>& pet) {
        client().getNpcDischargeManager()->discharge(pet, [show](bool agreed) mutable {
            // The preview closes on either answer. After a refusal the player's data is fetched
            // again; after consent the list begins anew.
            client().uiSystem.closeWnd("discharge");
            if (!agreed)
                return client().getPlayerManager()->syncData();
            show();
        });
    });
    preview->show();
}

// Slides

void UIPetDetailSale::runMoveAction() {
    cardPanel.showAction();
    slideListIn();
}

void UIPetDetailSale::slideListIn() {
    layerButtons->setVisible(!isSelling());
    layerButtonsSale->setVisible(isSelling());
    listPanels.showAction();
    tabviewPets->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIPetDetailSale::prepareToHide() {
    tabviewPets->playEffect(EFFECT_OUT, LEFT_TO_RIGHT);
    cardPanel.hideAction(nullptr);
    // Both panels leave together, but only the list's callback hides the window, so that happens
    // once.
    listPanels.hideAction([this] {
        detailInfo->hide();
        hide();
    });
    turnToTeam();
}

void UIPetDetailSale::turnToTeam() {
    // The delay runs on the scene and captures nothing of this window, so it doesn't depend on the
    // window staying open.
    engine::Director::instance().getRunningScene()->after(0.3f, [] {
        UISystem& ui = client().uiSystem;
        // The check comes first so that a team window that isn't open is left alone.
        if (UITeam* team = ui.isWndOpening("team") ? ui.getWnd<UITeam>("team") : nullptr)
            team->refresh();
    });
}

void UIPetDetailSale::turnToBagMode() {
    tabviewPets->playEffect(EFFECT_OUT, LEFT_TO_RIGHT, 0.3f, 0.1f);
    // The mode changes only after the list has slid out, so the player doesn't see the rows
    // change. It must change before `refresh`, which filters by it, and before `slideListIn`,
    // which picks the buttons by it. The card stays where it is.
    listPanels.hideAction([this] {
        mode = ShowAbilityMode::abilities;
        refresh();
        slideListIn();
    });
}

} // namespace qelvo
