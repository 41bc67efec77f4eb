#pragma once

#include <functional>
#include <string>

namespace qelvo {

struct ResponseRename;

/// Gives the player another name, which costs diamonds, and tells the server's answer, whether or not the
/// caller still lives. Then `onEnd` gets the reply; null when no usable one came.
void rename_player(const std::string& name, std::function<void(const ResponseRename*)> onEnd);

} // namespace qelvo
