#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

#include <map>
#include <string>
#include <tuple>

namespace qelvo {

class UIStyleLabelTTF;

/// Tells a list how high a styled text will be before its row exists. A table asks for every row at each
/// reload, so each text is measured only once.
class TextHeights {
public:
    TextHeights();
    ~TextHeights();

    /// `dimensions` are those of the label that will show it.
    float of(const std::string& text, float fontSize, engine::Size dimensions);

private:
    engine::Ref<UIStyleLabelTTF> label;
    std::map<std::tuple<std::string, float, float, float>, float> known;
};

} // namespace qelvo
