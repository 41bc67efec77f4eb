/*
 * Lets the player put a team together in slotIds, a staged list with one pet id per position. Taps
 * in the list and moves in the formation both change slotIds and end in onChanged, which compares
 * it with the stored team, switches between the OK and exit buttons and redraws the visible rows.
 * The OK, sale and bag buttons go through process, which sends a changed team to the server and
 * opens the bag only once the reply says it was saved. refresh drops whatever was staged and
 * starts again from the player's team.
 */
#include "Logic/UI/Wnd/Team/UITeam.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Team/Team.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/SceneNode.h"
#include "Foundation/Values.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Pets/Lists/NpcFilters.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Team/TeamRequests.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Pets/UIPetDetailSale.h"

#include <algorithm>

namespace qelvo {

namespace {

/// The team in its order, then those that could join it, the best first.
void sort_for_team(PetList& pets) {
    const PetList team = client().player.getFollowingPets();
    // The keys compare from left to right, and the smaller goes first. False comes before true, so
    // a pet with 5 stars (false, -5) precedes one with 4 (true, -4), and one with 6 would follow
    // the 5. ~pet->id falls as the id rises, so among equals the higher id comes first.
    npc_util::sort_by_key(pets, [&team](const std::shared_ptr<Npc>& pet) {
        const NpcType& type = pet->getType();
        return std::tuple(npc_util::get_index_from_npcVec(team, pet), npc_util::is_material(pet),
            !npc_util::is_can_follow(pet), type.star_level != 5, -type.star_level,
            -pet->getEvolveLevel().evolve_level, -pet->getLevel(), -type.type_id, ~pet->id);
    });
}

} // namespace

UITeam::UITeam() {
    bind("teamCtrl", teamCtrl);
    bind("lblCapacity", lblCapacity);
    bind("tabviewPets", tabviewPets);
    bind("layerLeft", layerLeft);
    bind("layerTable", layerTable);
    bind("layerButtons", layerButtons);
    bind("btnExit", btnExit);
    bind("btnSure", btnSure);
    bind("btnSale", btnSale);
    bind("btnShow", btnShow);

    on("onClickBtnExit", &UITeam::slideOutAndHide);
    on("onClickBtnSure", [this] {
        process(ClickedButton::ok);
        slideOutAndHide();
    });
    on("onClickBtnPets", [this] { process(ClickedButton::petBag); });
    on("onClickBtnSale", [this] {
        // Switched off at once, so that a second press does not start another save while the first
        // is under way. checkSaleButton sets it anew, for instance when no reply comes.
        btnSale->setEnabled(false, nullptr);
        process(ClickedButton::sale);
    });

    // The list may hold null for a position without a pet, and such an entry has no type to read
    // ahead.
    std::vector<int> pets;
    for (const std::shared_ptr<Npc>& pet : client().player.getFollowingPets())
        if (pet)
            pets.push_back(pet->getType().type_id);
    read_stage_figures_ahead(pets);
}

void UITeam::onLoaded() {
    showAsChanged(false);
    rows.attachTo(*tabviewPets);
    teamCtrl->setFuncCallBack([this](UITeamCtrl::Position a, UITeamCtrl::Position b) { rows.swap(a, b); },
        [this](UITeamCtrl::Position position) { rows.cancel(position); });

    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerTable, UIWndAction::right);
    panels.add(layerButtons, UIWndAction::right);
}

void UITeam::onShow() {
    teamCtrl->show();
    refresh();
    menuCover.set(true);
}

void UITeam::onHide() {
    menuCover.set(false);
}

void UITeam::refresh() {
    showAsChanged(false);
    // The rows come before the capacity text and the sale button, since both are worked out from
    // them.
    rows.reload();
    lblCapacity->setString(capacity_text(npc_util::countMaterial(rows.getPets())));
    playFlyInAnimation();
    checkSaleButton();
    checkPetBagButton();
}

void UITeam::showAsChanged(bool changed) {
    btnSure->setVisible(changed);
    btnExit->setVisible(!changed);
}

void UITeam::checkSaleButton() {
    // Counts against the staged team, not the stored one. With 3 pets and all 3 placed the button
    // is off; taking one out leaves 3 > 2 and switches it on.
    btnSale->setEnabled(
        client().player.getPets().size() > rows.filledPositions(), [] { toast("NOPET_FOR_SALE"); });
}

void UITeam::checkPetBagButton() {
    btnShow->setEnabled(client().player.getPets().size() > 0, [] { toast("NOPET"); });
}

// Leaving

void UITeam::process(ClickedButton button) {
    // An unchanged team is not sent: OK only gives a toast, while sale and bag go straight on.
    if (!rows.isTeamChanged())
        return button == ClickedButton::ok ? toast("TEAM_NOT_CHANGE") : leadOn(button);

    // A null reply means there was no answer, and the sale button is set anew. For OK nothing
    // follows a successful save, as the button's handler slides the window out without waiting for
    // the reply.
    save_team(rows.getTeam(), alive.only([this, button](const ResponseResetTeam* reply) {
        if (!reply)
            checkSaleButton();
        else if (reply->get_ret() == ResponseResetTeam::saved)
            leadOn(button);
    }));
}

void UITeam::leadOn(ClickedButton button) {
    if (button != ClickedButton::ok)
        openBag(button == ClickedButton::sale ? ShowAbilityMode::coins : ShowAbilityMode::abilities);
}

void UITeam::openBag(ShowAbilityMode mode) {
    UISystem& ui = client().uiSystem;
    if (UITeam* team = existing_window<UITeam>("team"))
        team->playerHideAction();

    // The timer belongs to the running scene and captures no UITeam, so it fires whatever becomes
    // of this window. The hint is closed and the checked pets are refreshed even when there is no
    // bag to show. The bag gets its mode before show().
    engine::Director::instance().getRunningScene()->after(0.3f, [&ui, mode] {
        auto* bag = ui.getWnd<UIPetDetailSale>("pet_detail_sale");
        client().getHintManager()->closeHint(HintManager::coinPets);
        npc_util::refreshCheckedCoinPet();
        if (!bag)
            return;
        bag->setIsFromTeam(true);
        bag->setMode(mode);
        bag->show();
    });
}

void UITeam::playFlyInAnimation() {
    panels.showAction();
    tabviewPets->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UITeam::playerHideAction() {
    panels.hideAction([this] { panels.rest(); });
}

void UITeam::slideOutAndHide() {
    // hide() waits for the end of the slide, which would otherwise not be seen.
    panels.hideAction([this] {
        teamCtrl->hide();
        hide();
    });
}

// The list

void UITeam::PetsTableView::reload() {
    pets = client().player.getPets().getAll();
    sort_for_team(pets);

    const PetList team = client().player.getFollowingPets();
    // Writes every position, the empty ones too, so that nothing staged earlier remains.
    for (int position = 0; position < UITeamCtrl::positionCount; ++position)
        setSlot(static_cast<UITeamCtrl::Position>(position), value_at(team, position));
    table->reloadData();
}

// Keeps the id, the figure and the sale button in step. It leaves onChanged to its callers, so
// that reload can fill all positions without redrawing the rows each time.
void UITeam::PetsTableView::setSlot(UITeamCtrl::Position position, const std::shared_ptr<Npc>& pet) {
    slotIds[position] = pet ? pet->id : empty;
    window.teamCtrl->setFigure(pet, position);
    window.checkSaleButton();
}

/// Materials have the id of an empty slot, and are on no position.
UITeamCtrl::Position UITeam::PetsTableView::positionOf(const Npc& pet) const {
    // A pet that is not found gives the index one past the last slot, positionCount. Callers
    // compare the result with UITeamCtrl::none, so none must have that same value;
    // firstEmptyPosition relies on it as well.
    return pet.id > 0
               ? static_cast<UITeamCtrl::Position>(std::ranges::find(slotIds, pet.id) - slotIds.begin())
               : UITeamCtrl::none;
}

UITeamCtrl::Position UITeam::PetsTableView::firstEmptyPosition() const {
    return static_cast<UITeamCtrl::Position>(std::ranges::find(slotIds, empty) - slotIds.begin());
}

int UITeam::PetsTableView::filledPositions() const {
    return static_cast<int>(std::ssize(slotIds) - std::ranges::count(slotIds, empty));
}

std::vector<long long> UITeam::PetsTableView::getTeam() const {
    std::vector<long long> team(slotIds.begin(), slotIds.end());
    // The staged list marks an empty slot with -1, the stored team with 0: {15, -1, 22} becomes
    // {15, 0, 22}.
    std::ranges::replace(team, empty, 0);
    return team;
}

bool UITeam::PetsTableView::isTeamChanged() const {
    std::vector<long long> stored = client().player.getFollowingPetIds();
    // Pads a shorter stored team with zeros, so {15} becomes {15, 0, 0} and can equal getTeam().
    // The order counts too: swapping two pets makes the team a changed one.
    stored.resize(UITeamCtrl::positionCount);
    return stored != getTeam();
}

void UITeam::PetsTableView::swap(UITeamCtrl::Position a, UITeamCtrl::Position b) {
    // Only the ids are exchanged. The call comes from teamCtrl, and its figures are not set again
    // here.
    std::swap(slotIds[a], slotIds[b]);
    onChanged();
}

void UITeam::PetsTableView::cancel(UITeamCtrl::Position position) {
    setSlot(position, nullptr);
    onChanged();
}

void UITeam::PetsTableView::select(int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    if (window.teamCtrl->isRunningAction() || !npc_util::is_can_follow(pet))
        return;

    // A tap on a member takes it out, and a tap on another pet puts it on the first empty
    // position. From {15, -1, 22}, tapping 22 gives {15, -1, -1}, and tapping 30 then gives {15,
    // 30, -1}. A full team stays as it is, so onChanged is skipped.
    if (const UITeamCtrl::Position position = positionOf(*pet); position != UITeamCtrl::none)
        setSlot(position, nullptr);
    else if (const UITeamCtrl::Position free = firstEmptyPosition(); free != UITeamCtrl::none)
        setSlot(free, pet);
    else
        return toast("TEAM_FULL");
    onChanged();
}

void UITeam::PetsTableView::onChanged() {
    window.showAsChanged(isTeamChanged());
    // One change can alter rows other than the tapped one: filling the last slot masks each pet
    // that could still have joined.
    refreshVisibleRows();
}

void UITeam::PetsTableView::refreshVisibleRows() {
    table->refreshCellInViewportWithFunc([this](UICellBase* cell) {
        if (auto* row = dynamic_cast<UICellPetCommon*>(cell))
            showRow(*row, static_cast<int>(row->getIdx()), true);
    });
}

void UITeam::PetsTableView::showRow(UICellPetCommon& row, int index, bool animate) {
    const std::shared_ptr<Npc> pet = petAt(index);
    const UITeamCtrl::Position position = positionOf(*pet);
    const bool isMember = position != UITeamCtrl::none, mayFollow = npc_util::is_can_follow(pet);
    // Depends on the whole team, not just on this pet. With the team full, a pet that may follow
    // keeps its box, shown as not selectable, under the mask; one that may not follow has the mask
    // and no box.
    const bool mayJoin = mayFollow && firstEmptyPosition() != UITeamCtrl::none;

    row.setBtnDetailVisible(true);
    row.setContent(pet, ShowAbilityMode::abilities);
    row.setFollow(position);
    row.setMaskVisible(!isMember && !mayJoin);
    row.setSelectBoxVisible(!isMember && !mayFollow);

    if (isMember) {
        row.setSelectBox(CellSelectState::ticked);
        row.setCheckState({.checked = true, .animate = animate});
    } else {
        row.setSelectBox(mayJoin ? CellSelectState::empty : CellSelectState::notSelectable);
        row.disCheck(animate);
    }
}

} // namespace qelvo
