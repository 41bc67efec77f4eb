#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

struct PlayerInfo;

/// The players of one rank in both legions of a war, side by side.
class UICellLegionRank : public UICellBase {
public:
    UICellLegionRank();
    const char* getName() const override { return "cell_legion_rank"; }

    /// A default PlayerInfo leaves its half empty.
    void setContent(const PlayerInfo& alliedPlayer, const PlayerInfo& enemyPlayer);

private:
    struct Half {
        engine::LabelTTF* lblRank = nullptr;
        engine::LabelTTF* lblName = nullptr;
        engine::LabelTTF* lblScore = nullptr;

        void show(const PlayerInfo& player) const;
    };

    engine::NineSlice* sprBack = nullptr;
    Half allied, enemy;
};

} // namespace qelvo
