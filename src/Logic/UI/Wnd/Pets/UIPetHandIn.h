#pragma once

#include "Logic/UI/Ctrl/Pets/PetRows.h"
#include "Logic/UI/Ctrl/Pets/PetTicks.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIPetDetailInfo;

/// "pet_hand_in": the player ticks the pets that a step of a task asks for, and gives them away.
class UIPetHandIn : public UIWndBase, private PetRows {
public:
    UIPetHandIn();

    /// Before `show`. False when the player has no pet that meets the limit.
    bool setPetLimitID(int newTaskId, int newStep, int newPetLimitId);

    void onLoaded() override;

private:
    void onShow() override;

    void refresh();
    void sortNpc(npc_util::SortMode mode);
    void fillRow(UICellPetCommon& row, int index) override;
    void select(int index) override;

    /// False, with a toast, when the ticked pets aren't what the task asks for.
    bool handIn();
    bool checkPetLimits(const PetList& chosen, int& requiredCount) const;
    void prepareToHide();

    UITableView* tabviewPets = nullptr;
    engine::Node* layerLeft = nullptr;
    engine::Node* layerTable = nullptr;
    engine::Node* layerButtons = nullptr;
    UIControlButton* btnHandIn = nullptr;
    UIPetDetailInfo* detailInfo = nullptr;
    UIPullDownMenu* pullDownSort = nullptr;

    UIWndAction panels;
    PetTicks ticks;
    int taskId = 0, step = 0, petLimitId = 0;
};

} // namespace qelvo
