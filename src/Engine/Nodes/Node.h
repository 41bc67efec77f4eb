#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace qelvo::engine {

class Action;
class Touch;

/// A transform with a number that changes whenever the transform does.
struct Space {
    Affine transform;
    unsigned version = 0;
};

/// An element of a scene: a place, children that move with it, actions and timers.
///
/// A node is on stage while it hangs under the running scene. Off stage its actions, updates and timers are
/// kept but wait. Entering the stage resumes them, leaving pauses them.
class Node : public Counted {
public:
    static constexpr int noTag = -1;
    static constexpr unsigned forEver = ~0u;

    Node() = default;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    ~Node() override;

    virtual bool init() { return true; }

    // Tree. A parent retains its children.

    /// Without z-order or tag the child's own values count, set before. A child that still has another parent
    /// moves over, and keeps its actions and timers.
    void addChild(Node* child) { addChild(child, child->zOrder_, child->tag_); }
    void addChild(Node* child, int zOrder) { addChild(child, zOrder, child->tag_); }
    virtual void addChild(Node* child, int zOrder, int tag);

    /// With `cleanup`, the actions, updates and timers of the whole subtree are dropped.
    void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);

    Node* getParent() const { return parent_; }
    virtual void setParent(Node* parent) { parent_ = parent; }
    /// In drawing order as far as `sortAllChildren` has run since the last change.
    const std::vector<Node*>& getChildren() const { return children_; }
    /// The first one with this tag, or null.
    Node* getChildByTag(int tag) const;

    /// Drawing order: smaller first, ties in order of adding, negative ones before the parent itself.
    int getZOrder() const { return zOrder_; }
    void setZOrder(int zOrder);
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    /// Runs before drawing when something changed; may be called by hand.
    virtual void sortAllChildren();

    // Place. Angles are in degrees, clockwise.

    Point getPosition() const { return position_; }
    virtual void setPosition(Point position);
    void setPosition(float x, float y) { setPosition(Point{x, y}); }
    void setPositionX(float x) { setPosition(Point{x, position_.y}); }
    void setPositionY(float y) { setPosition(Point{position_.x, y}); }

    float getScale() const { return scaleX_; }
    float getScaleX() const { return scaleX_; }
    float getScaleY() const { return scaleY_; }
    virtual void setScale(float scale);
    virtual void setScaleX(float scale);
    virtual void setScaleY(float scale);

    float getRotation() const { return rotationX_; }
    float getRotationX() const { return rotationX_; }
    float getRotationY() const { return rotationY_; }
    virtual void setRotation(float degrees);
    virtual void setRotationX(float degrees);
    virtual void setRotationY(float degrees);

    float getSkewX() const { return skewX_; }
    float getSkewY() const { return skewY_; }
    void setSkewX(float degrees);
    void setSkewY(float degrees);

    /// As a share of the content size; rotation and scale pivot on it, also outside 0 to 1.
    Point getAnchorPoint() const { return anchor_; }
    virtual void setAnchorPoint(Point anchor);
    Point getAnchorPointInPoints() const { return {anchor_.x * size_.width, anchor_.y * size_.height}; }
    /// When ignored, the position places the lower left corner instead of the anchor. The pivot stays.
    bool isIgnoreAnchorPointForPosition() const { return ignoreAnchor_; }
    void ignoreAnchorPointForPosition(bool ignore);

    Size getContentSize() const { return size_; }
    virtual void setContentSize(Size size);

    bool isVisible() const { return visible_; }
    virtual void setVisible(bool visible) { visible_ = visible; }

    /// Applied after the node's own transform, in the parent's space.
    void setAdditionalTransform(const Affine& transform);
    /// The eye of an orbiting camera; (0, 0, 1) looks straight at the node.
    void setCameraEye(float x, float y, float z);

    /// A number that the node's user keeps with it.
    intptr_t getUserValue() const { return userValue_; }
    void setUserValue(intptr_t value) { userValue_ = value; }

    const Affine& nodeToParentTransform() const;
    Affine nodeToWorldTransform() const;
    /// The box in the parent's space.
    Rect boundingBox() const;
    Point convertToNodeSpace(Point world) const;
    Point convertToWorldSpace(Point local) const;
    /// Relative to the anchor.
    Point convertToNodeSpaceAR(Point world) const;
    Point convertToWorldSpaceAR(Point local) const;
    Point convertTouchToNodeSpace(const Touch& touch) const;

    // Actions and timers.

    /// Starts at once; first stepped in the next pass over the actions.
    Action* runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    Action* getActionByTag(int tag) const;
    unsigned numberOfRunningActions() const;

    /// Calls `update(dt)` every frame.
    void scheduleUpdate();
    void unscheduleUpdate();
    /// Calls `fn` every `interval` seconds, `repeat` + 1 times. The same key replaces the pending timer.
    void schedule(std::string_view key, float interval, std::function<void(float dt)> fn,
        unsigned repeat = forEver, float delay = 0);
    void unschedule(std::string_view key);
    void unscheduleAll();
    /// Calls `fn` once, as an action of this node. With 0 seconds in the next pass, never in this call.
    Action* after(float seconds, std::function<void()> fn);

    /// By hand, whatever the stage says: `resume` makes a node off stage run.
    void pause();
    void resume();

    // Hooks. Overriding classes call the base first.

    virtual void onEnter();
    virtual void onExit();
    bool isRunning() const { return running_; }
    /// Drops the actions, updates and timers of the subtree.
    virtual void cleanup();

    /// Draws the subtree.
    virtual void visit();
    /// Draws this node alone, at `drawSpace()`.
    virtual void draw() {}

protected:
    /// Where `draw` puts its points, in the space of the present drawing target.
    const Space& drawSpace() const { return drawSpace_; }
    /// After `drawSpace()` was worked out anew.
    virtual void onTransformChanged() {}
    void setTransformDirty() { transformDirty_ = spaceDirty_ = true; }
    void setChildrenUnsorted() { unsorted_ = true; }

    /// Brings `drawSpace()` up to date and makes it the space of what is drawn until `leaveSpace`.
    void enterSpace();
    void leaveSpace();
    /// Visits the children with z-order below 0, draws the node, visits the others.
    void visitChildren();

private:
    friend class ActionManager;
    friend class Scheduler;

    void detach(size_t index, bool cleanup);

    std::vector<Node*> children_;
    Node* parent_ = nullptr;
    int zOrder_ = 0;
    int tag_ = noTag;
    unsigned arrival_ = 0;

    Point position_;
    float scaleX_ = 1, scaleY_ = 1;
    float rotationX_ = 0, rotationY_ = 0;
    float skewX_ = 0, skewY_ = 0;
    Point anchor_;
    Size size_;
    mutable Affine transform_;
    Space drawSpace_;
    const Space* outerSpace_ = nullptr;
    unsigned outerVersion_ = 0;

    bool visible_ = true;
    bool ignoreAnchor_ = false;
    bool running_ = false;
    bool unsorted_ = false;
    mutable bool transformDirty_ = true;
    bool spaceDirty_ = true;

    // What few nodes have: additional transform, camera.
    struct Extra;
    std::unique_ptr<Extra> extra_;
    intptr_t userValue_ = 0;

    // Kept by ActionManager and Scheduler, so that they find a node's entries without searching.
    void* actions_ = nullptr;
    void* timers_ = nullptr;
};

} // namespace qelvo::engine
