#include "Logic/UI/Wnd/Login/UILoading.h"

#include "Engine/Drawing/NineSlice.h"

#include <algorithm>

namespace qelvo {

UILoading::UILoading() {
    bind("spr9Front", spr9Front);
}

/// In the layout file the bar is full.
void UILoading::onLoaded() {
    const engine::Size full = spr9Front->getContentSize();
    barHeight = static_cast<int>(full.height);
    onePercentWidth = static_cast<int>(full.width) / 100;
}

void UILoading::setPercent(int percent) {
    const int width = std::clamp(percent, 0, 100) * onePercentWidth;
    spr9Front->setVisible(width > 0);
    spr9Front->setContentSize({static_cast<float>(width), static_cast<float>(barHeight)});
}

} // namespace qelvo
