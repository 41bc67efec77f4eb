#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {

/// The root of what the director shows; as large as the window.
class Scene : public Node {
public:
    Scene();
    bool init() override;
};

} // namespace qelvo::engine
