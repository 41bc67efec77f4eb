#pragma once

#include <vector>

namespace qelvo {

/// Lets the game know pet types with these ids and nothing special about them. It has none before its tables
/// are loaded, and a pet of an unknown type can't be owned.
void know_pet_types(const std::vector<int>& ids);

} // namespace qelvo
