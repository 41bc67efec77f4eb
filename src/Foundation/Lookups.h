#pragma once

#include <utility>

/// What a map has for a key, where a key that it lacks is no fault. `find_in` of Values.h tells the two
/// apart.
namespace qelvo {

/// A copy of the value, or `other`.
template<class Map>
typename Map::mapped_type value_of(
    const Map& map, const typename Map::key_type& key, typename Map::mapped_type other = {}) {
    const auto found = map.find(key);
    return found != map.end() ? found->second : std::move(other);
}

/// The record itself, or a blank one that lives as long as the game.
template<class Map>
const typename Map::mapped_type& record_of(const Map& map, const typename Map::key_type& key) {
    static const auto blank = typename Map::mapped_type();
    const auto found = map.find(key);
    return found != map.end() ? found->second : blank;
}

} // namespace qelvo
