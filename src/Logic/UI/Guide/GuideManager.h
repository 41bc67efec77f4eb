#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Managers/Tasks/TriggerControl.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class UIWndBase;

/// One step of a guide: a button or a list's row to tap.
struct GuideInfo {
    int guide_id = -1;
    int step = 0;
    int type = -1;
    int cell_index = 0;
    std::string name; // of the window
    std::vector<int> child_tag;
    std::string content;
    int lift = 0; // points by which the words stand above the arrow, to leave free what is beside it
    bool main_menu = false; // opens the main menu, and is left out when that is open
};

/// Leads the player by the hand: points at one thing after the other, and waits for each to be tapped. A step
/// whose window doesn't exist yet waits for it.
class GuideManager : public TriggerControl {
public:
    GuideManager();
    ~GuideManager() override;

    void init();

    void setOnFinished(std::function<void()> callback) override { onFinished = std::move(callback); }
    void startFromId(int id, std::function<void()> callback) override;
    /// A guide is running.
    bool hasGuideHint() const { return current != nullptr; }

private:
    class TapHook;

    void activate(int guideId, int step);
    void onWindowLoaded(engine::Node* node);
    void offer(UIWndBase& window);
    void onStepFinished();
    void stopPointing();

    std::unordered_map<int, std::vector<GuideInfo>> guides;
    const GuideInfo* current = nullptr;
    engine::Ref<TapHook> hook; // on the present step's target
    std::function<void()> onFinished;
    Subscriptions subscriptions;
};

} // namespace qelvo
