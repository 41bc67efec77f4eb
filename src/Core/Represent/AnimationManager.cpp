/*
 * Builds sprite animations out of table rows and JSON sprite sheets. init() stores only the rows;
 * the first lookup of an id through find() reads its sheet for the frame names and the texture
 * path, and later lookups reuse both. With the names createSpriteFrames() fetches the frames from
 * the shared cache, and animate_of() spreads the duration over them. init() has to come first, as
 * it fills the map that the lookups search.
 */
#include "Core/Represent/AnimationManager.h"

#include "Core/Represent/OffsetAnimate.h"
#include "Engine/Base/LogWatch.h"
#include "Engine/Files/Files.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/SharedObject.h"
#include "Foundation/Values.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace qelvo {

namespace {

using Frames = std::vector<engine::Ref<engine::SpriteFrame>>;

std::shared_ptr<OffsetAnimate> animate_of(Frames frames, float duration, bool loop) {
    // Divides by the frames actually found, so that the total length holds: 1.2 seconds over 12
    // frames give 0.1 each, over 10 they give 0.12. The count must be taken before the frames are
    // moved away below.
    const float delay = frames.empty() ? 0 : duration / static_cast<float>(frames.size());
    const auto animation = engine::Ref<engine::Animation>::adopt(
        new engine::Animation(std::move(frames), delay, loop ? engine::Animation::endless : 1));
    auto animate = make_shared_ccobject<OffsetAnimate>();
    animate->init(animation.get());
    return animate;
}

/// run_2 comes before run_10.
bool plays_before(const std::string& a, const std::string& b) {
    // Length decides before the letters do, which sorts numbers without leading zeros as long as
    // the names share the rest.
    return a.size() != b.size() ? a.size() < b.size() : a < b;
}

} // namespace

bool AnimationManager::init(TabFile& table) {
    static const auto fields = RowFields<AnimationInfo>()
                                   .col("animation_id", &AnimationInfo::id)
                                   .col("plist_path", &AnimationInfo::sheetPath)
                                   .col("duration", &AnimationInfo::duration);
    // Also drops the names read from the sheets, so each sheet is read anew at its next lookup.
    animations.clear();
    read_rows(table, fields, [this](AnimationInfo& info) {
        const int id = info.id;
        animations.emplace(id, Entry{std::move(info), false, {}, {}});
    });
    return true;
}

std::shared_ptr<engine::Animate> AnimationManager::createAnimation(int id, bool loop, bool randomStart) {
    const Entry* entry = find(id);
    return entry ? createAnimateById(*entry, loop, randomStart) : createEmptyAnimate(loop);
}

std::shared_ptr<engine::Animate> AnimationManager::createAnimateById(
    const Entry& entry, bool loop, bool randomStart) {
    const auto animate = animate_of(createSpriteFrames(entry), entry.info.duration, loop);
    if (randomStart)
        animate->setStart(entry.info.duration * random.nextFloat());
    return animate;
}

std::shared_ptr<engine::Animate> AnimationManager::createEmptyAnimate(bool loop) {
    return animate_of({}, 0, loop);
}

Frames AnimationManager::getAnimationFrames(int id) {
    const Entry* entry = find(id);
    return entry ? createSpriteFrames(*entry) : Frames();
}

Frames AnimationManager::createSpriteFrames(const Entry& entry) {
    auto& cache = engine::SpriteFrameCache::instance();
    cache.addSheet(entry.info.sheetPath);
    Frames frames;
    frames.reserve(entry.frameNames.size());
    for (const std::string& name : entry.frameNames) {
        // A name that the cache doesn't know is skipped, not kept as a null frame.
        if (engine::SpriteFrame* frame = cache.find(name))
            frames.emplace_back(frame);
    }
    return frames;
}

engine::Texture* AnimationManager::getAnimationTexture(int id) {
    const std::string path = getAnimationTexturePath(id);
    return path.empty() ? nullptr : engine::Textures::instance().load(path);
}

std::string AnimationManager::getAnimationTexturePath(int id) {
    const Entry* entry = find(id);
    return entry ? entry->texturePath : std::string();
}

void AnimationManager::getAllAnimationInfo(std::vector<AnimationInfo>& infos) const {
    infos.clear();
    infos.reserve(animations.size());
    for (const auto& [id, entry] : animations)
        infos.push_back(entry.info);
}

const AnimationManager::Entry* AnimationManager::find(int id) {
    auto* found = find_in(animations, id);
    // Id 0 counts as unknown even if the table has a row for it.
    if (id == 0 || !found) {
        engine::note_missing("animation", id);
        return nullptr;
    }
    Entry& entry = *found;
    // Marked before the reading, so a sheet that can't be read isn't tried again at each lookup
    // until init() runs anew. Its entry then has no names and no texture path.
    if (!std::exchange(entry.sheetRead, true))
        initFrameNames(entry);
    return &entry;
}

void AnimationManager::initFrameNames(Entry& entry) {
    const auto& files = engine::Files::instance();
    const auto sheet = files.readJson(entry.info.sheetPath);
    if (!sheet.is_object())
        return;
    if (const auto frames = sheet.find("frames"); frames != sheet.end() && frames->is_object()) {
        for (const auto& frame : frames->items())
            entry.frameNames.push_back(frame.key());
        std::ranges::sort(entry.frameNames, plays_before);
    }
    // The picture's name is taken relative to the sheet, so the sheet's full path is resolved
    // first. Without a usable name texturePath stays empty, and getAnimationTexture() gives null.
    if (const auto metadata = sheet.find("metadata"); metadata != sheet.end() && metadata->is_object()) {
        const auto name = metadata->find("textureFileName");
        if (name != metadata->end() && name->is_string() && !name->get_ref<const std::string&>().empty())
            entry.texturePath =
                files.fullPathBeside(files.fullPath(entry.info.sheetPath), name->get<std::string>());
    }
}

} // namespace qelvo
