/*
 * Lets the player tick pets for one step of a task and sends their ids to the task manager.
 * `setPetLimitID` must run before the window is shown: it stores the task, step and limit and
 * fills `pets` with those that fit. Rows and ticks work on that list until the next call. On
 * handing in, the same limit is applied again, this time to the ticked pets alone.
 */
#include "Logic/UI/Wnd/Pets/UIPetHandIn.h"

#include "Core/Npc/Npc.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

UIPetHandIn::UIPetHandIn() {
    bind("tabviewPets", tabviewPets);
    bind("layerLeft", layerLeft);
    bind("layerTable", layerTable);
    bind("layerButtons", layerButtons);
    bindOptional("btnHandIn", btnHandIn);
    bind("detailInfo", detailInfo);
    bind("pullDownSort", pullDownSort);

    on("onClickBtnExit", &UIPetHandIn::prepareToHide);
    on("onClickBtnHandIn", [this] {
        // After a refusal the window stays open with its ticks, so the player can correct them.
        if (handIn())
            hide();
    });
}

void UIPetHandIn::onLoaded() {
    attachTo(*tabviewPets);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerTable, UIWndAction::right);
    panels.add(layerButtons, UIWndAction::right);
    init_sort_menu(*pullDownSort, [this](npc_util::SortMode mode) { sortNpc(mode); });
}

bool UIPetHandIn::setPetLimitID(int newTaskId, int newStep, int newPetLimitId) {
    taskId = newTaskId;
    step = newStep;
    petLimitId = newPetLimitId;

    // Cleared first, so that the result tells about this limit and not about an earlier one.
    pets.clear();
    client().taskManager.petLimitFilter(petLimitId, client().player.getPets().getAll(), pets, false);
    npc_util::sort_npc_for_sell_pet(pets);
    return !pets.empty();
}

void UIPetHandIn::onShow() {
    // The rows must be filled before the list plays its entrance.
    refresh();
    detailInfo->show();
    panels.showAction();
    tabviewPets->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIPetHandIn::prepareToHide() {
    tabviewPets->playEffect(EFFECT_OUT, LEFT_TO_RIGHT);
    // The window hides only when the panels have slid out; hiding it at once would cut the slide
    // short.
    panels.hideAction([this] {
        detailInfo->hide();
        hide();
    });
}

// The list

void UIPetHandIn::refresh() {
    detailInfo->setContent(petAt(0));
    ticks.clear();
    tabviewPets->reloadData();
}

void UIPetHandIn::sortNpc(npc_util::SortMode mode) {
    // Ticks belong to pets and not to rows, so they survive the new order.
    npc_util::sort_npc_for_sort_common(pets, {}, {}, mode);
    showSorted();
}

void UIPetHandIn::fillRow(UICellPetCommon& row, int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    row.setBtnDetailVisible(false);
    row.setContent(pet, ShowAbilityMode::abilities);
    row.setSelectBoxVisible(true);
    row.setFollow(npc_util::get_follow_position(pet));
    tick(row, ticks.has(*pet), false);
    // Following pets stay in the list under a mask, and `select` refuses them with a toast.
    row.setMaskVisible(npc_util::is_following(pet));
}

void UIPetHandIn::select(int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    UICellPetCommon* row = cellAtIndex(index);
    if (!row)
        return;
    if (npc_util::is_following(pet))
        return toast("TASK_PET_IS_FOLLOWING");

    tick(*row, ticks.toggle(*pet), true);
    // Reached only when the tick was changed: a refused pet doesn't appear on the card.
    detailInfo->setContent(pet);
}

// Handing in

bool UIPetHandIn::handIn() {
    const PetList chosen = ticks.among(pets);
    int requiredCount = 0;
    if (chosen.empty()) {
        toast("TASK_CHOOSE_FIRST");
        return false;
    }
    // This also fills `requiredCount`, which the toast then names.
    if (!checkPetLimits(chosen, requiredCount)) {
        toast("TASK_PET_NOT_FIT_COUNT", requiredCount);
        return false;
    }

    client().taskManager.pushTaskStep(taskId, step, ids_of(chosen), -1);
    return true;
}

bool UIPetHandIn::checkPetLimits(const PetList& chosen, int& requiredCount) const {
    PetList fitting;
    requiredCount = client().taskManager.petLimitFilter(petLimitId, chosen, fitting, true);
    // The numbers must be equal: if the filter returns 2, one fitting pet is too few and three are
    // too many.
    return requiredCount == std::ssize(fitting);
}

} // namespace qelvo
