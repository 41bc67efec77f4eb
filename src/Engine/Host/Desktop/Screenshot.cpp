/*
 * Reads the pixels back from the current GL context, turns them over and writes them as an opaque
 * PNG.
 */
#include "Engine/Host/Desktop/Screenshot.h"

#include "Engine/Textures/Image.h"

#include <GLES2/gl2.h>

namespace qelvo::engine {

bool write_screenshot(Size pixels, const std::string& path) {
    Image image{
        .width = static_cast<int>(pixels.width), .height = static_cast<int>(pixels.height), .rgba = {}};
    // With four bytes a pixel, rows fit GL's default alignment and have no padding.
    const size_t row = size_t{4} * image.width;
    std::vector<uint8_t> upsideDown(row * image.height);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    // GL's first row is the lowest: of three rows, 2 is appended first, then 1 and 0.
    for (int y = image.height - 1; y >= 0; --y)
        image.rgba.insert(image.rgba.end(), &upsideDown[y * row], &upsideDown[y * row] + row);
    // What shines through the surface is of no interest.
    for (size_t alpha = 3; alpha < image.rgba.size(); alpha += 4)
        image.rgba[alpha] = 255;
    return write_png(image, path);
}

} // namespace qelvo::engine
