#include "Engine/Textures/SpriteFrameCache.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Textures/TextureCache.h"

#include <nlohmann/json.hpp>

namespace qelvo::engine {

namespace {

using Json = nlohmann::ordered_json;

const Json& member(const Json& object, const char* key) {
    static const Json none;
    const auto found = object.find(key);
    return object.is_object() && found != object.end() ? *found : none;
}

/// As many numbers as asked for, or nothing.
template <size_t Count> std::optional<std::array<float, Count>> numbers(const Json& list) {
    if (!list.is_array() || list.size() != Count)
        return {};
    std::array<float, Count> values;
    for (size_t i = 0; i < Count; ++i) {
        if (!list[i].is_number())
            return {};
        values[i] = list[i].get<float>();
    }
    return values;
}

/// Null when the entry is malformed or reaches out of the texture.
Ref<SpriteFrame> read_frame(const Json& entry, Texture& texture) {
    const auto rect = numbers<4>(member(entry, "rect"));
    if (!rect)
        return nullptr;
    const auto [x, y, width, height] = *rect;
    const Json& rotatedEntry = member(entry, "rotated");
    const bool rotated = rotatedEntry.is_boolean() && rotatedEntry.get<bool>();
    const Size stored = rotated ? Size{height, width} : Size{width, height};
    if (!(x >= 0 && y >= 0 && width >= 0 && height >= 0 && x + stored.width <= texture.getContentSize().width &&
            y + stored.height <= texture.getContentSize().height))
        return nullptr;

    const auto offset = numbers<2>(member(entry, "offset")).value_or(std::array{0.f, 0.f});
    const auto size = numbers<2>(member(entry, "size")).value_or(std::array{width, height});
    return Ref<SpriteFrame>::adopt(new SpriteFrame(
        &texture, {x, y, width, height}, rotated, {offset[0], offset[1]}, {size[0], size[1]}));
}

} // namespace

SpriteFrameCache& SpriteFrameCache::instance() {
    static auto* cache = new SpriteFrameCache;
    return *cache;
}

bool SpriteFrameCache::addSheet(const std::string& path) {
    const std::string full = Files::instance().fullPath(path);
    if (sheets_.contains(full))
        return true;

    const Json sheet = Files::instance().readJson(full);
    const Json& textureName = member(member(sheet, "metadata"), "textureFileName");
    const Json& frames = member(sheet, "frames");
    if (!textureName.is_string() || !frames.is_object()) {
        log("Not a sprite sheet: %s", full.c_str());
        return false;
    }
    const std::string texturePath = Files::instance().fullPathBeside(full, textureName.get<std::string>());
    Texture* texture = TextureCache::instance().load(texturePath);
    if (!texture)
        return false;

    for (const auto& [name, entry] : frames.items()) {
        if (frames_.contains(name))
            continue;
        if (auto frame = read_frame(entry, *texture))
            frames_[name] = std::move(frame);
        else
            log("Frame %s of %s is malformed", name.c_str(), full.c_str());
    }
    sheets_.insert(full);
    return true;
}

void SpriteFrameCache::add(const std::string& name, SpriteFrame* frame) { frames_[name] = frame; }

SpriteFrame* SpriteFrameCache::find(const std::string& name) const {
    const auto found = frames_.find(name);
    return found == frames_.end() ? nullptr : found->second.get();
}

// Whoever takes a frame away lets its sheet be read again. Sheets are few, so all of them may.

void SpriteFrameCache::remove(const std::string& name) {
    if (frames_.erase(name) > 0)
        sheets_.clear();
}

void SpriteFrameCache::removeUnused() {
    if (std::erase_if(frames_, [](const auto& entry) { return entry.second->count() == 1; }) > 0)
        sheets_.clear();
}

void SpriteFrameCache::removeAll() {
    frames_.clear();
    sheets_.clear();
}

} // namespace qelvo::engine
