#pragma once

#include "Engine/Base/Geometry.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace qelvo::engine {

/// A decoded picture: four bytes a pixel, top row first. Plain data, so any thread may decode.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;
    /// Colours are multiplied by alpha. PNGs are, on decoding; JPEGs are opaque and not marked.
    bool premultiplied = false;

    Size size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
};

/// Recognises PNG and JPEG by their first bytes. Nothing for anything else, damaged or absurdly large.
std::optional<Image> decode_image(std::span<const uint8_t> bytes);
bool write_png(const Image& image, const std::string& path);
/// Alpha is dropped.
bool write_jpeg(const Image& image, const std::string& path);

} // namespace qelvo::engine
