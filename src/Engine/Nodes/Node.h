#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

#include <functional>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

namespace qelvo::engine {

class NodeAction;
class ColorNode;
class Touch;

/// A transform with a number that no other has had, so that comparing two numbers tells of a change.
/// Number 0 is the identity.
struct Space {
    Affine transform;
    uint64_t version = 0;

    Space() = default;
    explicit Space(const Affine& transform) : transform(transform), version(++versions) {}

private:
    static inline uint64_t versions = 0;
};

/// Where an orbiting camera stands; the default looks straight at the node.
struct CameraEye {
    float x = 0, y = 0, z = 1;
};

/// An element of a scene: a place, children that move with it, actions and timers.
///
/// A node is on stage while it hangs under the running scene. Off stage its actions, updates and timers are
/// kept but wait. Entering the stage resumes them, leaving pauses them.
class Node : public Counted {
public:
    static constexpr int noTag = -1;
    static constexpr unsigned forEver = ~0u;

    Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    ~Node() override;

    virtual bool init() { return true; }

    // Tree. A parent retains its children.

    /// Without z-order or tag the child's own values count, set before. A child that still has another parent
    /// moves over, and keeps its actions and timers.
    /// Null is ignored: a picture that is missing leaves a gap, not a crash. So is a node that this one hangs
    /// under.
    void addChild(Node* child);
    void addChild(Node* child, int zOrder);
    virtual void addChild(Node* child, int zOrder, int tag);

    /// With `cleanup`, the actions, updates and timers of the whole subtree are dropped.
    void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);

    Node* getParent() const { return parent_; }
    virtual void setParent(Node* parent) { parent_ = parent; }
    /// Anywhere below, or the same.
    bool hangsUnder(const Node* other) const;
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
    /// Turns the node about its upright axis, as the camera would see it.
    void setCameraEye(CameraEye eye);
    CameraEye getCameraEye() const;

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

    // Touches, at a point of the window.

    /// The point lies in the node's box.
    bool covers(Point world) const;
    /// Nothing keeps a finger at this point from the node: it and all above it are visible, and no scroll
    /// view among them cuts the point off.
    bool isWithinReach(Point world) const;
    /// As by such a scroll view, whether the node is visible or not.
    bool isCutOff(Point world) const;
    bool hasVisibleParents() const;

    // Actions and timers.

    /// Starts at once; first stepped in the next pass over the actions.
    NodeAction* runAction(NodeAction* action);
    void stopAction(NodeAction* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    NodeAction* getActionByTag(int tag) const;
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
    NodeAction* after(float seconds, std::function<void()> fn);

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
    /// Without its children and whether it is visible or not, where `visit` would draw it.
    void drawAlone();

protected:
    /// Whether it keeps touches at this point of the window from what hangs in it.
    virtual bool cutsOff(Point) const { return false; }

    /// Where `draw` puts its points, in the space of the present drawing target.
    const Space& drawSpace() const { return drawSpace_; }
    /// After `drawSpace()` was worked out anew.
    virtual void onTransformChanged() {}
    void setTransformDirty() { transformDirty_ = spaceDirty_ = true; }
    void setChildrenUnsorted() { unsorted_ = true; }
    bool areChildrenUnsorted() const { return unsorted_; }

    /// Brings `drawSpace()` up to date and makes it the space of what is drawn until `leaveSpace`.
    void enterSpace();
    void leaveSpace();
    /// Visits the children with z-order below 0, draws the node, visits the others.
    void visitChildren();
    /// As `visit`, but shows only what lies in the node's own box.
    void visitClipped();
    /// Only what lies in these boxes, which are in the node's own space and don't overlap.
    void visitClipped(std::span<const Rect> boxes);

private:
    friend class ActionManager;
    friend class Scheduler;
    friend class TouchDispatcher;
    friend class ColorNode;
    friend ColorNode* color_node(Node* node);

    struct Extra;
    Extra& extra();
    bool drawnBefore(const Node& sibling) const;

    // What every frame reads stands first.
    bool visible_ = true;
    bool running_ = false;
    bool paused_ = true;
    bool unsorted_ = false;
    bool spaceDirty_ = true;
    mutable bool transformDirty_ = true;
    bool ignoreAnchor_ = false;
    bool hasColor_ = false;     // a ColorNode
    bool scheduled_ = false;    // known to the scheduler
    bool takesTouches_ = false; // known to the touch dispatcher

    std::vector<Node*> children_;
    uint64_t outerVersion_ = 0;
    const Space* outerSpace_ = nullptr;
    Space drawSpace_;
    mutable Affine transform_;

    Point position_;
    float scaleX_ = 1, scaleY_ = 1;
    float rotationX_ = 0, rotationY_ = 0;
    float skewX_ = 0, skewY_ = 0;
    Point anchor_;
    Size size_;
    std::unique_ptr<Extra> extra_; // what few nodes have: additional transform, camera

    Node* parent_ = nullptr;
    void* actions_ = nullptr; // kept by the action manager, which finds a node's actions without searching
    int zOrder_ = 0;
    int tag_ = noTag;
    unsigned arrival_ = 0; // smaller ones were added earlier
};

} // namespace qelvo::engine
