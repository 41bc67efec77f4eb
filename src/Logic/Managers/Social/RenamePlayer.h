#pragma once

#include <functional>
#include <string>

namespace qelvo {

/// Asks for another name, which costs diamonds, and tells the server's answer. `onRenamed` isn't called for a
/// refusal.
void rename_player(const std::string& name, std::function<void()> onRenamed);

} // namespace qelvo
