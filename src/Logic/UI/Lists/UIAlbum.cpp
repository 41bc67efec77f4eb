/*
 * Holds a row of photos whose places are kept in the photos' own positions: dragging and turning
 * shift them all by one distance, so they stay side by side. A touch stops a running slide, drags
 * the row, and on release either turns through `showPhoto` or snaps the row back. `current` is
 * already the target while a slide runs, and `showPhoto` has to set it before a release can settle
 * anything.
 */
#include "Logic/UI/Lists/UIAlbum.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Clock.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"

#include <algorithm>
#include <cmath>

namespace qelvo {

namespace {

constexpr float smallestDrag = 30;        // points; less springs back
constexpr int64_t longestFlick = 300'000; // microseconds

} // namespace

UIAlbum::UIAlbum() {
    setClipBound(true);
}

void UIAlbum::addPhoto(engine::Sprite* photo) {
    if (contains(photos, photo))
        return;
    // Measured from where the first photo stands now, so a photo can join a row that has moved:
    // first at -640, two of 640 each, gives 640.
    float end = photos.empty() ? 0 : photos.front()->getPosition().x;
    for (const engine::Sprite* other : photos)
        end += other->getContentSize().width;
    photo->setAnchorPoint({0, 0});
    photo->setPosition(end, 0);
    photos.push_back(photo);
    addChild(photo);
}

void UIAlbum::showPhoto(int index, bool immediately) {
    if (photos.empty())
        return;
    current = std::clamp(index, 0, getPhotosNum() - 1);
    call_copy(onPhotoChangeBegan, current);
    stopPhotos();

    const float way = -photos[static_cast<size_t>(current)]->getPosition().x;
    if (immediately) {
        movePhotos(way);
        call_copy(onTouchMoveEnded, current);
        return;
    }
    // A way of a full width takes 0.4 / 0.3636 = 1.1 s; anything under a quarter of the width
    // takes 0.275 s.
    const float time = std::max(std::abs(way / getContentSize().width) * 0.4f, 0.1f) / 0.36363637f;
    // Carried by the first photo alone, so the handler runs once per turn; a touch that stops the
    // slide drops it.
    engine::NodeAction* arrived = engine::call([this] { call_copy(onTouchMoveEnded, current); });
    for (engine::Sprite* photo : photos) {
        engine::NodeAction* move = engine::ease_back_out(engine::move_by(time, {way, 0}));
        photo->runAction(engine::sequence({move, photo == photos.front() ? arrived : nullptr}));
    }
}

void UIAlbum::stopPhotos() {
    for (engine::Sprite* photo : photos)
        photo->stopAllActions();
}

void UIAlbum::movePhotos(float way) {
    for (engine::Sprite* photo : photos)
        photo->setPositionX(photo->getPosition().x + way);
}

int UIAlbum::photoShowingMost() const {
    const float width = getContentSize().width;
    float most = 0;
    int found = current;
    for (int i = 0; i < getPhotosNum(); ++i) {
        const engine::Rect box = photos[static_cast<size_t>(i)]->boundingBox();
        const float shown = std::min(box.x + box.width, width) - std::max(box.x, 0.f);
        // Of two photos showing equally much, the later wins.
        if (shown > 0 && shown >= most) {
            most = shown;
            found = i;
        }
    }
    return found;
}

bool UIAlbum::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    touchBegan = engine::Clock::instance().micros();
    stopPhotos();
    return true;
}

void UIAlbum::onTouchMoved(engine::Touch& touch) {
    movePhotos(touch.getDelta().x);
    if (dragging || std::abs(touch.getLocation().x - touch.getStartLocation().x) <= smallestDrag)
        return;
    dragging = true;
    call_copy(onTouchMoveBegan);
}

void UIAlbum::onTouchEnded(engine::Touch& touch) {
    dragging = false;
    if (current < 0)
        return;
    const float way = touch.getLocation().x - touch.getStartLocation().x;
    const bool quick = engine::Clock::instance().micros() - touchBegan < longestFlick;
    // The second test looks at the photo's place, not the finger's way, so a row caught in
    // mid-slide settles even if the finger didn't move.
    if (quick && std::abs(way) > smallestDrag)
        showPhoto(way < 0 ? current + 1 : current - 1, false);
    else if (std::abs(photos[static_cast<size_t>(current)]->getPosition().x) > smallestDrag)
        showPhoto(photoShowingMost(), false);
    else {
        movePhotos(-photos[static_cast<size_t>(current)]->getPosition().x);
        call_copy(onTouchMoveEnded, current);
    }
}

} // namespace qelvo
