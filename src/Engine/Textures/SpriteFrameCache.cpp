/*
 * Reads sprite sheets from JSON and keeps the frames of all of them in one map by name. addSheet
 * loads the texture first, because read_frame checks rectangles against its size, then stores the
 * frames and marks the sheet as complete, which lets a repeated call return early. Replacing,
 * removing or purging a frame therefore strikes its sheet from complete_, and the next addSheet
 * for that sheet puts back only what it lacks.
 */
#include "Engine/Textures/SpriteFrameCache.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/ReadJson.h"
#include "Engine/Textures/Textures.h"

#include <nlohmann/json.hpp>

namespace qelvo::engine {

namespace {

using Json = nlohmann::ordered_json;

/// Null when the entry is malformed or reaches out of the texture.
Ref<SpriteFrame> read_frame(const Json& entry, Texture& texture) {
    float rect[4];
    if (!read_numbers(read_member(entry, "rect"), rect))
        return nullptr;
    const auto [x, y, width, height] = rect;
    // Only a JSON true counts; the number 1 does not.
    const bool rotated = read_member(entry, "rotated") == true;
    // The rectangle gives the upright size, so a turned frame covers the swapped one. At x 10, y
    // 20 with width 30 and height 50 it reaches to x 60 and y 50.
    const Size stored = rotated ? Size{height, width} : Size{width, height};
    if (!(x >= 0 && y >= 0 && width >= 0 && height >= 0 &&
            x + stored.width <= texture.getContentSize().width &&
            y + stored.height <= texture.getContentSize().height))
        return nullptr;

    // Both may be missing, as the results of read_numbers are ignored: the offset starts at zero
    // and the size at that of the rectangle.
    float offset[2] = {0, 0}, size[2] = {width, height};
    read_numbers(read_member(entry, "offset"), offset);
    read_numbers(read_member(entry, "size"), size);
    return Ref<SpriteFrame>::adopt(new SpriteFrame(
        &texture, {x, y, width, height}, rotated, {offset[0], offset[1]}, {size[0], size[1]}));
}

} // namespace

SpriteFrameCache& SpriteFrameCache::instance() {
    // Never deleted, so its frames aren't released during the exit of the program.
    static auto* cache = new SpriteFrameCache;
    return *cache;
}

bool SpriteFrameCache::addSheet(const std::string& path) {
    const std::string full = Files::instance().fullPath(path);
    if (complete_.contains(full))
        return true;

    const Json sheet = Files::instance().readJson(full);
    const std::string textureName = read_text(read_member(sheet, "metadata"), "textureFileName");
    const Json& frames = read_member(sheet, "frames");
    if (textureName.empty() || !frames.is_object()) {
        log("Not a sprite sheet: %s", full.c_str());
        return false;
    }
    Texture* texture = Textures::instance().load(Files::instance().fullPathBeside(full, textureName));
    if (!texture)
        return false;

    for (const auto& [name, description] : frames.items()) {
        // Creates an empty entry for a new name. If the frame then proves malformed the entry
        // stays without one, and `find` gives null for it; an existing frame from elsewhere stays
        // in place.
        Entry& entry = frames_[name];
        // Leaves the frame object as it is, so those who hold it go on sharing it with later
        // callers.
        if (entry.frame && entry.sheet == full)
            continue;
        auto frame = read_frame(description, *texture);
        if (!frame) {
            log("Frame %s of %s is malformed", name.c_str(), full.c_str());
            continue;
        }
        // The sheet that had this name isn't complete any more. If sheets A and B both have it,
        // adding B strikes A, and adding A again takes the name back and strikes B.
        complete_.erase(entry.sheet);
        entry = {std::move(frame), full};
    }
    complete_.insert(full);
    return true;
}

void SpriteFrameCache::add(const std::string& name, SpriteFrame* frame) {
    // Goes through `remove` so that a sheet that had the name is struck from complete_.
    remove(name);
    frames_[name] = {frame, {}};
}

SpriteFrame* SpriteFrameCache::find(const std::string& name) const {
    const auto found = frames_.find(name);
    return found == frames_.end() ? nullptr : found->second.frame.get();
}

void SpriteFrameCache::remove(const std::string& name) {
    const auto found = frames_.find(name);
    if (found == frames_.end())
        return;
    complete_.erase(found->second.sheet);
    frames_.erase(found);
}

void SpriteFrameCache::removeUnused() {
    std::erase_if(frames_, [this](const auto& named) {
        const Entry& entry = named.second;
        // A count of 1 is the reference held by this map alone.
        const bool unused = !entry.frame || entry.frame->count() == 1;
        if (unused)
            complete_.erase(entry.sheet);
        return unused;
    });
}

void SpriteFrameCache::removeAll() {
    frames_.clear();
    complete_.clear();
}

} // namespace qelvo::engine
