#pragma once

#include "films/Frame.h"

#include <array>
#include <filesystem>
#include <vector>

namespace films {

/// What moves: its pictures follow each other round and round.
using Loop = std::vector<Picture>;
const Picture& at(const Loop& loop, double seconds, double round);

/// All pictures that the films are put together from, painted once.
struct Props {
    /// Heroes, the pet and the map come from `images`, the folder of the game's painted pictures.
    explicit Props(const std::filesystem::path& images);

    // The boat sails to the right. Both parts lie on each other, with the crew between them.
    static constexpr float boatWaterline = 560;
    Loop sails;
    Picture hull;
    Loop gull;

    Picture night, morning; // skies
    Picture glow, rays;
    std::array<Picture, 3> clouds;
    std::array<Picture, 3> waves; // strips, from far to near, which repeat after `waveLength`
    static constexpr float waveLength = 1280;

    // Sunny Isle from the sea, from back to front. The waterline is at its foot.
    Picture mountains, hills, lighthouse, shore;
    Picture beach; // with the pier, over the whole frame and a little more
    Picture palm;

    Loop heroine, hero; // waving
    Picture pet;

    Picture map; // the part of the island map that the game shows when it begins
    Affine mapToScreen;
};

} // namespace films
