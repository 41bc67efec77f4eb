#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo {

/// Turns its children step by step and flattens them, like a disc on the ground that is seen from the side.
class UIRotate3DNode : public engine::Node {
public:
    int angle = 0; // degrees
    float xScale = 1, yScale = 1;
    float interval = 0.05f; // seconds between steps
    int step = 10;          // degrees

    /// Off at first.
    void setEnable(bool on);

private:
    void turn();
};

} // namespace qelvo
