#pragma once

#include <functional>

namespace qelvo {

/// How a request is sent, and who hears what became of it.
struct PostRules {
    bool notificationsFirst = false; // the news that came with the reply before the reply itself
    bool busy = true;                // the busy sign appears when the reply takes long
    bool busyAtOnce = false;
    bool report = true;                // false: failures of the network tell nobody, onFail included
    std::function<void()> onFail = {}; // the network failed
    std::function<void(bool answered)> onEnd = {}; // whatever happened; true when the reply was of use
};

} // namespace qelvo
