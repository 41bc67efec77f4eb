#pragma once

#include "Foundation/FinalClass.h"

#include <map>
#include <string>

namespace qelvo {

/// Counts how many scenes need each picture, so that a preloaded one goes with the last of them.
class TextureCache : private virtual FinalClass<TextureCache, true> {
public:
    void ref(const std::string& path);
    /// The last user frees the picture. Does nothing for a path without users.
    void unref(const std::string& path);

private:
    std::map<std::string, int> users;
};

} // namespace qelvo
