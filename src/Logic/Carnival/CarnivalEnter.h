#pragma once

#include "Foundation/Event.h"

#include <string>

namespace qelvo {

/// The ways into the events that run for a time. There are none so far.
class CarnivalEnter {
public:
    /// The entry with an event that this window shows, or -1.
    int getEnterIDByWndName(const std::string& /*window*/) const { return -1; }
    void openEnter(int /*entry*/, int /*index*/) {}
    void openEnter(int /*entry*/, const std::string& /*window*/) {}

    /// The server has sent a new list of events.
    Event<> carnivalListChanged;
};

} // namespace qelvo
