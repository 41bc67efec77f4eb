#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class NineSlice;
}

namespace qelvo {

/// A bar for whatever takes long.
class UILoading : public UIWndBase {
public:
    UILoading();

    void onLoaded() override;

private:
    engine::Node* layerBar = nullptr;
    engine::NineSlice* spr9Back = nullptr;
    engine::NineSlice* spr9Front = nullptr;
    int barHeight = 0;
    int onePercentWidth = 0;
};

} // namespace qelvo
