#pragma once

#include "Logic/UI/Common/Colors.h"

#include <memory>
#include <span>
#include <string>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

/// What the windows and controls of pets have in common to look at.
namespace qelvo {

class Npc;
class NpcFigure;

/// For a need: white when it is met, else red.
inline engine::Color3 need_color(bool met) {
    return met ? colors::white : colors::pureRed;
}

/// A chance that is kept in ten-thousandths, as "12%".
std::string percent_text(int tenThousandths);

/// Fades in and out for ever, two seconds each way.
void blink_slowly(engine::Node* node);

/// The pet standing, without a health bar, for a stage in a window. Null for a pet without looks.
std::shared_ptr<NpcFigure> make_stage_figure(const std::shared_ptr<Npc>& pet, bool faceLeft = false);

/// For a window that will show such figures: has their pictures read on another thread while it is built.
void read_stage_figures_ahead(std::span<const int> typeIds);

/// The point on the screen lies on the figure's picture. False for null.
bool figure_covers(NpcFigure* figure, engine::Point world);

/// Draws what stands lower on a stage in front. Null is ignored.
void sort_by_depth(engine::Node* node);

} // namespace qelvo
