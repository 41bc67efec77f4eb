#pragma once

#include "Engine/Nodes/ColorNode.h"

namespace qelvo {

/// A group that fades and is tinted as one.
class UINodeRGBA : public engine::ColorNode {
public:
    bool init() override;

    /// On, the opacity reaches every node below, also through those that don't pass theirs on.
    void setUpdateAllNodeDisplayedOpacityEnable(bool on) { reachesAll = on; }

    void updateDisplayedOpacity(uint8_t parentOpacity) override;

private:
    bool reachesAll = false;
};

} // namespace qelvo
