#pragma once

#include "Engine/Base/Geometry.h"

#include <map>
#include <string>
#include <vector>

namespace qelvo {

enum class UIStyleStringHorizonAlignment { Left, Center, Right };

/// How text outside any tag looks.
struct UIStyleStringAttriField {
    std::string font = "Helvetica-Bold";
    float fontSize = 22;
    engine::Color4 color = {255, 255, 255, 255};
    engine::Color4 shadowColor = {0, 0, 0, 255};
    float shadowX = 1.5f, shadowY = -1.5f;
    float shadowBlur = 0;
    UIStyleStringHorizonAlignment hAlignment = UIStyleStringHorizonAlignment::Left;
};

/// A stretch of text with a style of its own. Start and length count characters, not bytes.
struct UIStyleStringAttri {
    int start = 0;
    int length = 0;
    std::map<std::string, std::string> attriMap; // the renderer knows what the names mean
};

/// A text as the renderer takes it, and the sizes that it gives back.
struct UIStyleString {
    std::string plainText;
    float boundWidth = 0, boundHeight = 0; // the box that the text must fit into; 0 for no limit
    float realBoundWidth = 0, realBoundHeight = 0;
    float shadowFixedX = 0; // how far the shadow shifts the text in its picture
    UIStyleStringAttriField defaultAttri;
    std::vector<UIStyleStringAttri> attris;

    void clearAttris() { attris.clear(); }
};

} // namespace qelvo
