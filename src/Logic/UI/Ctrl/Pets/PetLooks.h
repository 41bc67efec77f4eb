#pragma once

#include "Engine/Base/Geometry.h"

#include <memory>
#include <string>

namespace qelvo::engine {
class Node;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class Npc;
class NpcFigure;

/// What the windows and controls of pets have in common to look at.

namespace pet_colors {
inline constexpr engine::Color3 white{255, 255, 255}, grey{166, 166, 166}, red{255, 0, 0};
} // namespace pet_colors

/// For a need: white when it is met, else red.
inline engine::Color3 need_color(bool met) {
    return met ? pet_colors::white : pet_colors::red;
}

/// A chance that is kept in ten-thousandths, as "12%".
std::string percent_text(int tenThousandths);

/// Fades in and out for ever, two seconds each way.
void blink_slowly(engine::Node* node);

/// For image keys whose path is a format, such as "frame_%d.png".
bool load_numbered_picture(engine::Sprite* sprite, const char* imageKey, int first, int second = 0);

/// The pet standing, without a health bar, for a stage in a window. Null for a pet without looks.
std::shared_ptr<NpcFigure> make_stage_figure(const std::shared_ptr<Npc>& pet, bool faceLeft = false);

/// The point on the screen lies on the figure's picture. False for null.
bool figure_covers(NpcFigure* figure, engine::Point world);

/// Draws what stands lower on a stage in front. Null is ignored.
void sort_by_depth(engine::Node* node);

} // namespace qelvo
