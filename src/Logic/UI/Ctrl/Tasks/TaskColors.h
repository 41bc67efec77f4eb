#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo {

/// The colour of a step's progress, wherever it is shown. Both need a dark ground.
constexpr engine::Color3 progress_color(bool done) {
    return done ? engine::Color3{40, 225, 75} : engine::Color3{255, 234, 59};
}

} // namespace qelvo
