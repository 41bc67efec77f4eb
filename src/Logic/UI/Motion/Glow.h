#pragma once

#include <utility>

namespace qelvo::engine {
class Node;
class Sprite;
} // namespace qelvo::engine

/// Endless effects that draw the eye. Like all of `run_endless`, they are started when the owner is shown.
namespace qelvo {

/// Brightens and dims.
void glow(engine::Node* node, unsigned char brightest = 255);
/// Turns clockwise.
void spin(engine::Node* node, float secondsForOneTurn);
/// Grows and shrinks between two scales.
void pulse(engine::Node* node, float first, float second, float secondsEachWay);

/// The four strings of lights around a panel. Its window binds them: `for (auto& [name, sprite] : …)`.
struct FrameLights {
    std::pair<const char*, engine::Sprite*> sprites[4] = {
        {"sprLeft", nullptr}, {"sprRight", nullptr}, {"sprTop", nullptr}, {"sprBottom", nullptr}};

    void start();
};

/// For a control that shrinks as a whole while its button is pressed. It gets the button's events 225, and
/// answers whether this one is a click.
bool follow_press(engine::Node& control, unsigned event);

} // namespace qelvo
