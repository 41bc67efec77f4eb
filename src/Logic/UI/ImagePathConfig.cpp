/*
 * Turns keys, or "frame,sheet" strings, into sprite frames. `init` fills a list of picture places
 * and a tree that gives each key its index there; `forKey` goes through both. `find_frame` then
 * asks the shared frame cache, and reads the sheet only if the frame isn't in it yet.
 */
#include "Logic/UI/ImagePathConfig.h"

#include "Engine/Base/LogWatch.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Strings.h"

namespace qelvo {

namespace {

struct ImageRow {
    std::string key, path;
};

// "icon" becomes a file, "icon,sheet" the frame `icon` of `sheet`. Three or more parts give kind
// `none`.
ImageInfo parse(const std::string& path) {
    const auto parts = strings::split(path, ',');
    if (parts.size() == 1)
        return {ImageInfo::file, parts[0], ""};
    if (parts.size() == 2)
        return {ImageInfo::frame, parts[0], parts[1]};
    return {};
}

engine::SpriteFrame* find_frame(const ImageInfo& info) {
    auto& frames = engine::SpriteFrameCache::instance();
    engine::SpriteFrame* frame = frames.find(info.path);
    // A file's path is looked up as well, but when the cache doesn't have it nothing is loaded or
    // noted.
    if (frame || info.kind != ImageInfo::frame)
        return frame;
    if (frames.addSheet(info.sheet))
        frame = frames.find(info.path);
    if (!frame)
        engine::note_missing("frame", info.path);
    return frame;
}

} // namespace

bool ImagePathConfig::init() {
    static const auto fields =
        RowFields<ImageRow>().col("key", &ImageRow::key).col("image_path", &ImageRow::path);

    imageTable.clear();
    keyIndex.clear();
    TabFile table;
    if (table.open("client/settings/ui/image_path.txt"))
        read_rows(table, fields, [this](const ImageRow& row) {
            // The size before `push_back` is the index that the new entry gets, so these two lines
            // must keep their order.
            keyIndex.insertTreeNode(row.key.c_str(), static_cast<int>(imageTable.size()));
            imageTable.push_back(parse(row.path));
        });
    return true;
}

engine::SpriteFrame* ImagePathConfig::getSprFrame(const char* key) const {
    return find_frame(forKey(key));
}

engine::SpriteFrame* ImagePathConfig::getSprFrameByPath(const std::string& path) {
    return find_frame(parse(path));
}

const ImageInfo& ImagePathConfig::forKey(const char* key) const {
    // Static because a reference to it is returned. References into the table hold only until
    // `init` runs again.
    static const ImageInfo unknown;
    const int index = keyIndex.searchTreeIndex(key);
    if (index < 0 && key)
        engine::note_missing("image key", key);
    return index < 0 ? unknown : imageTable[static_cast<size_t>(index)];
}

} // namespace qelvo
