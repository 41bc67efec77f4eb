#pragma once

#include "Engine/Base/Geometry.h"

#include <span>

namespace qelvo::engine {
class Node;
class Touch;
} // namespace qelvo::engine

/// Questions about a node and what it hangs under.
namespace qelvo {

/// The node's box on the screen, all scales counted and rotations left out.
engine::Rect world_rect(const engine::Node* node);

/// The node's child with the first tag, that one's child with the second, and so on. Null when one is
/// missing.
engine::Node* recursiveChildByTags(engine::Node* node, std::span<const int> tags);

/// Tells a tap from a drag. One for each touch that a node follows.
class TapTest {
public:
    void begin() { way = 0; }
    void move(const engine::Touch& touch);
    bool isTap() const { return way <= most; }

private:
    static constexpr int most = 9; // whole points, all moves together
    int way = 0;
};

} // namespace qelvo
