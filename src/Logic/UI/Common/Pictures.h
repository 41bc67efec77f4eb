#pragma once

#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

/// Gives a sprite its picture. A null sprite, such as a member that the layout lacks, is fine.
namespace qelvo {

/// From a file. False, and the sprite as it was, when there is no such picture.
bool load_picture(engine::Sprite* sprite, const std::string& path);
/// The same, and shows the sprite exactly when that worked.
bool show_picture(engine::Sprite* sprite, const std::string& path);
/// From the image table: a file or a frame.
bool load_picture_key(engine::Sprite* sprite, const char* key);
/// Leaves the sprite without a picture and without size. Its children stay.
void clear_picture(engine::Sprite* sprite);

} // namespace qelvo
