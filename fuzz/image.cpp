/*
 * Decodes the input as a picture, which must then hold four bytes for each pixel.
 */
#include "Engine/Textures/Image.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const auto image = qelvo::engine::decode_image({data, size});
    if (image && image->rgba.size() != size_t{4} * image->width * image->height)
        __builtin_trap();
    return 0;
}
