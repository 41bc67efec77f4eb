/*
 * Stands a boss's fighters on six nodes and opens the line-up at the one that is tapped. The nodes
 * themselves hold the state: each figure carries its slot as a tag, and figureAt finds it again by
 * that tag for both the touch test and the details.
 */
#include "Logic/UI/Ctrl/Arena/Boss/UICtrlWorldBossChallenge.h"

#include "Engine/Input/Touch.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Arena/Boss/WorldBossData.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

UICtrlWorldBossChallenge::UICtrlWorldBossChallenge() {
    bind("node%d", nodes);
}

void UICtrlWorldBossChallenge::setBoss(const std::vector<BossTeamMember>& fighters) {
    // Cleared first, as a figure left behind would share its tag with the new one and would stay
    // in a slot that is now empty.
    for (engine::Node* node : nodes)
        node->removeAllChildren();

    for (int i = 0; i < slotCount && i < std::ssize(fighters); ++i) {
        const BossTeamMember& fighter = fighters[i];
        const int slot = fighter.get_pos();
        // The fighter's own position picks the node, not its index in the list: the first fighter
        // with position 4 stands on nodes[4]. Positions outside 0 to 5 are skipped.
        if (slot < 0 || slot >= slotCount)
            continue;
        const std::shared_ptr<Npc> pet = display_pet(fighter.get_type_id(), fighter.get_level());
        if (const auto figure = make_stage_figure(pet, true)) {
            figure->setTag(slot);
            nodes[slot]->addChild(figure.get());
        }
    }
}

NpcFigure* UICtrlWorldBossChallenge::figureAt(int slot) const {
    return dynamic_cast<NpcFigure*>(nodes[slot]->getChildByTag(slot));
}

void UICtrlWorldBossChallenge::onTouchEnded(engine::Touch& touch) {
    // Goes from the last slot down and stops at the first hit: where the figures of slots 2 and 5
    // overlap, 5 gets the touch.
    for (int slot = slotCount - 1; slot >= 0; --slot) {
        if (figure_covers(figureAt(slot), touch.getLocation())) {
            client().playSound(sounds::click, false);
            showPetDetail(slot);
            return;
        }
    }
}

void UICtrlWorldBossChallenge::showPetDetail(int touchedSlot) const {
    PetList lineUp;
    // Empty slots go in as null, so that touchedSlot is also the right index in the list.
    for (int slot = 0; slot < slotCount; ++slot)
        lineUp.push_back(figureAt(slot) ? figureAt(slot)->getNpc() : nullptr);
    open_line_up_pager(lineUp, touchedSlot);
}

} // namespace qelvo
