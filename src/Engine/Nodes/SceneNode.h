#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {

/// The root of what the director shows; as large as the window.
class SceneNode : public Node {
public:
    SceneNode();
    bool init() override;
};

} // namespace qelvo::engine
