#pragma once

#include <string>

namespace qelvo {

/// One of the game's worlds, with a server of its own.
struct ZoneInfo {
    std::string code;
    std::string ip;
    int port = 0;
    std::string name;
    std::string channel;
    bool prior = false; // recommended to newcomers
};

} // namespace qelvo
