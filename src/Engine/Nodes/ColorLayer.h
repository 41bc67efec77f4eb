#pragma once

#include "Engine/Nodes/Layer.h"

namespace qelvo::engine {

/// A filled rectangle. Passes neither colour nor opacity on.
class ColorLayer : public Layer {
public:
    bool init() override { return init(Color4{0, 0, 0, 0}); }
    bool init(Color4 color);
    bool init(Color4 color, Size size);

    void draw() override;
};

} // namespace qelvo::engine
