#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/FinalClass.h"

#include <memory>
#include <vector>

namespace qelvo {

class NearbyPlayerGroup;
class UILegion;

/// Keeps the players' icons on the street map apart: merges those that cover each other, splits groups that
/// have room, and pushes icons off the markers of legions.
class NearbyPlayerMergeManager : private virtual FinalClass<NearbyPlayerMergeManager, true> {
public:
    void addPlayer(std::shared_ptr<NearbyPlayerGroup> group) { players.push_back({std::move(group)}); }
    void removePlayer(const NearbyPlayerGroup& group);
    /// Decides who stays in front: the better rank, then the larger gender.
    void addPlayerCompleted();
    void clearAllPlayers() { players.clear(); }

    /// Not owned.
    void addOtherObjects(UILegion* legion) { legions.push_back(legion); }
    void sortLegions();
    void clearAllLegions() { legions.clear(); }

    /// Pushes last only until the map next places its objects.
    void mergePlayer();
    void updatePlayerOverlapPos();

private:
    struct PlayerBox {
        std::shared_ptr<NearbyPlayerGroup> group;
        engine::Point offset = {}; // on the screen, from the group's place on the map
    };

    void pushOffLegions();
    void regroup();

    std::vector<PlayerBox> players;
    std::vector<UILegion*> legions;
};

} // namespace qelvo
