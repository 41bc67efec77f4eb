#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A rating of up to six stars, in a row around the middle.
class UIStarBar : public UIWndBase {
public:
    UIStarBar();

    /// Stars that find no room next to each other overlap.
    void setStarCount(int count);
    void setStarColor(engine::Color3 color);
    void setStarOpacity(uint8_t opacity);

    void onLoaded() override;

private:
    engine::Sprite* sprStars[6] = {};
};

} // namespace qelvo
