/*
 * Starts endless fades, turns and scalings, and turns a button's events into a press animation and
 * a click answer. The endless ones go through `run_endless`, so on one node the latest replaces
 * the one before. `follow_press` stops all actions of its control, so an endless effect on that
 * same node ends with the first press.
 */
#include "Logic/UI/Motion/Glow.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Controls/Control.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

void glow(engine::Node* node, unsigned char brightest) {
    constexpr unsigned char dimmest = 175;
    run_endless(node, engine::sequence({engine::fade_to(0.6f, brightest), engine::fade_to(0.8f, dimmest)}));
}

void spin(engine::Node* node, float secondsForOneTurn) {
    run_endless(node, engine::rotate_by(secondsForOneTurn, 360));
}

void pulse(engine::Node* node, float first, float second, float secondsEachWay) {
    run_endless(node, engine::sequence({engine::scale_to(secondsEachWay, first),
                          engine::scale_to(secondsEachWay, second)}));
}

void FrameLights::start() {
    constexpr unsigned char brightest = 230;
    for (const auto& [name, sprite] : sprites)
        glow(sprite, brightest);
}

bool follow_press(engine::Node& control, unsigned event) {
    constexpr float pressedScale = 0.9f, seconds = 0.1f;

    control.stopAllActions();
    if (event == engine::Control::touchDown) {
        control.runAction(engine::scale_to(seconds, pressedScale));
        return false;
    }

    // Jumps to the pressed scale, since a quick tap may lift before the shrinking is done.
    control.setScale(pressedScale);
    control.runAction(engine::scale_to(seconds, 1));
    return event == engine::Control::touchUpInside;
}

} // namespace qelvo
