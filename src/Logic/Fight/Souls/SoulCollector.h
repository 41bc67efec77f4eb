#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <vector>

namespace qelvo {

/// Counts the player's souls during a fight, and puts the orbs on the field. While it isn't valid, nothing is
/// dropped, spent or set.
class SoulCollector final {
public:
    /// From now on it counts what `onSoulCollected` brings.
    void init();
    /// Where orbs are put.
    void setRootNode(engine::Node* node) { root = node; }
    /// Runs whenever the count may have changed.
    void setSoulCallback(std::function<void()> callback) { soulCallback = std::move(callback); }
    void notifyChangedEvent() const;
    /// Back to nothing, and not valid. Orbs that still float go too.
    void reset();

    void setValid(bool on) { valid = on; }
    bool isValid() const;

    /// What the fight begins with.
    void setCurCount(int count);
    int getCurCount() const { return currentCount; }
    /// With 0, orbs drop but add nothing.
    void setMaxCount(int count);
    int getMaxCount() const { return maxCount; }
    /// Gained since the beginning, less what was spent; never below 0.
    int getSoulCollected() const;

    void costSoul(int count);
    /// Nothing drops while the count is at its maximum.
    void createSoul(engine::Point place, int zOrder, int value, int soulType);
    /// Those that still float.
    void removeOrbs();
    int getCurNodeCount() const { return static_cast<int>(orbs.size()); }

private:
    void onSoulNodeCollected(int value);

    engine::Node* root = nullptr;
    std::vector<engine::Ref<engine::Node>> orbs;
    std::function<void()> soulCallback;
    int initialCount = 0, currentCount = 0, maxCount = 0;
    bool valid = false;
    Subscriptions subscriptions;
};

} // namespace qelvo
