/*
 * Hands named events to registered functions, at most one for each pair of observer and name,
 * inside the call to `post`. The list has no lock, so its users must stay on one thread.
 */
#include "Engine/Base/NotificationCenter.h"

#include <algorithm>

namespace qelvo::engine {

NotificationCenter& NotificationCenter::instance() {
    // Never destroyed: observers leave it when the process ends.
    static auto* center = new NotificationCenter;
    return *center;
}

void NotificationCenter::observe(
    const void* observer, std::string_view name, std::function<void(Counted*)> fn) {
    // Asking again also moves the observer to the end of the order.
    remove(observer, name);
    entries_.push_back({observer, std::string(name), std::move(fn)});
}

void NotificationCenter::remove(const void* observer, std::string_view name) {
    std::erase_if(entries_, [&](const Entry& e) { return e.observer == observer && e.name == name; });
}

void NotificationCenter::post(std::string_view name, Counted* object) {
    // Handlers may change `entries_` while this runs, so the loop and the running function live in
    // a copy.
    const auto entries = entries_;
    for (const Entry& asked : entries) {
        const auto still = [&](const Entry& e) { return e.observer == asked.observer && e.name == name; };
        if (asked.name == name && std::any_of(entries_.begin(), entries_.end(), still))
            asked.fn(object);
    }
}

} // namespace qelvo::engine
