#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Engine/Rendering/Quad.h"
#include "Engine/Textures/Texture.h"

#include <vector>

namespace qelvo::engine {

/// A ribbon behind whatever moves it by `setPosition`. Its end fades and is forgotten.
class MotionStreak : public ColorNode {
public:
    /// `fade`: seconds until a place is forgotten; `step`: the shortest way that adds to the ribbon.
    bool init(float fade, float step, float width, Color3 color, Texture* texture);
    using ColorNode::init;

    /// Forgets the way so far.
    void reset();
    /// While off, moving it leaves no trail.
    void setFollowing(bool following);
    bool isFollowing() const { return following_; }

    void setPosition(Point position) override;
    using ColorNode::setPosition;
    void update(float dt) override;
    void draw() override;

private:
    struct Knot {
        Point place; // in the parent's space
        float age;
    };

    std::vector<Knot> knots_; // oldest first
    std::vector<Quad> quads_;
    Ref<Texture> texture_;
    float fade_ = 1, step_ = 1, width_ = 1;
    bool following_ = true;
};

} // namespace qelvo::engine
