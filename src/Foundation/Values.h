#pragma once

#include <algorithm>
#include <iterator>
#include <utility>

/// What a list or a map has for a number or a key that comes from tables, the server or elsewhere. None is
/// trusted to be there.
namespace qelvo {

/// The element at `index`, or `other` when there is none.
template<class List>
typename List::value_type value_at(const List& list, long long index, typename List::value_type other = {}) {
    return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)] : std::move(other);
}

/// The value that a map has for `key`, or null. Where a missing key is no fault, `value_of` and `record_of`
/// are shorter.
template<class Map, class Key = typename Map::key_type> auto* find_in(Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

/// Copies the value to `out`, which stays as it is when there is none: false.
template<class Map>
bool copy_from(const Map& map, const typename Map::key_type& key, typename Map::mapped_type& out) {
    const auto* found = find_in(map, key);
    if (found)
        out = *found;
    return found;
}

/// A copy of the value, or `other`.
template<class Map>
typename Map::mapped_type value_of(
    const Map& map, const typename Map::key_type& key, typename Map::mapped_type other = {}) {
    const auto* found = find_in(map, key);
    return found ? *found : std::move(other);
}

/// The record itself, or a blank one that lives as long as the game.
template<class Map>
const typename Map::mapped_type& record_of(const Map& map, const typename Map::key_type& key) {
    static const auto blank = typename Map::mapped_type();
    const auto* found = find_in(map, key);
    return found ? *found : blank;
}

/// The first element whose `member`, a field or a getter, has this value. Null when there is none.
template<class List, class Value, class Member> auto* find_by(List& list, const Value& value, Member member) {
    const auto found = std::ranges::find(list, value, member);
    return found == std::end(list) ? nullptr : &*found;
}

template<class List, class Value> bool contains(const List& list, const Value& value) {
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

/// How much of `total` is reached, from 0 to 1; 0 when `total` is below 1.
inline float ratio(double value, double total) {
    if (!(total >= 1 && value > 0))
        return 0;
    return static_cast<float>(std::min(value / total, 1.0));
}

} // namespace qelvo
