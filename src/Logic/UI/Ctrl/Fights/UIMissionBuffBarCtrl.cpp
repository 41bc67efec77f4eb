/*
 * Shows buffs from three sources in the same row of icons: the player's gains on the endless run,
 * the mission's buffs and the legion's. Each update first sets or hides all four icons and then
 * fits the background to them. The window must have bound the icons before any update, while the
 * background may be absent.
 */
#include "Logic/UI/Ctrl/Fights/UIMissionBuffBarCtrl.h"

#include "Engine/Drawing/NineSlice.h"
#include "Foundation/Log.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float backgroundMargin = 60;

} // namespace

void UIMissionBuffBarCtrl::updateSelfBuff() {
    const ResponseAdditionProperty& gained =
        client().missionManager.getEndlessMissionInfo().getSelfAdditionProperty();
    buffIcons[0]->showBuff(MissionBuffIconType::hp, gained.get_hp());
    buffIcons[1]->showBuff(MissionBuffIconType::attack, gained.get_attack());
    buffIcons[2]->showBuff(MissionBuffIconType::speed, gained.get_speed());
    // There are only three gains, and the fourth icon may still show a buff from another source.
    buffIcons[3]->setVisible(false);
    updateBuffBcgContentSize(3);
}

bool UIMissionBuffBarCtrl::updateMissionBuff(bool refresh) {
    MissionManager& missions = client().missionManager;
    // Must come before the list is read, or the row would show the old buffs.
    if (refresh)
        missions.updateMissionBuffData();
    updateBuff(missions.getAllMissionBuffs());
    return !missions.getAllMissionBuffs().empty();
}

void UIMissionBuffBarCtrl::updateBuff(const std::vector<MissionBuff>& buffs) {
    const int count = static_cast<int>(buffs.size());
    // Runs over the icons, not the buffs, so that icons left from a longer list are hidden. Two
    // buffs fill icons 0 and 1 and clear 2 and 3; a fifth buff isn't shown.
    for (int i = 0; i < iconCount; ++i)
        updateBuff(i, i < count ? &buffs[static_cast<size_t>(i)] : nullptr);
    if (buffs.empty())
        buffGroup->setVisible(false);
    updateBuffBcgContentSize(count);
}

void UIMissionBuffBarCtrl::updateBuff(int index, const MissionBuff* buff) {
    // An index outside 0 to 3 changes nothing.
    if (!check(index >= 0 && index < iconCount, {"UIMissionBuffBarCtrl", 35, "updateBuff"}))
        return;
    if (buff)
        buffIcons[index]->showBuff(buff_icon_type(static_cast<int>(buff->type)), buff->value);
    else
        buffIcons[index]->setVisible(false);
}

bool UIMissionBuffBarCtrl::updateLegionBuff(bool /*refresh*/) {
    const std::vector<LegionBuff>& buffs = client().legionWarManager.getLegionBuffs();
    updateLegionBuff(buffs);
    updateBuffBcgContentSize(static_cast<int>(buffs.size()));
    return !buffs.empty();
}

void UIMissionBuffBarCtrl::updateLegionBuff(const std::vector<LegionBuff>& buffs) {
    for (size_t i = 0; i < iconCount; ++i) {
        // A legion buff of value 0 has no effect to show, so its icon is hidden.
        if (i < buffs.size() && buffs[i].value != 0)
            buffIcons[i]->showBuff(buff_icon_type(buffs[i].buffType), buffs[i].value);
        else
            buffIcons[i]->setVisible(false);
    }
}

void UIMissionBuffBarCtrl::updateBuffBcgContentSize(int count) {
    if (!scale9BuffBcg)
        return;
    const float iconWidth = buffIcons[0]->getContentSize().width * buffIcons[0]->getScale();
    // The first icon's scaled width stands for all. With icons 50 wide, three buffs give 3 × 50 +
    // 60 = 210, and six are cut to four and give 260.
    const float width = static_cast<float>(std::min(count, iconCount)) * iconWidth + backgroundMargin;
    scale9BuffBcg->setContentSize({width, scale9BuffBcg->getContentSize().height});
    // Reads the icons' visibility, which is why the icons have to be set before this method is
    // called.
    scale9BuffBcg->setVisible(std::ranges::any_of(buffIcons, &engine::Node::isVisible));
}

} // namespace qelvo
