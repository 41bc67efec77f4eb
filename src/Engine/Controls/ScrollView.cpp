/*
 * Moves a container inside a view by finger, by code, or by itself after a push. While a finger
 * drags, `distance_` takes its last step, and on release `coast` goes on with that as its speed,
 * slowing down frame by frame. A container that ends up outside its bounds is brought back, with a
 * glide if the view bounces. Glides are actions of the container, found by their tag, and
 * `stopMoving` ends them as well as the coasting. Jumps and glides alike report to
 * `scrollViewDidScroll`, through which derived classes follow the offset.
 */
#include "Engine/Controls/ScrollView.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Clock.h"
#include "Engine/Input/Touch.h"

namespace qelvo::engine {

namespace {

constexpr int glideTag = 0x5C0110;
constexpr const char* coastKey = "coast";

constexpr float tapRange = 15; // a finger that has gone less far only taps; buttons use the same measure
constexpr float comeBackTime = 0.15f;
constexpr float friction = 0.95f;       // a frame
constexpr float slowest = 1;            // points a frame
constexpr float farthestOutside = 0.2f; // of the view, when coasting
constexpr int64_t flickTime = 100'000;  // microseconds; a finger that rests longer throws nothing

/// Tells the scroll view of what moves its container at the same time.
class Scrolling final : public IntervalAction {
public:
    using IntervalAction::IntervalAction;
    void update(float) override {
        // The action runs on the container, whose parent is the view. If the container has been
        // taken out meanwhile, the cast gives null and nobody is told.
        if (auto* view = dynamic_cast<ScrollView*>(getTarget()->getParent()))
            view->scrollViewDidScroll();
    }
    Scrolling* clone() const override { return autoreleased(new Scrolling(*this)); }
};

} // namespace

bool ScrollView::init(Size viewSize) {
    setContainer(nullptr); // first, since every change of size concerns it
    if (!Layer::init())
        return false;
    setTouchMode(TouchMode::oneByOne);
    setTouchEnabled(true);
    setContentSize(viewSize);
    return true;
}

void ScrollView::setContainer(Node* container) {
    if (!container) {
        container = create<Layer>();
        container->setContentSize({});
    }
    // Holds the new container while the old one goes, which matters when both are the same node.
    const Ref<Node> next = container;
    removeChild(container_.get());
    container_ = next;
    next->ignoreAnchorPointForPosition(true);
    next->setPosition(Point{});
    addChild(next.get());
}

void ScrollView::setContentOffset(Point offset, bool animated) {
    setContentOffsetInDuration(offset, animated ? comeBackTime : 0);
}

void ScrollView::setContentOffsetInDuration(Point offset, float seconds) {
    // A jump leaves the coasting on, because `coast` itself moves the container this way each
    // frame.
    if (seconds <= 0) {
        container_->stopActionByTag(glideTag); // or it would add the rest of its way
        container_->setPosition(offset);
        scrollViewDidScroll();
        return;
    }
    stopMoving();
    NodeAction* glide = parallel({move_to(seconds, offset), autoreleased(new Scrolling(seconds))});
    glide->setTag(glideTag);
    container_->runAction(glide);
}

Point ScrollView::minContainerOffset() const {
    // A view 300 high gives -700 for a content of 1000, and 200 for a content of 100.
    const Size view = getContentSize(), content = container_->getContentSize();
    return {view.width - content.width, view.height - content.height};
}

void ScrollView::setScrollDistance(Point distance) {
    distance_ = distance;
    lastMove_ = Clock::instance().micros();
    // While the view coasts, the new distance simply becomes its speed from the next frame on.
    // Under a finger it lasts until the next move.
    if (dragging_ || coasting_ || std::max(std::abs(distance.x), std::abs(distance.y)) <= slowest)
        return;
    letGo();
}

bool ScrollView::onTouchBegan(Touch& touch) {
    if (dragging_ || !isWithinReach(touch.getLocation()))
        return false;
    // Read before `stopMoving` clears it. A touch that caught a moving view must let go again even
    // if it never scrolled, or the container could stay out of bounds.
    caught_ = coasting_ || isGliding();
    stopMoving();
    dragging_ = true;
    scrolled_ = false;
    return true;
}

void ScrollView::onTouchMoved(Touch& touch) {
    const Point now = convertToNodeSpace(touch.getLocation());
    // Only the way along the scrolling direction counts here. Once past the range, the container
    // follows the latest step, so it doesn't jump by the 15 points already gone.
    if (!scrolled_ && alongDirection(now - convertToNodeSpace(touch.getStartLocation())).length() < tapRange)
        return;
    scrolled_ = true;
    distance_ = alongDirection(now - convertToNodeSpace(touch.getPreviousLocation()));
    lastMove_ = Clock::instance().micros();
    const Point offset = getContentOffset() + distance_;
    setContentOffset(bounces_ ? offset : withinBounds(offset));
}

void ScrollView::onTouchEnded(Touch&) {
    dragging_ = false;
    // Without speed `letGo` still runs below, since the container may have to come back.
    if (Clock::instance().micros() - lastMove_ > flickTime)
        distance_ = {};
    if (scrolled_ || caught_)
        letGo();
}

void ScrollView::onTouchCancelled(Touch& touch) {
    distance_ = {};
    // Names the class, so that an override's answer to a tap doesn't run for a cancelled touch.
    ScrollView::onTouchEnded(touch);
}

bool ScrollView::isTap(const Touch& touch) const {
    // `scrolled_` knows only the scrolling direction; the distance also rules out a finger that
    // slid across it.
    return !scrolled_ && distance(touch.getLocation(), touch.getStartLocation()) < tapRange;
}

Point ScrollView::alongDirection(Point way) const {
    return {direction_ == Direction::vertical ? 0 : way.x, direction_ == Direction::horizontal ? 0 : way.y};
}

Point ScrollView::withinBounds(Point offset) const {
    // With a least offset of -700, 50 becomes 0 and -800 becomes -700. A positive least means the
    // content is smaller than the view; it would be an invalid range for `clamp`, so the resting
    // offset is taken. A direction that doesn't scroll keeps its offset.
    const Point least = minContainerOffset(), resting = restingOffset();
    const Point inside{least.x > 0 ? resting.x : std::clamp(offset.x, least.x, 0.f),
        least.y > 0 ? resting.y : std::clamp(offset.y, least.y, 0.f)};
    return offset + alongDirection(inside - offset);
}

bool ScrollView::isGliding() const {
    return container_->getActionByTag(glideTag) != nullptr;
}

void ScrollView::stopMoving() {
    container_->stopActionByTag(glideTag);
    unschedule(coastKey);
    coasting_ = false;
    distance_ = {};
}

void ScrollView::letGo() {
    if (isGliding()) { // somebody has decided already where it goes
        distance_ = {};
        return;
    }
    coasting_ = true;
    schedule(coastKey, 0, [this](float) { coast(); });
}

void ScrollView::coast() {
    // A slow frame doesn't move the container, it only ends the coasting. At 0.95 a frame, a speed
    // of 20 needs 59 frames to fall below 1.
    const bool slow = std::abs(distance_.x) <= slowest && std::abs(distance_.y) <= slowest;
    const Point offset = slow ? getContentOffset() : getContentOffset() + alongDirection(distance_);
    const Point inside = withinBounds(offset);
    const Point outside = offset - inside;
    const Size view = getContentSize();
    // In a view 300 high, coasting ends once the container is more than 60 points outside.
    const bool far = std::abs(outside.x) > view.width * farthestOutside ||
                     std::abs(outside.y) > view.height * farthestOutside;

    // Before the move, since `scrollViewDidScroll` may set a new distance that must not be slowed
    // or overwritten here.
    distance_ = distance_ * friction;
    if (!slow)
        setContentOffset(bounces_ ? offset : inside);
    if (!coasting_ || !(slow || far)) // who heard of it may have stopped it
        return;
    stopMoving();
    if (outside != Point{})
        setContentOffset(inside, bounces_);
}

void ScrollView::visit() {
    if (clipsToBounds_)
        visitClipped();
    else
        Layer::visit();
}

} // namespace qelvo::engine
