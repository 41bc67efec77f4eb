#include "Logic/UI/Wnd/Login/UILoading.h"

#include "Engine/Drawing/NineSlice.h"

namespace qelvo {

UILoading::UILoading() {
    bindOptional("layerBar", layerBar);
    bindOptional("spr9Back", spr9Back);
    bind("spr9Front", spr9Front);
}

/// In the layout file the bar is full.
void UILoading::onLoaded() {
    const engine::Size full = spr9Front->getContentSize();
    barHeight = static_cast<int>(full.height);
    onePercentWidth = static_cast<int>(full.width) / 100;
}

} // namespace qelvo
