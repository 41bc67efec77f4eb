#pragma once

#include <functional>
#include <vector>

namespace qelvo {

struct ResponseResetTeam;

/// Makes these the player's following pets: an id for each position, 0 for none. The player is told, whether
/// or not the caller still lives. Then `onEnd` gets the reply; null when no usable one came.
void save_team(const std::vector<long long>& pets, std::function<void(const ResponseResetTeam*)> onEnd);

} // namespace qelvo
