#pragma once

#include "Engine/Rendering/Blend.h"

#include <nlohmann/json_fwd.hpp>
#include <optional>

namespace qelvo::engine {

/// "premultiplied", "straight", "additive", or the two GL numbers as a list. Nothing for anything else.
std::optional<Blend> read_blend(const nlohmann::ordered_json& value);

} // namespace qelvo::engine
