#pragma once

#include <functional>
#include <string>

namespace qelvo {

/// Why a button can't be used at present: what it does when it is pressed all the same. Empty when it can.
///
///     enable_unless(btnSweep, left < 1 ? refuse_with(text("SWEEP_NO_COUNT")) : Refusal());
using Refusal = std::function<void()>;

/// Shows these words as a toast.
Refusal refuse_with(std::string words);
/// Says that vitality is short, and offers the shop.
Refusal refuse_offering_vitality();

/// For a UIControlButton or a UIDiamondButton.
template<class Button> void enable_unless(Button* button, Refusal refusal) {
    const bool enabled = !refusal;
    button->setEnabled(enabled, std::move(refusal));
}

} // namespace qelvo
