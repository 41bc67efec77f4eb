#pragma once

#include "Engine/Nodes/Node.h"

#include <array>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// Arrows at the edges of its parent, which say that a task waits beyond them.
class TaskDirectionHint : public engine::Node {
public:
    enum HintDirection { left, right, top, bottom };

    bool init() override;

    /// When an arrow appears, all begin to bob anew, and so in step.
    void updateHints(bool showLeft, bool showRight, bool showTop, bool showBottom);
    bool isShown(HintDirection direction) const;

private:
    using Wanted = std::array<bool, 4>;

    void initHints();
    bool needForceUpdateHint(const Wanted& wanted) const;
    void updateHint(
        HintDirection direction, bool show, engine::Point position, engine::Point bob, bool force);

    std::array<engine::Sprite*, 4> arrows = {}; // children
};

} // namespace qelvo
