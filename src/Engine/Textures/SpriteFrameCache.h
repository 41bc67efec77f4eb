#pragma once

#include "Engine/Textures/SpriteFrame.h"

#include <string>
#include <unordered_map>
#include <unordered_set>

namespace qelvo::engine {

/// The frames of all sheets read so far, by name. Where two sheets use a name, the one added last has it.
/// Purge it before `Textures`: frames hold textures.
class SpriteFrameCache {
public:
    static SpriteFrameCache& instance();

    /// Reads a sheet and its texture. A sheet whose frames are all there still is not read again.
    bool addSheet(const std::string& path);
    void add(const std::string& name, SpriteFrame* frame);
    /// Null when unknown.
    SpriteFrame* find(const std::string& name) const;
    void remove(const std::string& name);
    void removeUnused();
    void removeAll();

private:
    struct Entry {
        Ref<SpriteFrame> frame;
        std::string sheet; // full path; empty when added by hand
    };
    std::unordered_map<std::string, Entry> frames_;
    std::unordered_set<std::string> complete_; // sheets with all their frames here
};

} // namespace qelvo::engine
