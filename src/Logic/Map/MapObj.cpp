/*
 * Shows a picture that reports a click when a touch both begins and ends on it without becoming a
 * drag. The static `touchable` acts as a lock across all objects: the one that accepts a touch
 * takes it, and the end or cancelling of that touch gives it back.
 */
#include "Logic/Map/MapObj.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

namespace {
constexpr int touchPriority = 10; // after all windows, just before the map
}

MapObj::MapObj() : picture(engine::create<engine::Sprite>()) {
    addChild(picture.get());
}

MapObj::~MapObj() = default;

bool MapObj::init() {
    if (!Layer::init())
        return false;

    setTouchMode(TouchMode::oneByOne);
    setTouchPriority(touchPriority);
    setTouchEnabled(true);
    picture->ignoreAnchorPointForPosition(true);
    return true;
}

void MapObj::setTextureWithFile(const std::string& path) {
    load_picture(picture.get(), path);
    // The touch area follows the picture, so the size has to be taken anew after each load.
    setContentSize(picture->getContentSize());
}

void MapObj::registerWithTouchDispatcher() {
    // The last argument leaves the touch to others as well, so the map can still be dragged.
    if (getTouchMode() == TouchMode::oneByOne)
        engine::Director::instance().touches().add(this, getTouchPriority(), false);
}

bool MapObj::isTouched(const engine::Touch& touch) const {
    return covers(touch.getLocation()) && isWithinReach(touch.getLocation());
}

bool MapObj::onTouchBegan(engine::Touch& touch) {
    if (!touchable || !isTouched(touch))
        return false;

    tap.begin();
    touchable = false;
    return true;
}

void MapObj::onTouchEnded(engine::Touch& touch) {
    // Released before the click is judged, so a drag frees the other objects too, and the handler
    // already finds the lock open.
    touchable = true;
    if (tap.isTap() && isTouched(touch))
        call_copy(onClicked);
}

} // namespace qelvo
