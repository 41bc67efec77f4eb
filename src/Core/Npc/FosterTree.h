#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace qelvo {

/// A pet type that is sacrificed, and how many of it.
using NpcFosterFeed = std::pair<int, int>;

/// How the pets of some types are fostered.
struct FosterModel {
    int id = -1;
    std::vector<NpcFosterFeed> feed;
    std::vector<int> feed_type; // the choices, by id
};

/// A choice of sacrifices for fostering: what it costs and what it adds to the chance, in percent.
struct NpcFosterFeedType {
    int id = 0;
    int coin = 0;
    int diamond = 0;
    int probability = 0;
    std::vector<NpcFosterFeed> feed;
};

struct FosterTreeNode {
    int typeId = 0;
    std::vector<std::shared_ptr<const FosterTreeNode>> children; // what it can be fostered into
};

struct FosterTree {
    std::shared_ptr<const FosterTreeNode> root;
    int depth = 0;
};

} // namespace qelvo
