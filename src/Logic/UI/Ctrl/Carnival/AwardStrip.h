#pragma once

#include "Logic/Award/AwardInfo.h"

#include <vector>

namespace qelvo::engine {
class Node;
class ScrollView;
} // namespace qelvo::engine

namespace qelvo {

/// A row of awards, each a picture with a text below it, as part of a window or cell:
///
///     void UICellPrizes::onLoaded() { strip.init(*nodeScrollview, *parentLayer); }
///     void UICellPrizes::setContent(…) { strip.setContent(awards); strip.center(); }
class AwardStrip {
public:
    /// The row gets the marker's size, with its middle at the marker's position, and becomes a child of
    /// `parent`.
    void init(const engine::Node& marker, engine::Node& parent);

    /// The row then starts at the left, and takes no touches.
    void setContent(const std::vector<AwardUIInfo>& awards);
    /// Also when it is wider than its room.
    void center();
    /// There is room to spare.
    bool fits() const;
    void setScrolling(bool on);

private:
    engine::ScrollView* view = nullptr;
};

} // namespace qelvo
