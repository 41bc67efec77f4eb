#pragma once

#include <algorithm>
#include <iterator>
#include <utility>

/// Numbers and ids that come from tables and the server, used without trusting them.
namespace qelvo {

/// The element at `index`, or `other` when there is none.
template<class List>
typename List::value_type value_at(const List& list, long long index, typename List::value_type other = {}) {
    return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)] : std::move(other);
}

/// The value that a map has for `key`, or null.
template<class Map, class Key> auto* find_in(Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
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
