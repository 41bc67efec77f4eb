/*
 * Does the work behind the player's data where storing a value is not enough: telling listeners,
 * finding the team's pets, adding up the fight point, and merging reputations and titles. The team
 * is kept as ids and looked up in `pets` on each use, so it follows whatever pets are there at the
 * time.
 */
#include "Logic/Player/Player.h"

#include "Core/Npc/Npc.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Values.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

// The current device has to exist before the player is constructed.
Player::Player() {
    subscriptions.listen(Device::getCurrentDevice()->onEnterBackground, [this] { firstLogin = false; });
}

void Player::renamePlayer(const std::string& name) {
    if (name == playerName)
        return;
    playerName = name;
    onNameChanged();
}

std::vector<std::shared_ptr<Npc>> Player::getFollowingPets() const {
    std::vector<std::shared_ptr<Npc>> team(followingPetIds.size());
    // A failed find leaves its slot null, so place i in the result belongs to id i.
    for (size_t i = 0; i < team.size(); ++i)
        pets.find(team[i], followingPetIds[i]);
    return team;
}

int Player::getFightPoint() const {
    int count = 0, sum = 0;
    for (const auto& pet : getFollowingPets()) {
        if (pet) {
            ++count;
            sum += pet->getFightPoint();
        }
    }
    // Missing pets count for nothing: three ids with pets worth 100 and 150 and one null pass 2
    // and 250 to the title's share.
    const auto& designationManager = client().designationManager;
    return character.getFightPoint() + sum + designationManager.getEquipedDesigFightPoint(count, sum);
}

void Player::setTotalChargeDiamonds(int diamonds) {
    totalChargeDiamonds = diamonds;
    onChargeChanged();
}

void Player::setChargeTimes(int times) {
    chargeTimes = times;
    onChargeChanged();
}

void Player::setSweepTimes(int left, int bought) {
    leftSweepTimes = left;
    boughtSweepTimes = bought;
    // Both numbers are set before anybody is told, so listeners see them together.
    onSweepTimesChanged();
    client().missionManager.sweepTimesEvent();
}

void Player::setReputationInfos(std::vector<ReputationInfo>& infos) {
    // With types 1 and 2 present, infos of 2 and 3 update 2 and take it out; 3 stays in `infos`
    // and is added if the game knows it.
    std::erase_if(infos, [this](ReputationInfo& info) {
        if (ReputationInfo* present = find_by(reputationInfos, info.typeId, &ReputationInfo::typeId)) {
            *present = info;
            return true;
        }
        if (client().reputationManager.getMapInfo(info.typeId))
            reputationInfos.push_back(info);
        return false;
    });
    onReputationChanged();
}

const PlayerDesignation& Player::getPlayerDesignation(int id) const {
    return record_of(designations, id);
}

void Player::setDesignationInfo(const PlayerDesignation& designation) {
    // A title seen for the first time gets a blank record here, which the merge then fills.
    designations[designation.getDesigData().id].merge(designation);
}

} // namespace qelvo
