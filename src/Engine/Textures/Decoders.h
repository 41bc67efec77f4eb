#pragma once

#include "Engine/Textures/Image.h"

namespace qelvo::engine {

/// The picture takes over `memory`, whatever is in it. Memory that has been used before saves the system from
/// handing out new pages, which can take longer than decoding.
std::optional<Image> decode_image(std::span<const uint8_t> bytes, std::vector<uint8_t> memory);

/// Decodes the kind of PNG that nearly all of a game's pictures are, 8-bit RGBA and not interlaced, several
/// times as fast as the PNG library does. False for any other kind, and for a damaged file.
bool decode_common_png(std::span<const uint8_t> bytes, Image& image);

/// A few bytes can claim any size, so the claim is checked before memory is taken for it.
bool is_reasonable_size(int64_t width, int64_t height);

/// Writes so many RGBA pixels with their colours multiplied by alpha. `to` may be `from`, or lie before it.
void premultiply(const uint8_t* from, size_t pixels, uint8_t* to);

} // namespace qelvo::engine
