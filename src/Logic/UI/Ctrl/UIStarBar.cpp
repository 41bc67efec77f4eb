/*
 * Lays out up to six optional star sprites, centred while they fit and squeezed together when they
 * don't.
 */
#include "Logic/UI/Ctrl/UIStarBar.h"

#include "Engine/Drawing/Sprite.h"

#include <algorithm>

namespace qelvo {

UIStarBar::UIStarBar() {
    bindOptional("sprStar%d", sprStars);
}

void UIStarBar::onLoaded() {
    setTouchShield(false);
}

void UIStarBar::setStarCount(int count) {
    if (!sprStars[0])
        return;

    const float room = getContentSize().width;
    const float star = sprStars[0]->getContentSize().width;
    const int shown = std::max(count, 0);
    float step = star;
    float x = (room - static_cast<float>(shown) * star) / 2;
    // In a room of 100, three stars of 20 start at 20. Six would start at -10, so they start at 0
    // with a step of (100 - 20) / 5 = 16, and the last ends at 100.
    if (x < 0) {
        x = 0;
        // A single star has no gap to divide by.
        if (shown >= 2)
            step = (room - star) / static_cast<float>(shown - 1);
    }

    const float y = sprStars[0]->getPosition().y;
    // The row ends at the first sprite the layout lacks.
    for (int i = 0; i < 6 && sprStars[i]; ++i) {
        sprStars[i]->setVisible(i < shown);
        if (i < shown)
            sprStars[i]->setPosition(x + static_cast<float>(i) * step, y);
    }
}

void UIStarBar::setStarColor(engine::Color3 color) {
    for (engine::Sprite* star : sprStars)
        if (star)
            star->setColor(color);
}

void UIStarBar::setStarOpacity(uint8_t opacity) {
    for (engine::Sprite* star : sprStars)
        if (star)
            star->setOpacity(opacity);
}

} // namespace qelvo
