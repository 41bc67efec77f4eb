/*
 * Lays a dark veil over the screen with a hole in it that closes in on a point and opens again.
 * The veil is a render texture; the spotlight that cuts the hole is a separate sprite, drawn into
 * it by visit. Both run their own actions side by side: the spotlight moves and scales while the
 * texture's sprite fades.
 */
#include "Logic/Fight/Show/FocusMask.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

using namespace engine;

namespace {

// The spotlight's alpha multiplies this: where its picture has 0.5, the veil's 0.8 becomes 0.4.
constexpr Color4F veil{0, 0, 0, 0.8f};
/// Keeps the veil where the spotlight's picture is opaque, and erases it where that is transparent.
constexpr Blend cutOut{0, 0x0302}; // ZERO, SRC_ALPHA

} // namespace

FocusMask::FocusMask() = default;
FocusMask::~FocusMask() = default;

FocusMask* FocusMask::create(int width, int height, PixelFormat format) {
    return engine::create<FocusMask>(width, height, format);
}

bool FocusMask::initWithWidthAndHeight(
    int width, int height, PixelFormat format, unsigned depthStencilFormat) {
    if (!RenderTexture::initWithWidthAndHeight(width, height, format, depthStencilFormat))
        return false;

    spotlight = engine::create<Sprite>();
    load_picture_key(spotlight.get(), "FOCUS_PATH");
    spotlight->setBlendFunc(cutOut);
    spotlight->setPosition(center());
    spotlight->setScale(openScale());
    // The spotlight isn't added to a parent here, so it is resumed by hand for its actions to run.
    spotlight->resume();

    getSprite()->setOpacity(0);
    getSprite()->setVisible(false);
    return true;
}

Point FocusMask::center() const {
    return getSprite()->getAnchorPointInPoints();
}

float FocusMask::openScale() const {
    // A texture 960 wide and a picture 240 wide give a scale of 4. The lower limit of 1 avoids
    // dividing by zero when the picture is empty.
    return getSprite()->getContentSize().width / std::max(spotlight->getContentSize().width, 1.f);
}

void FocusMask::stopBoth() {
    spotlight->stopAllActions();
    getSprite()->stopAllActions();
}

void FocusMask::focusIn(Point point, std::function<void()> callback) {
    // Otherwise a focusOut still under way would hide the mask later. A callback that is still
    // waiting is dropped too.
    stopBoth();
    spotlight->runAction(move_to(FOCUS_ZOOMIN_TIME, point));
    spotlight->runAction(sequence({scale_to(FOCUS_ZOOMIN_TIME, 1), delay(FOCUS_STAY_TIME),
        callback ? call(std::move(callback)) : nullptr}));
    getSprite()->setVisible(true);
    getSprite()->runAction(fade_in(FOCUS_ZOOMIN_TIME));
}

void FocusMask::focusOut() {
    stopBoth();
    spotlight->runAction(
        parallel({move_to(FOCUS_ZOOMOUT_TIME, center()), scale_to(FOCUS_ZOOMOUT_TIME, openScale())}));
    // A quarter of the time waiting and three quarters fading end together with the spotlight's
    // move. Hiding then lets visit skip the drawing.
    getSprite()->runAction(
        sequence({delay(FOCUS_ZOOMOUT_TIME / 4), fade_out(FOCUS_ZOOMOUT_TIME * 3 / 4), hide()}));
}

void FocusMask::visit() {
    if (!isVisible() || !getSprite()->isVisible())
        return;

    // Drawn anew in each frame, so nothing is lost with the GL context.
    begin(veil);
    spotlight->visit();
    end();
    RenderTexture::visit();
}

} // namespace qelvo
