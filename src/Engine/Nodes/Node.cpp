/*
 * Keeps a tree of retained children and draws it, with each node's transform cached until a setter
 * marks it dirty. Entering and leaving the stage run down the tree and resume or pause the actions
 * and timers, which live in the managers of the director. Hooks may change the tree while it is
 * walked, so the walks use a kept copy of the children or an index checked anew. In drawing, visit
 * enters the node's space, draws the sorted children around the node itself and restores the outer
 * space; a number on each space tells the nodes below when to rebuild theirs.
 */
#include "Engine/Nodes/Node.h"

#include "Engine/Actions/ActionManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Base/Log.h"
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Rendering/Renderer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qelvo::engine {

namespace {

constexpr float radians(float degrees) {
    return degrees * std::numbers::pi_v<float> / 180;
}

/// The children of this moment, kept alive: hooks may add and remove some while they are called one by one.
/// All such copies share one stack, so that entering and leaving the stage allocates nothing once it has
/// grown.
class ChildrenNow {
public:
    explicit ChildrenNow(const std::vector<Node*>& children)
        : start_(stack().size()), count_(children.size()) {
        stack().insert(stack().end(), children.begin(), children.end());
    }
    ChildrenNow(const ChildrenNow&) = delete;
    ChildrenNow& operator=(const ChildrenNow&) = delete;
    ~ChildrenNow() {
        // One at a time: what dies here may make copies of its own.
        for (; count_ > 0; --count_) {
            // Moved out and popped first, so the node dies at the end of this round, when the
            // stack is whole again and may grow.
            const Ref<Node> last = std::move(stack().back());
            stack().pop_back();
        }
    }

    size_t size() const { return count_; }
    Node* operator[](size_t index) const { return stack()[start_ + index].get(); }

private:
    static std::vector<Ref<Node>>& stack() {
        static auto* nodes = new std::vector<Ref<Node>>; // nodes die until the very end of the process
        return *nodes;
    }

    size_t start_, count_;
};

ActionManager& action_manager() {
    return Director::instance().actions();
}
Scheduler& scheduler() {
    return Director::instance().scheduler();
}

} // namespace

struct Node::Extra {
    Affine additional;
    CameraEye eye;
};

Node::Node() = default;

Node::~Node() {
    hasColor_ = false; // that part of it is gone, and a child that is left may still ask
    if (takesTouches_)
        Director::instance().touches().forget(this);
    if (actions_)
        action_manager().removeAll(this);
    if (scheduled_)
        scheduler().unscheduleAll(this);
    // One at a time: a dying child may still remove others.
    while (!children_.empty()) {
        Node* child = children_.back();
        children_.pop_back();
        child->setParent(nullptr);
        child->release();
    }
}

// Tree

void Node::addChild(Node* child) {
    if (child)
        addChild(child, child->zOrder_, child->tag_);
}

void Node::addChild(Node* child, int zOrder) {
    if (child)
        addChild(child, zOrder, child->tag_);
}

void Node::addChild(Node* child, int zOrder, int tag) {
    if (!child)
        return;

    // Leaving the old parent may drop the last reference to the child, and hooks may do the same
    // to this node.
    const KeepAlive parentAlive(this), childAlive(child);
    if (child->parent_)
        child->removeFromParent(false);
    if (child->parent_) // its hooks have put it elsewhere
        return;
    // A loop of parents would keep walks such as nodeToWorldTransform going for ever.
    if (hangsUnder(child))
        return log("A node can't be added below itself");

    static unsigned arrivals = 0;
    // A new number on each adding settles ties in z-order, and tells removeChild when a child has
    // gone and come back during its hooks.
    child->arrival_ = ++arrivals;
    child->zOrder_ = zOrder;
    child->tag_ = tag;
    // Comparing with the last child is enough while the list is sorted: after z-orders 0 and 5,
    // another 5 keeps the order because it arrived later, while a 3 calls for a sort.
    if (!children_.empty() && zOrder < children_.back()->zOrder_)
        unsorted_ = true;
    children_.push_back(child);
    child->retain();
    child->setParent(this);
    // Comes last, so that the child's hooks find it in its place in the tree; off stage it waits
    // for this node's own onEnter.
    if (running_)
        child->onEnter();
}

void Node::removeChild(Node* child, bool cleanup) {
    if (!child || child->parent_ != this)
        return;

    const KeepAlive parentAlive(this), childAlive(child);
    const unsigned arrival = child->arrival_;
    if (child->running_)
        child->onExit();
    // Its own hooks may have removed it already, and even brought it back.
    if (child->parent_ != this || child->arrival_ != arrival)
        return;

    const auto found = std::find(children_.rbegin(), children_.rend(), child); // most often the last one
    children_.erase(std::next(found).base());
    child->setParent(nullptr);
    child->release();
    if (child->running_) // this node came back on stage meanwhile, and took it along
        child->onExit();
    if (cleanup)
        child->cleanup();
}

void Node::removeChildByTag(int tag, bool cleanup) {
    removeChild(getChildByTag(tag), cleanup);
}

void Node::removeAllChildren(bool cleanup) {
    // Goes back to front, so that removeChild normally finds each one at the end of the list and
    // nothing has to move up. Children that hooks add meanwhile stay, and those moved elsewhere
    // fail the parent check there.
    const ChildrenNow children(children_);
    for (size_t i = children.size(); i > 0; --i)
        removeChild(children[i - 1], cleanup);
}

void Node::removeFromParent(bool cleanup) {
    if (parent_)
        parent_->removeChild(this, cleanup);
}

bool Node::hangsUnder(const Node* other) const {
    if (other->children_.empty())
        return other == this;
    const Node* node = this;
    while (node && node != other)
        node = node->parent_;
    return node != nullptr;
}

Node* Node::getChildByTag(int tag) const {
    const auto found =
        std::find_if(children_.begin(), children_.end(), [tag](Node* c) { return c->tag_ == tag; });
    return found == children_.end() ? nullptr : *found;
}

void Node::setZOrder(int zOrder) {
    if (zOrder == zOrder_)
        return;
    zOrder_ = zOrder;
    if (parent_)
        parent_->unsorted_ = true;
}

bool Node::drawnBefore(const Node& sibling) const {
    // std::sort doesn't keep the order of equals, so arrivals decide ties: z-orders 1, 0, 0 with
    // arrivals 4, 7, 5 are drawn as arrivals 5, 7, 4.
    return zOrder_ != sibling.zOrder_ ? zOrder_ < sibling.zOrder_ : arrival_ < sibling.arrival_;
}

void Node::sortAllChildren() {
    if (!unsorted_)
        return;
    std::sort(children_.begin(), children_.end(), [](Node* a, Node* b) { return a->drawnBefore(*b); });
    unsorted_ = false;
}

// Place

void Node::setPosition(Point position) {
    position_ = position;
    setTransformDirty();
}

void Node::setScale(float scale) {
    scaleX_ = scaleY_ = scale;
    setTransformDirty();
}

void Node::setScaleX(float scale) {
    scaleX_ = scale;
    setTransformDirty();
}

void Node::setScaleY(float scale) {
    scaleY_ = scale;
    setTransformDirty();
}

void Node::setRotation(float degrees) {
    rotationX_ = rotationY_ = degrees;
    setTransformDirty();
}

void Node::setRotationX(float degrees) {
    rotationX_ = degrees;
    setTransformDirty();
}

void Node::setRotationY(float degrees) {
    rotationY_ = degrees;
    setTransformDirty();
}

void Node::setSkewX(float degrees) {
    skewX_ = degrees;
    setTransformDirty();
}

void Node::setSkewY(float degrees) {
    skewY_ = degrees;
    setTransformDirty();
}

void Node::setAnchorPoint(Point anchor) {
    anchor_ = anchor;
    setTransformDirty();
}

void Node::ignoreAnchorPointForPosition(bool ignore) {
    ignoreAnchor_ = ignore;
    setTransformDirty();
}

void Node::setContentSize(Size size) {
    if (size == size_)
        return;
    size_ = size;
    setTransformDirty();
}

Node::Extra& Node::extra() {
    if (!extra_)
        extra_ = std::make_unique<Extra>();
    return *extra_;
}

void Node::setAdditionalTransform(const Affine& transform) {
    extra().additional = transform;
    setTransformDirty();
}

void Node::setCameraEye(CameraEye eye) {
    extra().eye = eye;
    setTransformDirty();
}

CameraEye Node::getCameraEye() const {
    return extra_ ? extra_->eye : CameraEye{};
}

// Rebuilt on the first request after a change. A point is skewed first, then scaled and rotated;
// the additional transform comes last.
const Affine& Node::nodeToParentTransform() const {
    if (!transformDirty_)
        return transform_;
    transformDirty_ = false;

    Affine t{scaleX_, 0, 0, scaleY_, 0, 0};
    if (rotationX_ != 0 || rotationY_ != 0) {
        // The y axis turns by the x rotation and the x axis by the y rotation; mostly they are the same.
        const float x = radians(rotationX_), sinX = std::sin(x), cosX = std::cos(x);
        const bool same = rotationX_ == rotationY_;
        const float y = radians(rotationY_), sinY = same ? sinX : std::sin(y),
                    cosY = same ? cosX : std::cos(y);
        // Clockwise with y upwards: at 90 degrees and scale 1 this is {0, -1, 1, 0}, which takes
        // the point 1, 0 to 0, -1.
        t = {scaleX_ * cosY, -scaleX_ * sinY, scaleY_ * sinX, scaleY_ * cosX, 0, 0};
    }
    if (skewX_ != 0 || skewY_ != 0)
        t = Affine{1, std::tan(radians(skewY_)), std::tan(radians(skewX_)), 1, 0, 0}.then(t);
    if (extra_) {
        const CameraEye eye = extra_->eye;
        const float length = std::hypot(eye.x, eye.y, eye.z);
        // The cosine of the camera's angle narrows the width: an eye at 3, 0, 4 is 5 away, which
        // gives 4 ÷ 5 = 0.8. An eye at 0, 0, 0 has no direction and would divide by zero.
        if (length > 0)
            t = t.scaled(eye.z / length, 1);
    }

    const Point pivot = getAnchorPointInPoints();
    const Point place = ignoreAnchor_ ? position_ + pivot : position_;
    // Chosen so that the pivot itself lands on place. A size of 100 by 50 with anchor 0.5, 0.5 has
    // its pivot at 50, 25; at position 200, 100 and scale 2, tx = 200 - 2 × 50 = 100 and ty = 100
    // - 2 × 25 = 50. With the anchor ignored, place is 250, 125 and the corner comes to 150, 75,
    // since scaling still grows from the centre.
    t.tx = place.x - t.a * pivot.x - t.c * pivot.y;
    t.ty = place.y - t.b * pivot.x - t.d * pivot.y;
    transform_ = extra_ ? t.then(extra_->additional) : t;
    return transform_;
}

Affine Node::nodeToWorldTransform() const {
    Affine transform = nodeToParentTransform();
    for (const Node* node = parent_; node; node = node->parent_)
        transform = transform.then(node->nodeToParentTransform());
    return transform;
}

Rect Node::boundingBox() const {
    return nodeToParentTransform().apply(Rect{0, 0, size_.width, size_.height});
}

Point Node::convertToNodeSpace(Point world) const {
    return nodeToWorldTransform().inverted().apply(world);
}
Point Node::convertToWorldSpace(Point local) const {
    return nodeToWorldTransform().apply(local);
}
Point Node::convertToNodeSpaceAR(Point world) const {
    return convertToNodeSpace(world) - getAnchorPointInPoints();
}
Point Node::convertToWorldSpaceAR(Point local) const {
    return convertToWorldSpace(local + getAnchorPointInPoints());
}
Point Node::convertTouchToNodeSpace(const Touch& touch) const {
    return convertToNodeSpace(touch.getLocation());
}

// Touches

bool Node::covers(Point world) const {
    // The box is in the parent's space, so the point is taken there first; for a node without a
    // parent that is the window's.
    return boundingBox().contains(parent_ ? parent_->convertToNodeSpace(world) : world);
}

bool Node::isWithinReach(Point world) const {
    return visible_ && hasVisibleParents() && !isCutOff(world);
}

bool Node::isCutOff(Point world) const {
    const Node* node = this;
    while (node && !node->cutsOff(world))
        node = node->parent_;
    return node;
}

bool Node::hasVisibleParents() const {
    const Node* node = parent_;
    while (node && node->visible_)
        node = node->parent_;
    return !node;
}

// Actions and timers

NodeAction* Node::runAction(NodeAction* action) {
    // Handing over paused_ makes an action given off stage wait until onEnter resumes it.
    action_manager().add(action, this, paused_);
    return action;
}

void Node::stopAction(NodeAction* action) {
    action_manager().remove(action);
}

void Node::stopActionByTag(int tag) {
    if (actions_)
        action_manager().removeByTag(tag, this);
}

void Node::stopAllActions() {
    if (actions_)
        action_manager().removeAll(this);
}

NodeAction* Node::getActionByTag(int tag) const {
    return actions_ ? action_manager().getByTag(tag, this) : nullptr;
}
unsigned Node::numberOfRunningActions() const {
    return actions_ ? action_manager().count(this) : 0;
}

void Node::scheduleUpdate() {
    scheduler().scheduleUpdate(this);
    // The call above doesn't tell the scheduler that the node is paused, so it is paused again to
    // hold the new update too.
    if (paused_)
        scheduler().pause(this);
}

void Node::unscheduleUpdate() {
    scheduler().unscheduleUpdate(this);
}

void Node::schedule(
    std::string_view key, float interval, std::function<void(float dt)> fn, unsigned repeat, float delay) {
    scheduler().schedule(this, key, interval, std::move(fn), repeat, delay);
    if (paused_)
        scheduler().pause(this);
}

void Node::unschedule(std::string_view key) {
    scheduler().unschedule(this, key);
}

void Node::unscheduleAll() {
    if (scheduled_)
        scheduler().unscheduleAll(this);
}

NodeAction* Node::after(float seconds, std::function<void()> fn) {
    return runAction(sequence({delay(seconds), call(std::move(fn))}));
}

void Node::pause() {
    paused_ = true;
    if (actions_)
        action_manager().pause(this);
    if (scheduled_)
        scheduler().pause(this);
}

void Node::resume() {
    paused_ = false;
    if (actions_)
        action_manager().resume(this);
    if (scheduled_)
        scheduler().resume(this);
}

// Hooks

void Node::onEnter() {
    // Set before the children are called, so that addChild lets in at once what a hook adds. The
    // running_ test on each child keeps one that was taken out and put back from entering twice.
    running_ = true;
    resume();
    const ChildrenNow children(children_);
    for (size_t i = 0; running_ && i < children.size(); ++i) // a child may take this node off stage again
        if (children[i]->parent_ == this && !children[i]->running_)
            children[i]->onEnter();
}

void Node::onExit() {
    running_ = false;
    pause();
    const ChildrenNow children(children_);
    // Stops when a hook has brought this node back on stage, since its onEnter has then dealt with
    // the children.
    for (size_t i = 0; !running_ && i < children.size(); ++i)
        if (children[i]->parent_ == this && children[i]->running_)
            children[i]->onExit();
}

void Node::cleanup() {
    stopAllActions();
    unscheduleAll();
    const ChildrenNow children(children_);
    for (size_t i = 0; i < children.size(); ++i)
        if (children[i]->parent_ == this)
            children[i]->cleanup();
}

// Drawing

void Node::visit() {
    if (!visible_)
        return;
    enterSpace();
    visitChildren();
    leaveSpace();
}

void Node::drawAlone() {
    enterSpace();
    draw();
    leaveSpace();
}

void Node::visitChildren() {
    sortAllChildren();
    const auto visitChild = [this](size_t i) {
        // Held during its visit, since drawing may remove it from the list; for the same reason
        // the loops compare with the size anew each round.
        const KeepAlive alive(children_[i]);
        children_[i]->visit();
    };
    size_t i = 0;
    // With z-orders -1, 0 and 2 this loop draws -1, then the node draws itself, and the second
    // loop goes on from i with 0 and 2.
    for (; i < children_.size() && children_[i]->zOrder_ < 0; ++i)
        visitChild(i);
    draw();
    for (; i < children_.size(); ++i)
        visitChild(i);
}

void Node::visitClipped() {
    const Rect box{0, 0, size_.width, size_.height};
    visitClipped({&box, 1});
}

void Node::visitClipped(std::span<const Rect> boxes) {
    if (!visible_)
        return;
    enterSpace();
    Renderer& renderer = Director::instance().renderer();
    const bool wasClipped = renderer.isScissorEnabled();
    const Rect outer = renderer.getScissor();
    // The node and its children are drawn once for each box, so a point in two boxes would be
    // painted twice, which shows where something is translucent.
    for (const Rect& box : boxes) {
        const Rect place = drawSpace_.transform.apply(box);
        // Nested clips narrow: a box across 80 to 140 inside an outer clip of 0 to 100 shows 80 to
        // 100.
        const Rect clip = wasClipped ? place.intersection(outer) : place;
        if (clip.empty())
            continue;
        renderer.setScissor(clip);
        visitChildren();
    }
    if (wasClipped)
        renderer.setScissor(outer);
    else
        renderer.disableScissor();
    leaveSpace();
}

void Node::enterSpace() {
    Renderer& renderer = Director::instance().renderer();
    outerSpace_ = &renderer.space();
    // Rebuilt if this node or a space above it has changed. The new space carries a new number, so
    // the children find that it differs from their outerVersion_ and follow, while a subtree that
    // hasn't moved saves the multiplication.
    if (spaceDirty_ || outerVersion_ != outerSpace_->version) {
        drawSpace_ = Space(nodeToParentTransform().then(outerSpace_->transform));
        outerVersion_ = outerSpace_->version;
        spaceDirty_ = false;
        onTransformChanged();
    }
    renderer.setSpace(drawSpace_);
}

void Node::leaveSpace() {
    Director::instance().renderer().setSpace(*outerSpace_);
}

} // namespace qelvo::engine
