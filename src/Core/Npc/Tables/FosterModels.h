#pragma once

#include "Core/Npc/FosterTree.h"

#include <unordered_map>

namespace qelvo {

class TabFile;

/// What fostering takes, and which types it leads to.
class FosterModels {
public:
    /// False when there are no models or no choices of sacrifices.
    bool init(const TabFile& modelTable, const TabFile& feedTypeTable, const TabFile& pairTable);

    /// The ids of a model's choices; null for an unknown model.
    const std::vector<int>* getFosterModelIDByIdx(int modelId) const;
    /// Null for an unknown id.
    const NpcFosterFeedType* findFeedType(int id) const;

    // False, with `out` unchanged, when an id is unknown.
    /// A model's choices.
    bool getFosterNpcFosterFeedTypeVec(int modelId, std::vector<NpcFosterFeedType>& out) const;
    /// The sacrifices that a choice takes.
    bool getFosterFeedByIdx(int feedTypeId, std::vector<NpcFosterFeed>& out) const;

    std::vector<FosterTree> fullTrees;
    std::vector<FosterTree> branches;           // a tree for each child of a full tree's root
    std::vector<std::vector<FosterTree>> lines; // the same by type of the root

private:
    void readModels(const TabFile& table);
    void readFeedTypes(const TabFile& table);
    void growTrees(const TabFile& pairTable);

    std::unordered_map<int, FosterModel> models;
    std::unordered_map<int, NpcFosterFeedType> feedTypes;
};

} // namespace qelvo
