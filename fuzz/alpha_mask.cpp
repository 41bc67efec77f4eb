// A mask for a picture whose size the first two bytes give. It may change alpha, and nothing else.
#include "Core/Represent/AlphaMaskManager.h"
#include "Engine/Textures/Image.h"

#include <cstdlib>

using namespace qelvo;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size < 2)
        return 0;

    constexpr uint8_t grey = 77;
    const int width = data[0] % 32, height = data[1] % 32; // larger ones only take longer
    engine::Image image{width, height, std::vector<uint8_t>(static_cast<size_t>(4 * width * height), grey)};
    AlphaMaskManager::applyMask({data + 2, size - 2}, image);

    for (size_t i = 0; i < image.rgba.size(); ++i) {
        if (i % 4 != 3 && image.rgba[i] != grey)
            std::abort();
    }
    return 0;
}
