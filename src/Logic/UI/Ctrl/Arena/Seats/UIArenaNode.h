#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIPlayerPortrait;
struct ArenaNode;

/// One seat of the arena: who holds it, and whether it can be challenged. A tap on the portrait shows the
/// holder's team.
class UIArenaNode : public UIWndBase {
public:
    /// Autoreleased.
    static UIArenaNode* create() { return engine::create<UIArenaNode>(); }
    UIArenaNode();

    void setSeat(const ArenaNode& seat, long long arenaId);
    void setLockState(bool locked);

    /// The list below takes the touches, to scroll.
    void onLoaded() override { setTouchEnabled(false); }

private:
    /// False for an unknown team.
    bool showTeamPortrait(int teamId);

    engine::Sprite* sprBcg = nullptr;
    engine::Sprite* sprAvatarBcg = nullptr;
    UIPlayerPortrait* playerPortrait = nullptr;
    engine::Sprite* sprLock = nullptr;
    engine::Sprite* sprChallenge = nullptr;
    engine::LabelTTF* lblName = nullptr;
};

} // namespace qelvo
