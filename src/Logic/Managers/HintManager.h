#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Managers/Tasks/TriggerControl.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace qelvo {

class UIWndBase;

/// Small pulsing marks on buttons that point at something worth doing. A table says which buttons of which
/// windows belong to a hint; they are marked while the hint is pending. At first, none is.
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

    /// False, and no marks anywhere, without the table.
    bool init();

    /// Finds out whether there is something to point at. Does nothing while the function behind it is locked.
    void onRefreshHint(int type);
    /// The player has seen it.
    void closeHint(int type) { setPending(type, false); }
    /// Marks the buttons of this window as things stand now.
    void refreshHintState(UIWndBase* window);

    // Stories don't start hints.
    void setOnFinished(std::function<void()>) override {}
    void startFromId(int, std::function<void()>) override {}

private:
    struct HintInfo {
        int type = -1;
        std::string window;
        std::vector<int> childTags; // the way from the window to the button
        int lockFunction = -1;
        int vertical = 0, horizontal = 0; // 0 left or bottom, 1 centre, 2 right or top
        int markTag = -1;
        engine::Point offset;
    };

    bool loadAllHints();
    /// Windows get their marks as they are built.
    void registerEventListener();
    void setPending(int type, bool isPending);
    void showHintOnWnd(UIWndBase& window, const HintInfo& button) const;

    std::map<int, std::vector<HintInfo>> buttons; // by hint type
    std::set<int> pending;
    Subscriptions subscriptions;
};

} // namespace qelvo
