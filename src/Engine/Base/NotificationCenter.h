#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::engine {

class Counted;

/// Tells whoever asked of events with a name. Observers leave before they die.
class NotificationCenter {
public:
    static NotificationCenter& instance();

    /// A second request for the same name replaces the first. `fn` gets the object given to `post`.
    void observe(const void* observer, std::string_view name, std::function<void(Counted*)> fn);
    void remove(const void* observer, std::string_view name);

    /// In the order of observing. Those who come meanwhile wait for the next post, those who go hear nothing.
    void post(std::string_view name, Counted* object = nullptr);

private:
    struct Entry {
        const void* observer;
        std::string name;
        std::function<void(Counted*)> fn;
    };
    std::vector<Entry> entries_;
};

} // namespace qelvo::engine
