#include "Logic/UI/Ctrl/Fights/UIMissionBuffBarCtrl.h"

#include "Engine/Drawing/NineSlice.h"
#include "Foundation/Log.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"

namespace qelvo {

namespace {

constexpr float backgroundMargin = 60;
constexpr int noKind = -1, hpKind = 4, attackKind = 5, speedKind = 6;

void show(UIMissionBuffIcon& icon, int kind, int percent) {
    icon.setVisible(true);
    icon.showBuffIcon(static_cast<MissionBuffIconType>(kind), text_format("+%d%%", percent).c_str());
}

} // namespace

void UIMissionBuffBarCtrl::updateSelfBuff() {
    const ResponseAdditionProperty& gained =
        client().missionManager.getEndlessMissionInfo().getSelfAdditionProperty();
    show(*buffIcons[0], hpKind, gained.get_hp());
    show(*buffIcons[1], attackKind, gained.get_attack());
    show(*buffIcons[2], speedKind, gained.get_speed());
    buffIcons[3]->showBuffIcon(static_cast<MissionBuffIconType>(noKind), nullptr);
    updateBuffBcgContentSize(3);
}

bool UIMissionBuffBarCtrl::updateMissionBuff(bool refresh) {
    MissionManager& missions = client().missionManager;
    if (refresh)
        missions.updateMissionBuffData();
    updateBuff(missions.getAllMissionBuffs());
    return !missions.getAllMissionBuffs().empty();
}

void UIMissionBuffBarCtrl::updateBuff(const std::vector<MissionBuff>& buffs) {
    const int count = static_cast<int>(buffs.size());
    for (int i = 0; i < iconCount; ++i)
        updateBuff(i, i < count ? &buffs[static_cast<size_t>(i)] : nullptr);
    if (buffs.empty())
        buffGroup->setVisible(false);
    updateBuffBcgContentSize(count);
}

void UIMissionBuffBarCtrl::updateBuff(int index, const MissionBuff* buff) {
    if (!check(index >= 0 && index < iconCount, {"UIMissionBuffBarCtrl", 35, "updateBuff"}))
        return;
    if (buff)
        show(*buffIcons[index], static_cast<int>(buff->type) - 1, buff->value);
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
        if (i < buffs.size() && buffs[i].value != 0)
            show(*buffIcons[i], buffs[i].buffType - 1, buffs[i].value);
        else
            buffIcons[i]->setVisible(false);
    }
}

void UIMissionBuffBarCtrl::updateBuffBcgContentSize(int count) {
    if (!scale9BuffBcg)
        return;
    const float iconWidth = buffIcons[0]->getContentSize().width * buffIcons[0]->getScale();
    const float width = static_cast<float>(std::min(count, iconCount)) * iconWidth + backgroundMargin;
    scale9BuffBcg->setContentSize({width, scale9BuffBcg->getContentSize().height});
}

} // namespace qelvo
