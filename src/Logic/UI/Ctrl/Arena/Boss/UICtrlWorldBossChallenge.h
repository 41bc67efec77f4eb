#pragma once

#include "Logic/UI/UIWndBase.h"

#include <vector>

namespace qelvo {

class NpcFigure;
struct ResponseBossTeamMember;

/// The fighters of a boss, standing as they will in the fight. A tap on one opens its details.
/// Its layout is "ctrl_worldboss_challenge".
class UICtrlWorldBossChallenge : public UIWndBase {
public:
    UICtrlWorldBossChallenge();

    void setBoss(const std::vector<ResponseBossTeamMember>& fighters);

    void onTouchEnded(engine::Touch& touch) override;

private:
    static constexpr int slotCount = 6;

    /// Null for an empty slot.
    NpcFigure* figureAt(int slot) const;
    void showPetDetail(int touchedSlot) const;

    engine::Node* nodes[slotCount] = {};
};

} // namespace qelvo
