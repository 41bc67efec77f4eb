#pragma once

#include "Engine/Nodes/Layer.h"

namespace qelvo {

/// A part of a layout that keeps touches from what lies below it.
class UILayer : public engine::Layer {
public:
    bool init() override;
    bool onTouchBegan(engine::Touch& touch) override;
};

} // namespace qelvo
