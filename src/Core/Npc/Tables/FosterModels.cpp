/*
 * Loads the models of fostering and the choices of sacrifices, and builds trees of the types that
 * fostering leads to. Models hold ids of choices, which are resolved when a caller asks and not
 * while the tables are read, so an unknown id shows up in the lookup. The trees come from a
 * separate table of pairs and pass through three stages, each built from the one before: full
 * trees, branches with a single child under the root, and lines that gather the branches of one
 * root type.
 */
#include "Core/Npc/Tables/FosterModels.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

#include <algorithm>
#include <optional>

namespace qelvo {

namespace {

/// `3001,2;3002,1`. Nothing when a group isn't a pair.
std::optional<std::vector<std::pair<int, int>>> read_feed(const TabRow& row, unsigned column) {
    std::vector<std::pair<int, int>> feed;
    for (const auto& group : row.getArrays<int>(column)) {
        // One malformed group rejects the whole cell, not just itself, so a choice can't end up
        // asking for less than its row says.
        if (group.size() != 2)
            return {};
        feed.emplace_back(group[0], group[1]);
    }
    return feed;
}

// Marks the record instead of dropping it, since the row is still being filled here; the callbacks
// of read_rows check the mark once the row is complete.
template<class Record> void feed_column(Record& record, const TabRow& row, unsigned column) {
    if (auto feed = read_feed(row, column))
        record.feed = std::move(*feed);
    else
        record.isWhole = false;
}

// Carries the mark just while reading. The maps store the FosterModel part alone.
struct ModelRow : FosterModel {
    bool isWhole = true;
};
const auto model_fields = RowFields<ModelRow>()
                              .col("id", &ModelRow::id)
                              .col("feed_type", &ModelRow::feed_type)
                              .col("feed", feed_column<ModelRow>);

struct FeedTypeRow : NpcFosterFeedType {
    bool isWhole = true;
};
const auto feed_type_fields = RowFields<FeedTypeRow>()
                                  .col("id", &FeedTypeRow::id)
                                  .col("coin", &FeedTypeRow::coin)
                                  .col("diamond", &FeedTypeRow::diamond)
                                  .col("probability", &FeedTypeRow::probability)
                                  .col("feed", feed_column<FeedTypeRow>);

/// A type, and the one it is fostered from; -1 for the first of a line.
struct FosterPair {
    int npcTypeId = 0;
    int trainTypeId = 0;
};
const auto pair_fields = RowFields<FosterPair>()
                             .col("npcTypeId", &FosterPair::npcTypeId)
                             .col("trainTypeId", &FosterPair::trainTypeId);

/// Bounds a tree, since the table may lead round in a circle.
constexpr int mostParents = 10;

// Builds the node of typeId with all that can be fostered from it, depth first. The count in
// parents is shared by the whole tree and goes up once for each node that gets children, so it
// limits the tree as a whole and not each path. With the pairs 2 from 1 and 1 from 2, the nodes
// alternate 1, 2, 1, 2 until ten of them are parents, and the eleventh stays a leaf.
std::shared_ptr<const FosterTreeNode> grow(const std::vector<FosterPair>& pairs, int typeId, int& parents) {
    auto node = std::make_shared<FosterTreeNode>(FosterTreeNode{typeId, {}});
    if (parents >= mostParents)
        return node;
    // Goes from the last pair to the first, so children stand in the reverse order of the table.
    for (auto pair = pairs.rbegin(); pair != pairs.rend(); ++pair) {
        if (pair->trainTypeId != typeId)
            continue;
        // Must come before the recursive call, which reads the new count; otherwise a circle would
        // never reach the limit.
        if (node->children.empty())
            ++parents;
        node->children.push_back(grow(pairs, pair->npcTypeId, parents));
    }
    return node;
}

// Counts nodes on the longest path, so a node without children has depth 1.
int depth_of(const FosterTreeNode& node) {
    int deepest = 0;
    for (const auto& child : node.children)
        deepest = std::max(deepest, depth_of(*child));
    return deepest + 1;
}

} // namespace

// The result depends on the rows in the first two tables, not on how many records were kept, and
// an empty table of pairs doesn't count as a failure.
bool FosterModels::init(const TabFile& modelTable, const TabFile& feedTypeTable, const TabFile& pairTable) {
    readModels(modelTable);
    readFeedTypes(feedTypeTable);
    growTrees(pairTable);
    return modelTable.getRowSize() > 0 && feedTypeTable.getRowSize() > 0;
}

void FosterModels::readModels(const TabFile& table) {
    read_rows(table, model_fields, [this](ModelRow& row) {
        // Moves the base part out of the row; the id is an int, which a move leaves intact. A
        // repeated id keeps its first row.
        if (check(row.isWhole, {"FosterModel", 56, "init"}))
            models.emplace(row.id, std::move(static_cast<FosterModel&>(row)));
    });
}

void FosterModels::readFeedTypes(const TabFile& table) {
    read_rows(table, feed_type_fields, [this](FeedTypeRow& row) {
        if (check(row.isWhole, {"FosterModel", 108, "init"}))
            feedTypes.emplace(row.id, std::move(static_cast<NpcFosterFeedType&>(row)));
    });
}

void FosterModels::growTrees(const TabFile& pairTable) {
    std::vector<FosterPair> pairs;
    read_rows(pairTable, pair_fields, [&pairs](const FosterPair& pair) {
        // Pairs with 0 take no part in any tree, neither as a root nor as a child.
        if (pair.trainTypeId != 0)
            pairs.push_back(pair);
    });

    for (const FosterPair& pair : pairs) {
        // Just the first type of a line starts a tree, so a circle that no such type leads into is
        // never walked.
        if (pair.trainTypeId != -1)
            continue;
        int parents = 0;
        auto root = grow(pairs, pair.npcTypeId, parents);
        fullTrees.push_back({std::move(root), parents + 1});
    }

    for (const FosterTree& tree : fullTrees) {
        for (const auto& child : tree.root->children) {
            // The new root is a separate node, but the subtree below the child is shared with the
            // full tree, not copied. A root 1 with children 2 and 3 gives the branches 1-2 and
            // 1-3; a root without children gives none.
            auto root = std::make_shared<const FosterTreeNode>(FosterTreeNode{tree.root->typeId, {child}});
            const int depth = depth_of(*root);
            branches.push_back({std::move(root), depth});
        }
    }

    for (const FosterTree& tree : branches) {
        // Looking at the first tree is enough: a line is created with one tree in it, and later
        // trees join by the same root type.
        const auto line = std::ranges::find_if(
            lines, [&](const auto& other) { return other[0].root->typeId == tree.root->typeId; });
        if (line != lines.end())
            line->push_back(tree);
        else
            lines.push_back({tree});
    }
}

const std::vector<int>* FosterModels::getFosterModelIDByIdx(int modelId) const {
    const FosterModel* model = find_in(models, modelId);
    return model ? &model->feed_type : nullptr;
}

const NpcFosterFeedType* FosterModels::findFeedType(int id) const {
    return find_in(feedTypes, id);
}

bool FosterModels::getFosterNpcFosterFeedTypeVec(int modelId, std::vector<NpcFosterFeedType>& out) const {
    const std::vector<int>* ids = getFosterModelIDByIdx(modelId);
    if (!ids)
        return false;
    // Collected apart from the output, so that an unknown id halfway through leaves the caller's
    // vector as it was.
    std::vector<NpcFosterFeedType> choices;
    for (const int id : *ids) {
        const NpcFosterFeedType* choice = findFeedType(id);
        if (!check(choice, {"FosterModel", 160}))
            return false;
        choices.push_back(*choice);
    }
    out = std::move(choices);
    return true;
}

bool FosterModels::getFosterFeedByIdx(int feedTypeId, std::vector<NpcFosterFeed>& out) const {
    const NpcFosterFeedType* choice = findFeedType(feedTypeId);
    if (choice)
        out = choice->feed;
    return choice != nullptr;
}

} // namespace qelvo
