// How fast a fight plays. The player's choice counts while teams walk and fight; the moments between have the
// usual speed.
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/Playback/FightControllerImpl.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Shortcuts.h"
#include "Logic/Vip/VipTables.h"

#include <cfloat>

namespace qelvo {

namespace {

constexpr float fastestFreeSpeed = 10;

} // namespace

void FightControllerImpl::setFightSpeed(float speed) {
    if (FightScene* scene = getScene())
        scene->setFightSpeed(speed);
}

// Without a scene the speed counts as 1, and setting one has no effect.
float FightControllerImpl::getFightSpeed() const {
    return getScene() ? getScene()->getFightSpeed() : 1;
}

bool FightControllerImpl::isFreeSpeed() const {
    return client().getFightManager()->getFightBaseInfo().freeSpeed;
}

std::string FightControllerImpl::getSpeedShowLevel() const {
    return (isFreeSpeed() ? freeSpeed : vipSpeed).text;
}

// A free fight goes up by 1 and wraps: 9 becomes 10, and 10 would become 11, so it falls back to
// usualSpeed. Otherwise the step goes through the VIP table, and without the privilege the choice
// is reset.
void FightControllerImpl::acceFightSpeed() {
    if (isFreeSpeed()) {
        const float faster = getFightSpeed() + 1;
        freeSpeed.speed = faster > fastestFreeSpeed ? usualSpeed : faster;
        freeSpeed.text = "x" + std::to_string(std::lround(freeSpeed.speed));
        applySpeed(freeSpeed);
        return;
    }

    VipManager& vip = *client().getVipManager();
    if (!vip.hasVipPrivilege()) {
        vipSpeed = {};
        toast("VIP_ENABLE");
        applySpeed(vipSpeed);
        return;
    }

    const std::vector<VipFightSpeed>& speeds = vip.getVipFightSpeed();
    for (size_t i = 0; i < speeds.size(); ++i) {
        // The speed is read back from the scene and looked up in the table. With three entries, a
        // match at index 2 leads to (2 + 1) % 3 = 0, the first again. Without a match the speed
        // stays as it is.
        if (std::abs(speeds[i].speed_scale - getFightSpeed()) < FLT_EPSILON) {
            const VipFightSpeed& next = speeds[(i + 1) % speeds.size()];
            vipSpeed = {next.show_level, next.speed_scale};
            applySpeed(vipSpeed);
            return;
        }
    }
}

/// The first fight begins as fast as the player's privileges allow.
void FightControllerImpl::applyDefaultSpeed() {
    // Takes the last entry of the table. A free fight, a missing privilege or an empty table
    // leaves the stored choice alone.
    VipManager& vip = *client().getVipManager();
    if (!isFreeSpeed() && vip.hasVipPrivilege()) {
        if (const std::vector<VipFightSpeed>& speeds = vip.getVipFightSpeed(); !speeds.empty())
            vipSpeed = {speeds.back().show_level, speeds.back().speed_scale};
    }
    restoreSpeed();
}

void FightControllerImpl::restoreSpeed() {
    // The privilege may have ended since the speed was chosen, so it is asked again before the
    // stored speed is applied.
    if (!isFreeSpeed() && !client().getVipManager()->hasVipPrivilege())
        vipSpeed.speed = usualSpeed;
    applySpeed(isFreeSpeed() ? freeSpeed : vipSpeed);
}

void FightControllerImpl::applySpeed(const FightSpeed& chosen) {
    setFightSpeed(chosen.speed);
    speedLabelEvent(chosen.text);
}

} // namespace qelvo
