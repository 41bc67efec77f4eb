#pragma once

#include "Engine/Base/Geometry.h"
#include "Engine/Textures/Image.h"

#include <string>

namespace qelvo::engine {

class Node;

/// A window off screen for tests that look at pixels. One GL context serves all tests of a program.
namespace canvas {

constexpr int width = 160, height = 120;

/// Makes the GL context, for tests that need it before the first `draw`.
void open();
/// Shows the node alone, in a scene of its own, and returns the picture of one frame.
Image draw(Node* node);
/// At a point in design points, y up.
Color4 pixel(const Image& picture, float x, float y);
/// A picture without a file, as texture source: `pixels` top row first.
Image picture(int width, int height, const std::vector<Color4>& pixels);
/// All of one colour.
Image plain(int width, int height, Color4 color);

/// As a phone does when the application comes back.
void loseContext();

} // namespace canvas

} // namespace qelvo::engine
