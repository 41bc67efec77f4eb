#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {
class LabelTTF;
} // namespace qelvo::engine

namespace qelvo {

/// A diamond with a price, to be attached to a button.
class UIDiamondHint : public engine::Node {
public:
    /// False without the picture of a diamond.
    bool init() override;

    void setCostNumber(int diamonds);
    /// Of the number.
    void setColor(engine::Color3 color);

private:
    engine::LabelTTF* number = nullptr;
};

} // namespace qelvo
