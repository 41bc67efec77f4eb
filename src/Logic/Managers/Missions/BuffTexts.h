#pragma once

#include <string>

/// The buffs of missions, tasks and legions in words. The server numbers their types from 1 to 8.
namespace qelvo {

/// Empty for an unknown type.
std::string buff_name(int buffType);
/// "Attack+20%". Empty for an unknown type, and for 0 percent.
std::string buff_text(int buffType, int percent);

} // namespace qelvo
