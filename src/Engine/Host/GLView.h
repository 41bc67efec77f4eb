#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo::engine {

/// A surface to draw on. Its GL ES context is the current one from the start until the view dies.
class GLView {
public:
    virtual ~GLView() = default;

    /// In pixels.
    virtual Size getFrameSize() const = 0;
    /// Shows what has been drawn.
    virtual void swap() = 0;
};

} // namespace qelvo::engine
