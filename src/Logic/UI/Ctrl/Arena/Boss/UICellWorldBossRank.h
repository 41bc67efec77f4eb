#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo {

class UIPlayerPortrait;

/// What a row shows of a player.
struct WorldBossRankCellData {
    std::string name;
    int level = 0;
    int winNum = 0, round = 0;
    int titleId = 0;
    std::string avatar;
    int gender = 0;
};

/// What it shows of a legion.
struct LegionWarRankCellData {
    std::string name;
    int win = 0, lose = 0;
    int fight = 0;
};

/// One place of a ranking: a player against the world boss, or a legion. The row's index is the place.
class UICellWorldBossRank : public UICellBase {
public:
    UICellWorldBossRank();
    const char* getName() const override { return "cell_world_boss_rank"; }
    void onLoaded() override { setPortraitCallBack(); }

    void initUI(const WorldBossRankCellData& player);
    /// The texts move into the room of the portrait, and stay there.
    void initUI(const LegionWarRankCellData& legion);
    /// A tap on the portrait opens the card of the player at this place.
    void setPortraitCallBack();

private:
    void showPlace();

    UIPlayerPortrait* portrait = nullptr;
    engine::Sprite* sprRankHigh = nullptr;
    engine::Sprite* sprRankLow = nullptr;
    engine::Sprite* sprRankNum = nullptr;
    engine::Sprite* sprRankTitle = nullptr;
    UILabelTTF* lblRankNum = nullptr;
    UILabelTTF* lblName = nullptr;
    UILabelTTF* lblLevel = nullptr;
    UILabelTTF* lblWinNum = nullptr;
    UILabelTTF* lblRound = nullptr;
    UILabelTTF* lblFightPower = nullptr;
};

} // namespace qelvo
