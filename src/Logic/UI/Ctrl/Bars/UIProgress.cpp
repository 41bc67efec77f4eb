/*
 * Scales a nine-slice fill to a value's share of its room, after bringing both numbers into the
 * range from 0 to the maximum.
 */
#include "Logic/UI/Ctrl/Bars/UIProgress.h"

#include "Engine/Drawing/NineSlice.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

namespace qelvo {

UIProgress::UIProgress() {
    bind("spr9Progress", spr9Progress);
    bind("layerProgress", layerProgress);
}

void UIProgress::onLoaded() {
    spr9Progress->setVisible(false);
}

void UIProgress::setProgress(int& value, int& maximum) {
    constexpr int lowest = -std::numeric_limits<int>::max(); // the one below has no positive twin
    maximum = std::abs(std::max(maximum, lowest));
    value = std::min(std::abs(std::max(value, lowest)), maximum);

    spr9Progress->setVisible(value > 0);
    // Leaving here also covers a maximum of 0, since the value is capped to it. Values of -30 and
    // 120 become 30 and 120, a quarter of the width.
    if (value == 0)
        return;
    engine::Size size = layerProgress->getContentSize();
    size.width *= static_cast<float>(value) / static_cast<float>(maximum);
    spr9Progress->setPreferredSize(size);
}

} // namespace qelvo
