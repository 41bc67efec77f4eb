#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/Managers/Ranks/RankTitle.h"

#include <array>
#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

/// How a player's standing is shown, wherever that is.
namespace qelvo {

/// The title's small crest. The sprite is empty for a number that is no title.
void load_title_crest(engine::Sprite* sprite, RankTitle title);
/// False, and the sprite as it was, for other genders than 0 and 1.
bool load_gender_sign(engine::Sprite* sprite, int gender);
/// Shows the picture of title or place 1, 2 or 3 by its key, and hides the sprite for all other numbers.
void show_for_first_three(engine::Sprite& sprite, const std::array<const char*, 3>& keys, int number);

/// The medal of place 1, 2 or 3; hidden for all others.
void show_medal(engine::Sprite& sprite, int place);
/// The frame around the portraits of the three highest titles; hidden for all others.
void show_title_frame(engine::Sprite& sprite, RankTitle title);

/// For another player's fight points: red above the player's own, yellow about the same, green below.
engine::Color3 strength_color(int fightPoint);

/// A place in the ranking as the player reads it.
struct Standing {
    /// The title follows from the place, unless it is one without numbers.
    Standing(RankTitle toldTitle, int totalRank);

    RankTitle title;
    int rankInTitle = 0; // 0 in titles without numbers
    std::string line;    // "No. 3" or "No. --"
};

} // namespace qelvo
