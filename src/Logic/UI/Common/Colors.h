#pragma once

#include "Engine/Base/Geometry.h"

/// The colours that code gives in more than one window. Those that never change are in the layouts.
namespace qelvo::colors {

inline constexpr engine::Color3 white{255, 255, 255}, black{0, 0, 0};

/// Tints a picture that isn't chosen, or can't be used.
inline constexpr engine::Color3 grey{166, 166, 166};
/// The same for a text.
inline constexpr engine::Color3 greyText{163, 163, 163};
/// The dark end of a tint that comes and goes.
inline constexpr engine::Color3 dim{80, 80, 80};

// Texts on a dark ground.
inline constexpr engine::Color3 cream{251, 255, 210}, sand{255, 203, 137}, parchment{232, 232, 219};
inline constexpr engine::Color3 green{40, 225, 75}, yellow{255, 234, 59};

// What the player lacks. Some windows use the one, some the other.
inline constexpr engine::Color3 warningRed{228, 35, 35}, pureRed{255, 0, 0};

} // namespace qelvo::colors
