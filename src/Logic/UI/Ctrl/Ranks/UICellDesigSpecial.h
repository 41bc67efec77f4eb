#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo::engine {
class SpriteFrame;
} // namespace qelvo::engine

namespace qelvo {

/// A special effect of a designation: what it does, and what unlocks it.
class UICellDesigSpecial : public UICellBase {
public:
    UICellDesigSpecial();

    const char* getName() const override { return "cell_designation_special"; }

    /// Without `stateFrame` the mark stays as it is.
    void setProperty(const std::string& name, const std::string& condition, const std::string& desc,
        engine::Color3 conditionColor, engine::Color3 descColor, engine::SpriteFrame* stateFrame,
        bool backVisible);

private:
    UIStyleLabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblCondition = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
    engine::Sprite* sprState = nullptr;
    engine::Node* nodeBack = nullptr;
};

} // namespace qelvo
