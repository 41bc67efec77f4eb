#pragma once

#include "Foundation/TextFormat.h"

#include <string>

namespace qelvo::engine {
class NineSlice;
class Sprite;
} // namespace qelvo::engine

/// Gives a sprite its picture. A null sprite, such as a member that the layout lacks, is fine.
namespace qelvo {

/// The image table's file for the key, or its "frame,sheet"; empty for an unknown one.
std::string image_path(const char* key);
/// The same for a key that stands for many files, such as "frame_%d.png".
template<class... Args> std::string image_path(const char* key, const Args&... args) {
    return text_format(image_path(key), args...);
}

/// From a file or a "frame,sheet". False, and the sprite as it was, when there is no such picture.
bool load_picture(engine::Sprite* sprite, const std::string& path);
bool load_picture(engine::NineSlice& ground, const std::string& path);
/// The same, and shows the sprite exactly when that worked.
bool show_picture(engine::Sprite* sprite, const std::string& path);
/// The same, and a sprite that gets no new picture doesn't keep the old one.
void replace_picture(engine::Sprite* sprite, const std::string& path);
/// From the image table: a file or a frame.
bool load_picture_key(engine::Sprite* sprite, const char* key);
/// The same, and shows the sprite exactly when that worked. An empty key hides it.
bool show_picture_key(engine::Sprite* sprite, const std::string& key);
/// Leaves the sprite without a picture and without size. Its children stay.
void clear_picture(engine::Sprite* sprite);

} // namespace qelvo
