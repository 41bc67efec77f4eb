#include "Foundation/Caches/TextureCache.h"

#include "Engine/Textures/TextureCache.h"

namespace qelvo {

void TextureCache::ref(const std::string& path) {
    ++users[path];
}

void TextureCache::unref(const std::string& path) {
    const auto found = users.find(path);
    if (found == users.end() || --found->second > 0)
        return;
    users.erase(found);
    engine::TextureCache::instance().remove(path);
}

} // namespace qelvo
