/*
 * Swaps the path of a missing PNG for that of its JPEG, and after decoding writes the separately
 * stored alpha into the pixels.
 */
#include "Core/Represent/AlphaMaskManager.h"

#include "Engine/Files/Files.h"
#include "Engine/Textures/Image.h"

#include <string_view>

namespace qelvo {

namespace {

constexpr std::string_view pngEnding = ".png", jpegEnding = ".m.jpg", root = "client/";

} // namespace

bool AlphaMaskManager::changePath(std::string& path) {
    const engine::Files& files = engine::Files::instance();
    const size_t ending = path.rfind(pngEnding);
    if (ending == path.npos || files.exists(path))
        return false;

    const std::string jpeg = std::string(path).replace(ending, pngEnding.size(), jpegEnding);
    if (!files.exists(jpeg))
        return false;
    path = files.fullPath(jpeg);
    return true;
}

void AlphaMaskManager::handleImage(const std::string& path, engine::Image& image) {
    const size_t folder = path.find(root), ending = path.rfind(jpegEnding);
    if (folder == path.npos || ending == path.npos || ending < folder)
        return;

    std::string maskPath = path;
    // The ending is replaced before the folder goes in, since the insertion would shift `ending`.
    // What stands before the root is kept: "/app/client/images/a.m.jpg" gives
    // "/app/client/masks/images/a.mask".
    maskPath.replace(ending, jpegEnding.size(), ".mask").insert(folder + root.size(), "masks/");
    if (const engine::Bytes mask = engine::Files::instance().read(maskPath))
        applyMask({mask.data(), mask.size()}, image);
}

void AlphaMaskManager::applyMask(std::span<const uint8_t> mask, engine::Image& image) {
    image.premultiplied = true;

    size_t alpha = 3; // of the next pixel
    for (; mask.size() >= 3; mask = mask.subspan(3)) {
        // Bytes 2C 01 80 set alpha 128 on the next 300 pixels (0x2C + 0x01 * 256). A run of 0 sets
        // nothing, and one or two bytes left at the end are ignored.
        for (int run = mask[0] | mask[1] << 8; run > 0 && alpha < image.rgba.size(); --run, alpha += 4)
            image.rgba[alpha] = mask[2];
    }
}

} // namespace qelvo
