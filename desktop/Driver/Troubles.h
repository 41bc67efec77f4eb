#pragma once

#include <functional>
#include <string>

namespace qelvo::desktop {
class GameServer;
}
namespace qelvo::engine {
class Window;
}

namespace desktop {

/// Steps for what happens to phones and servers at times; the README lists them. Null for others.
std::function<bool()> read_trouble(const std::string& verb, const std::string& rest,
    qelvo::engine::Window& window, qelvo::desktop::GameServer& server);

} // namespace desktop
