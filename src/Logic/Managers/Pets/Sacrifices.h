#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

namespace qelvo {

/// The first of the player's pets of a type and level that could be given up for `target`: not itself, nor
/// one of the team or the defenders. False, with `feed` unchanged, when there is none.
bool findFeed(std::shared_ptr<Npc>& feed, int typeId, int minLevel, const std::shared_ptr<Npc>& target);

/// What evolving or fostering a pet takes besides money, looked for among the player's pets and materials.
class Sacrifices {
public:
    static constexpr size_t mostNeeds = 2;

    struct Need {
        std::shared_ptr<Npc> sample; // to show
        int have = 0;
        int count = 0;
    };

    static Sacrifices forEvolving(const std::shared_ptr<Npc>& target);
    /// `optionId` names one of the pet's NpcFosterFeedTypes.
    static Sacrifices forFostering(const std::shared_ptr<Npc>& target, int optionId);

    const std::vector<Need>& getNeeds() const { return needs; }
    PetList getSamples() const;
    /// There is at least one of each kind.
    bool feedsFound() const;
    bool feedsSufficient() const;
    /// The pets that a request names, the least grown of each kind; none unless everything is there.
    /// Materials are never among them.
    PetList getFeeds() const { return feedsFound() && feedsSufficient() ? feeds : PetList(); }

private:
    void addMaterial(int typeId, int count);
    void addPets(int typeId, int count, int minLevel, const std::shared_ptr<Npc>& target);

    std::vector<Need> needs;
    PetList feeds;
    bool allFound = true;
};

} // namespace qelvo
