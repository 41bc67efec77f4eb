/*
 * Shows a sky and a horizon picture chosen by the hour at which the node enters the stage. The
 * hour becomes a period, and both pictures are swapped only when it differs from the remembered
 * one: the new ones fade in above the old ones, which fade out and remove themselves. The
 * remembered period outlives an exit, so a return within the same period keeps the pictures.
 */
#include "Logic/MissionMap/Island/MissionSky.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Time/Times.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

namespace {

constexpr float pictureScale = 1.11f; // 1024 pixels cover the widest screen
constexpr float fadeInSeconds = 0.7f, fadeOutSeconds = 0.4f;
constexpr int fadingTag = 10'001;

} // namespace

void MissionSky::onEnter() {
    Node::onEnter();
    updateDayNight();
}

void MissionSky::onExit() {
    // Sky and horizon share this tag, so two old pictures may be leaving at once.
    while (Node* fading = getChildByTag(fadingTag))
        fading->removeFromParent();
    for (engine::Sprite* picture : {sky, horizon}) // a fade that is cut short must not leave them half clear
        picture->setOpacity(255);
    Node::onExit();
}

void MissionSky::updateDayNight() {
    const Period now = periodAt(times::get_now().getHour());
    // The period starts as none, which periodAt does not give, so the first entry creates both
    // pictures.
    if (now == period)
        return;
    updateSky(now);
    updateHorizon(now);
    period = now;
}

void MissionSky::updateSky(Period next) {
    replace(sky, next == Period::day ? "SKY_IMG_DAY" : "SKY_IMG_NIGHT");
    setContentSize(sky->getContentSize() * pictureScale);
}

void MissionSky::updateHorizon(Period next) {
    replace(horizon, next == Period::day ? "HORIZON_IMG_DAY" : "HORIZON_IMG_NIGHT");
}

void MissionSky::replace(engine::Sprite*& picture, const char* key) {
    engine::Sprite* old = std::exchange(picture, engine::create<engine::Sprite>());
    load_picture_key(picture, key);
    picture->setAnchorPoint({0, 0});
    picture->setScale(pictureScale);
    addChild(picture);

    // The very first picture has nothing below it and stands there at once, without a fade.
    if (old) {
        markRemove(*old);
        picture->runAction(engine::fade_in(fadeInSeconds));
    }
}

void MissionSky::markRemove(engine::Sprite& picture) {
    picture.setTag(fadingTag);
    picture.runAction(engine::sequence({engine::fade_out(fadeOutSeconds), engine::remove_self()}));
}

} // namespace qelvo
