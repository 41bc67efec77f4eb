#pragma once

#include "pictures/Paint/Canvas.h"

#include <filesystem>
#include <string>
#include <vector>

/// Sheets of animations. The game plays all frames that a sheet's description names, so each animation has a
/// description of its own; several may share a picture.
namespace pictures {

/// A picture without its transparent border.
struct Cutout {
    /// `origin` is the place of the canvas that will lie on the sprite's position.
    Cutout(const Canvas& canvas, Point origin);

    qelvo::engine::Image image;
    Point offset; // from the origin to the middle of the image, y up
};

struct Clip {
    std::string name;
    std::vector<size_t> frames; // which cutouts, in playing order
};

/// Writes the picture NAME.png, and CLIP.json for each clip.
bool write_clips(const std::vector<Cutout>& cutouts, const std::vector<Clip>& clips,
    const std::filesystem::path& folder, const std::string& name);

} // namespace pictures
