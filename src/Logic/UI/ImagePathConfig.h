#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/IO/File/TabFile/DictionaryTree.h"

#include <string>
#include <vector>

namespace qelvo::engine {
class SpriteFrame;
} // namespace qelvo::engine

namespace qelvo {

/// Where a picture is: a file of its own, or a frame in a sheet.
struct ImageInfo {
    enum Kind { none = -1, file = 0, frame = 1 };
    Kind kind = none;
    std::string path;  // the file's, or the frame's name
    std::string sheet; // that defines the frame
};

/// Finds pictures by key, so that code names no files. Keys are letters and underscores, of any case.
class ImagePathConfig : private virtual FinalClass<ImagePathConfig, true> {
public:
    /// Without its table, no key is known.
    bool init();

    /// The picture's file, or for a frame its name. Empty for an unknown key.
    std::string getImageSrcPath(const char* key) const { return forKey(key).path; }
    /// Reads the frame's sheet when needed. Null for unknown keys and for files.
    engine::SpriteFrame* getSprFrame(const char* key) const;
    /// The same for "frame,sheet".
    static engine::SpriteFrame* getSprFrameByPath(const std::string& path);
    /// Of kind `none` for an unknown key.
    const ImageInfo& forKey(const char* key) const;

private:
    std::vector<ImageInfo> imageTable;
    DictionaryTree keyIndex;
};

} // namespace qelvo
