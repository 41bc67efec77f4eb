/*
 * Shows one player on the map through a child icon and keeps the list of those merged into it. The
 * first id in `playerIds` is the player's own, and the id at i + 1 belongs to the sub-player at i,
 * so both lists have to change together. A new rank, title or number of players reaches the icon
 * through refreshSubPlayerCount.
 */
#include "Logic/World/NearbyPlayerGroup.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/World/NearbyPlayerIcon.h"

namespace qelvo {

namespace {
constexpr int tapSound = 2036;
}

bool NearbyPlayerGroup::init() {
    if (!MapObj::init())
        return false;

    setContentSize({});
    icon = NearbyPlayerIcon::autoCreate();
    if (!icon)
        return false;

    // Puts the icon's lower left corner at this node's origin, so that its box matches the size
    // copied below.
    icon->setPosition(icon->getAnchorPointInPoints());
    addChild(icon);
    picture = icon->getAvatar();
    setContentSize(icon->getContentSize());
    setAnchorPoint(icon->getAnchorPoint());
    ignoreAnchorPointForPosition(false);

    // The ids are read at the moment of the tap, so merging needn't set this again.
    setOnClicked([this] {
        client().playSound(tapSound, false);
        client().nearbyPlayerManager.requestNearByPlayerDetail(playerIds);
    });
    return true;
}

void NearbyPlayerGroup::setGroupInfo(const CharacterAvatarInfo& info) {
    setLocation(info.location);
    playerIds.front() = info.playerId;
    powerRank = static_cast<int>(info.powerRank);
    gender = info.gender;
    titleId = info.titleId;

    setRelationship(info.relationship);
    // Reads the rank and title id stored above, so it has to follow them.
    refreshSubPlayerCount();
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(
        picture.get(), info.avatar, info.typeId, AvatarSize::badge);
}

void NearbyPlayerGroup::setRelationship(SuperiorSubordinateRelationship relationship) {
    if (icon)
        icon->setRelationship(relationship);
}

void NearbyPlayerGroup::addSubPlayer(std::shared_ptr<NearbyPlayerGroup> group) {
    // Takes only the group's own id, not those of its sub-players, and reads it before the move
    // below empties the pointer.
    playerIds.push_back(group->getPlayerId());
    subPlayers.push_back(std::move(group));
    refreshSubPlayerCount();
}

void NearbyPlayerGroup::clearSubPlayerVec() {
    subPlayers.clear();
    // The player's own id stays, since getPlayerId takes it from the front.
    playerIds.resize(1);
    refreshSubPlayerCount();
}

void NearbyPlayerGroup::refreshSubPlayerCount() {
    RankTitle titleOfRank = 0;
    const int place = client().rankManager.convertTotalRankToTitleRank(titleOfRank, powerRank);
    if (icon)
        icon->setRankTitleCount(titleId, place, static_cast<int>(playerIds.size()));
}

void NearbyPlayerGroup::setMerged(bool isMerged) {
    merged = isMerged;
    setVisible(!merged);
}

} // namespace qelvo
