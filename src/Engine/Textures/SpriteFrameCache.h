#pragma once

#include "Engine/Textures/SpriteFrame.h"

#include <string>
#include <unordered_map>

namespace qelvo::engine {

/// The frames of all sheets read so far, by name. Purge it before the texture cache: frames hold textures.
class SpriteFrameCache {
public:
    static SpriteFrameCache& instance();

    /// Reads a sheet and its texture; a sheet that is there already is not read again.
    bool addSheet(const std::string& path);
    void add(const std::string& name, SpriteFrame* frame);
    /// Null when unknown.
    SpriteFrame* find(const std::string& name) const;
    void remove(const std::string& name);
    void removeUnused();
    void removeAll();

private:
    std::unordered_map<std::string, Ref<SpriteFrame>> frames_;
    std::unordered_map<std::string, bool> sheets_;
};

} // namespace qelvo::engine
