#pragma once

#include "Logic/Managers/TriggerControl.h"

namespace qelvo {

class UIWndBase;

/// Small pulsing marks on buttons that point at something worth doing. A table says which buttons of which
/// windows belong to a hint; they are marked while the hint is pending.
class HintManager : public TriggerControl {
public:
    enum HintType {
        skillPoints,
        carnivalAward,
        petEvolve,
        petFoster,
        newMessage = 5,
        freeLottery,
        petUpgrade,
        coinPets,
        nearbySearch = 10,
        designation,
    };

    bool init() { return true; }

    /// Finds out whether there is something to point at. Does nothing while the function behind it is locked.
    void onRefreshHint(int /*type*/) {}
    /// The player has seen it.
    void closeHint(int /*type*/) {}
    /// Marks the buttons of this window as things stand now.
    void refreshHintState(UIWndBase* /*window*/) {}

    // Stories don't start hints.
    void setOnFinished(std::function<void()>) override {}
    void startFromId(int, std::function<void()>) override {}
};

} // namespace qelvo
