#pragma once

#include "Engine/Nodes/Layer.h"

namespace qelvo {

struct FosterTree;
struct FosterTreeNode;

/// What a pet can be fostered into, as portraits with arrows: the first type stands on the right, and each
/// step leads to the left. A tap on a portrait opens that pet's details.
///
/// Its position is the middle of its lower edge.
class UIPetFosterTree : public engine::Layer {
public:
    /// Null for no tree, for one without a root, and when portraits can't be made.
    static UIPetFosterTree* create(const FosterTree* tree);
    /// The size that such a control would have.
    static engine::Size measure(const FosterTree& tree);

    bool initWithFosterTree(const FosterTree* tree);

private:
    void buildFosterTree(const FosterTreeNode* node, engine::Point place);
    void addArrow(engine::Point from, engine::Point to);
};

} // namespace qelvo
