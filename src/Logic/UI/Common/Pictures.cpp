/*
 * Finds pictures by path or by key of the image table and puts them on sprites. A path is either a
 * plain file or a frame and its sheet joined by a comma, and its ending decides which way it is
 * loaded. The show functions tie visibility to the result of loading, while the replacing one
 * empties the sprite on failure.
 */
#include "Logic/UI/Common/Pictures.h"

#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

namespace {

/// By the sheet's ending: the path of a downloaded picture may have a comma too.
bool is_frame(const std::string& path) {
    return path.ends_with(".json");
}

} // namespace

std::string image_path(const char* key) {
    const ImageInfo& image = client().imagePathConfig.forKey(key);
    // The comma form built here ends with the sheet's name, which is what is_frame looks at later.
    return image.kind == ImageInfo::frame ? image.path + ',' + image.sheet : image.path;
}

bool load_picture(engine::Sprite* sprite, const std::string& path) {
    // Stops before either loader is called, so the sprite keeps its picture.
    if (!sprite || path.empty())
        return false;
    return is_frame(path) ? sprite->initWithSpriteFrame(ImagePathConfig::getSprFrameByPath(path))
                          : sprite->initWithFile(path);
}

bool load_picture(engine::NineSlice& ground, const std::string& path) {
    // There is no check for an empty path here, unlike for sprites.
    return is_frame(path) ? ground.init(ImagePathConfig::getSprFrameByPath(path)) : ground.init(path);
}

bool show_picture(engine::Sprite* sprite, const std::string& path) {
    const bool loaded = load_picture(sprite, path);
    // The sprite may be null even here, since loading reports that as a plain failure.
    if (sprite)
        sprite->setVisible(loaded);
    return loaded;
}

void replace_picture(engine::Sprite* sprite, const std::string& path) {
    if (!load_picture(sprite, path))
        clear_picture(sprite);
}

bool load_picture_key(engine::Sprite* sprite, const char* key) {
    const ImagePathConfig& images = client().imagePathConfig;
    // Files take the way by path, with its checks for null and empty. Frames are fetched by key,
    // without building a path first.
    if (images.forKey(key).kind != ImageInfo::frame)
        return load_picture(sprite, images.getImageSrcPath(key));
    engine::SpriteFrame* frame = images.getSprFrame(key);
    return sprite && frame && sprite->initWithSpriteFrame(frame);
}

bool show_picture_key(engine::Sprite* sprite, const std::string& key) {
    // An empty key never reaches the table.
    const bool loaded = !key.empty() && load_picture_key(sprite, key.c_str());
    if (sprite)
        sprite->setVisible(loaded);
    return loaded;
}

void clear_picture(engine::Sprite* sprite) {
    if (!sprite)
        return;
    sprite->setTexture(nullptr);
    // Dropping the texture alone isn't enough; the empty rectangle takes away the size as well.
    sprite->setTextureRect({});
}

} // namespace qelvo
