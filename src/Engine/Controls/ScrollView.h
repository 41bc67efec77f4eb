#pragma once

#include "Engine/Nodes/Layer.h"

namespace qelvo::engine {

/// Shows a part of its container, which a finger moves about. What hangs anywhere in the view is clipped to
/// it.
///
/// `getContentSize` is the size of the view, as with every node; what scrolls is as large as the container.
/// The offset is the container's lower left corner inside the view: (0, 0) at most, view − container at
/// least, also when that is positive. These bounds follow every change of size. Only fingers respect them,
/// code may go beyond.
class ScrollView : public Layer {
public:
    enum class Direction { horizontal, vertical, both };

    bool init() override { return init(Size{}); }
    /// Begins anew with this view size and an empty container.
    bool init(Size viewSize);

    Node* getContainer() const { return container_.get(); }
    /// Null gives an empty one. The new one starts at offset (0, 0) and ignores its anchor.
    virtual void setContainer(Node* container);

    void setDirection(Direction direction) { direction_ = direction; }
    Direction getDirection() const { return direction_; }
    /// Both are on at first.
    void setClipsToBounds(bool clips) { clipsToBounds_ = clips; }
    /// Whether a finger can pull the container beyond its bounds, from where it then comes back.
    void setBounces(bool bounces) { bounces_ = bounces; }
    bool isBouncing() const { return bounces_; }

    Point getContentOffset() const { return container_->getPosition(); }
    void setContentOffset(Point offset, bool animated = false);
    /// Runs as an action of the container: stopping its actions stops the scrolling.
    void setContentOffsetInDuration(Point offset, float seconds);
    Point minContainerOffset() const;
    Point maxContainerOffset() const { return {}; }

    /// A finger is on the view.
    bool isDragging() const { return dragging_; }
    /// Points by which the container moves in each frame: the finger's last move, then what it coasts with.
    /// Setting it pushes the view or, with little more than nothing, stops it.
    Point getScrollDistance() const { return distance_; }
    void setScrollDistance(Point distance);

    /// After every change of the offset.
    virtual void scrollViewDidScroll() {}

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void visit() override;

protected:
    bool cutsOff(Point world) const override { return !covers(world); }
    /// Where a container that is smaller than the view rests.
    virtual Point restingOffset() const { return {}; }
    /// The nearest offset at which the view can rest.
    Point withinBounds(Point offset) const;
    /// Whether the finger has stayed where it came down.
    bool isTap(const Touch& touch) const;

private:
    /// What is left of a way in the directions that scroll.
    Point alongDirection(Point way) const;
    bool isGliding() const;
    void stopMoving();
    void letGo();
    void coast();

    Ref<Node> container_; // a child
    Direction direction_ = Direction::both;
    bool clipsToBounds_ = true;
    bool bounces_ = true;
    bool dragging_ = false;
    bool scrolled_ = false; // by the present touch
    bool caught_ = false;   // moving when the present touch began
    bool coasting_ = false;
    Point distance_;
    int64_t lastMove_ = 0; // when the finger moved, in microseconds
};

} // namespace qelvo::engine
