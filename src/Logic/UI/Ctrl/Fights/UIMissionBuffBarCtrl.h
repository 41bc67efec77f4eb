#pragma once

#include <vector>

namespace qelvo::engine {
class NineSlice;
class Node;
} // namespace qelvo::engine

namespace qelvo {

class UIMissionBuffIcon;
struct LegionBuff;
struct MissionBuff;

/// Fills a row of four buff icons. The row is part of its window's layout, so that window binds it:
///
///     bind("buffGroup", buffBar.buffGroup);
///     bind("buffIcon%d", buffBar.buffIcons);
///     bindOptional("scale9BuffBcg", buffBar.scale9BuffBcg);
class UIMissionBuffBarCtrl {
public:
    static constexpr int iconCount = 4;

    engine::Node* buffGroup = nullptr;
    engine::NineSlice* scale9BuffBcg = nullptr;
    UIMissionBuffIcon* buffIcons[iconCount] = {};

    /// What the player has gained on the endless run.
    void updateSelfBuff();
    /// Whether there is any buff. With `refresh` the mission manager works them out anew first.
    bool updateMissionBuff(bool refresh);
    bool updateLegionBuff(bool refresh);

    /// An empty list hides the row.
    void updateBuff(const std::vector<MissionBuff>& buffs);
    /// Null hides the icon.
    void updateBuff(int index, const MissionBuff* buff);
    void updateLegionBuff(const std::vector<LegionBuff>& buffs);
    void updateBuffBcgContentSize(int count);
};

} // namespace qelvo
