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

    struct Property {
        std::string name, condition, desc;
        engine::Color3 conditionColor, descColor;
        engine::SpriteFrame* stateFrame; // without one the mark stays as it is
        bool backVisible;
    };
    void setProperty(const Property& property);

private:
    UIStyleLabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblCondition = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
    engine::Sprite* sprState = nullptr;
    engine::Node* nodeBack = nullptr;
};

} // namespace qelvo
