#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo {

/// Draws nothing outside its own box. Inside another clip that it doesn't touch, that one alone counts.
class UIClipNode : public engine::Node {
public:
    void visit() override;
};

} // namespace qelvo
