#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Logic/UI/UIBase.h"

namespace qelvo {

/// The name of an area in two scripts, and the levels for which it is meant. It fades as one.
class UIMissionNameCard : public engine::ColorNode, public UIBase {
public:
    UIMissionNameCard();
    bool init() override;

    void setAreaId(int areaId);

    void onNodeLoaded(engine::Node*, engine::NodeLoader*) override {}

private:
    engine::Sprite* sprChineseName = nullptr;
    engine::Sprite* sprEnglishName = nullptr;
    UIStyleLabelTTF* lblLevel = nullptr;
};

} // namespace qelvo
