#pragma once

#include "Foundation/Singleton.h"

#include <cstdint>
#include <span>
#include <string>

namespace qelvo {

namespace engine {
struct Image;
} // namespace engine

/// Lets a large picture ship as a JPEG with its alpha in a file of its own: "client/images/a.png" is then
/// "client/images/a.m.jpg", with premultiplied colours, and "client/masks/images/a.mask". The texture cache
/// calls it, on whichever thread decodes.
class AlphaMaskManager : public Singleton<AlphaMaskManager, AlphaMaskManager> {
public:
    /// Before a picture is read. True when a JPEG stands for a missing PNG; `path` is then the JPEG's.
    bool changePath(std::string& path);
    /// After it was decoded. Without its mask the picture stays opaque.
    void handleImage(const std::string& path, engine::Image& image);

    /// A mask is a row of runs, three bytes each: a number of pixels, low byte first, and their alpha.
    /// What reaches beyond the picture is left out.
    static void applyMask(std::span<const uint8_t> mask, engine::Image& image);
};

} // namespace qelvo
