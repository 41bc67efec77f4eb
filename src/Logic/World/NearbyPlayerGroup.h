#pragma once

#include "Logic/Map/MapObj.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"

#include <memory>
#include <vector>

namespace qelvo {

class NearbyPlayerIcon;

/// Another player on the street map, who may stand for further ones that were merged in. A tap asks for the
/// cards of all of them.
class NearbyPlayerGroup : public MapObj {
public:
    bool init() override;

    virtual void setGroupInfo(const CharacterAvatarInfo& info);
    void setRelationship(SuperiorSubordinateRelationship relationship);
    long long getPlayerId() const { return playerIds.front(); }
    int getPowerRank() const { return powerRank; }
    int getGender() const { return gender; }

    void addSubPlayer(std::shared_ptr<NearbyPlayerGroup> group);
    void clearSubPlayerVec();
    void refreshSubPlayerCount();
    const std::vector<std::shared_ptr<NearbyPlayerGroup>>& getSubPlayerVec() const { return subPlayers; }
    /// Its own first.
    const std::vector<long long>& getAllPlayerIdsInGroup() const { return playerIds; }

    /// A group that was merged into another is hidden.
    void setMerged(bool isMerged);
    bool isMerged() const { return merged; }

private:
    NearbyPlayerIcon* icon = nullptr; // a child; null without its layout
    int powerRank = 0;
    int gender = 0;
    int titleId = 0;

    std::vector<std::shared_ptr<NearbyPlayerGroup>> subPlayers;
    std::vector<long long> playerIds{0};
    bool merged = false;
};

} // namespace qelvo
