#pragma once

#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

/// A button whose title has a shadow, which every title has by now. Layout files don't name it.
class UIButtonShadow : public UIControlButton {};

using UIButtonShadowLoader = engine::LoaderOf<UIButtonShadow, UIControlButtonLoader>;

} // namespace qelvo
