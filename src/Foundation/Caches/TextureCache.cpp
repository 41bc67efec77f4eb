/*
 * Counts users by path and has Textures forget a picture when its last user goes.
 */
#include "Foundation/Caches/TextureCache.h"

#include "Engine/Textures/Textures.h"

namespace qelvo {

void TextureCache::ref(const std::string& path) {
    ++users[path];
}

void TextureCache::unref(const std::string& path) {
    const auto found = users.find(path);
    // With two users, the first call stops here at 1 and the second goes on at 0.
    if (found == users.end() || --found->second > 0)
        return;
    users.erase(found);
    engine::Textures::instance().remove(path);
}

} // namespace qelvo
