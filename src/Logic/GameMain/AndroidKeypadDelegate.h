#pragma once

#include "Engine/Input/Keypad.h"

namespace qelvo {

/// The phone's back key asks whether to quit, wherever the player is.
class AndroidKeypadDelegate : public engine::KeypadDelegate {
public:
    void keyBackClicked() override;
};

} // namespace qelvo
