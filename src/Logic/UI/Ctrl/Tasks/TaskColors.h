#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/Common/Colors.h"

namespace qelvo {

/// The colour of a step's progress, wherever it is shown. Both need a dark ground.
constexpr engine::Color3 progress_color(bool done) {
    return done ? colors::green : colors::yellow;
}

} // namespace qelvo
