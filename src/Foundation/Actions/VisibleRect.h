#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo {

/// The part of the screen that can be seen, in design points. Worked out once, when first asked for after the
/// window has a size; it never changes afterwards.
class VisibleRect {
public:
    static const engine::Rect& getVisibleRect();

    static const engine::Point& leftTop();
    static const engine::Point& leftCenter();
    static const engine::Point& leftBottom();
    static const engine::Point& centerTop();
    static const engine::Point& center();
    static const engine::Point& centerBottom();
    static const engine::Point& rightTop();
    static const engine::Point& rightCenter();
    static const engine::Point& rightBottom();
};

} // namespace qelvo
