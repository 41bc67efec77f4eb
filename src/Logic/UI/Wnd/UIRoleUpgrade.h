#pragma once

#include "Foundation/Random.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/StoryPause.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <functional>

namespace qelvo::engine {
class LabelTTF;
}

namespace qelvo {

/// The character's new level, with a burst of stars. Closes by itself.
class UIRoleUpgrade : public UIWndBase {
public:
    UIRoleUpgrade();

    /// Runs at the end of the effect. One that still waits for an earlier effect runs now.
    void setCallBack(std::function<void()> callback);
    void playEffect(int level, int skillPoints, int vitality);

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;
    engine::NodeAction* burst();
    void finish();

    std::function<void()> onFinished;
    StoryPause storyPause;
    RandomNumberGenerator random;

    engine::Node* layerRoleUpgrade = nullptr;
    engine::LabelTTF* labUpgradeLevel = nullptr;
    engine::LabelTTF* labAwardSpAndPower = nullptr;
    engine::Node* sprJiantou = nullptr;
    engine::Node* layerNode = nullptr; // its children, tagged from 0 on, are where stars burst
    engine::Node* sprRoleUpgrade = nullptr;
    VensoMenuCover menuCover;
};

} // namespace qelvo
