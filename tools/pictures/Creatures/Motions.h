#pragma once

#include "pictures/Creatures/Actor.h"

#include <filesystem>
#include <string>

namespace pictures {

/// Draws a sheet NAME.png with all that one does in a fight: NAME_stand, NAME_move, NAME_cast, NAME_cast2 and
/// NAME_hit. Figures look to the right there, and stand with their feet on the sprite's position.
bool write_motions(
    const Actor& actor, float scale, const std::filesystem::path& folder, const std::string& name);

} // namespace pictures
