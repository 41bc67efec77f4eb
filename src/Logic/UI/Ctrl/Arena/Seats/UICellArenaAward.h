#pragma once

#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

/// What one layer of an arena gives: coins and pets.
class UICellArenaAward : public UICellBase {
public:
    UICellArenaAward();
    const char* getName() const override { return "cell_arena_award"; }

    void setAward(const ArenaAward::LayerAward& award);
    /// Serves as a row of two texts.
    void setVipDisplayData(const VipDisplayData& data) override;

    engine::LabelTTF* getLblLayer() const { return lblLayer; }
    engine::LabelTTF* getLblCoin() const { return lblCoin; }
    engine::Sprite* getSprPet() const { return sprPet; }
    engine::LabelTTF* getLblPet() const { return lblPet; }

private:
    engine::LabelTTF* lblLayer = nullptr;
    engine::LabelTTF* lblCoin = nullptr;
    engine::Sprite* sprCoin = nullptr;
    engine::Sprite* sprPet = nullptr;
    engine::LabelTTF* lblPet = nullptr;
};

} // namespace qelvo
