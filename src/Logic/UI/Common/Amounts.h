#pragma once

#include "Engine/Base/Geometry.h"

#include <string>
#include <string_view>

namespace qelvo::engine {
class LabelTTF;
} // namespace qelvo::engine

/// Levels, bonuses and prices, as all windows show them.
namespace qelvo {

class GameNumber;

/// "Lv12".
std::string level_text(int level);
/// "+20%".
std::string bonus_text(int percent);
/// "Jelly x2", and of one only the name. A pet's name ends in a blank.
std::string count_text(const std::string& name, int count);
/// A name without the blank at its end, for a text that brings its own.
std::string bare_name(std::string_view name);

// Whether the player can pay. Prices come from tables and from the server; one below 0 costs nothing.
bool can_pay(const GameNumber& money, long long price);
bool has_diamonds(long long price);

/// Writes the price, in the one colour when the money is enough and else in the other.
void show_price(engine::LabelTTF& label, int price, const GameNumber& money, engine::Color3 affordable,
    engine::Color3 tooDear);

} // namespace qelvo
