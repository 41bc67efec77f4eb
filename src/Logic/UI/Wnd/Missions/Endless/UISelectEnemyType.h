#pragma once

#include "Logic/UI/Motion/ChoiceRows.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

/// "select_enemy_type": which kind of enemies to meet on the next floor of the endless tower, or to leave it.
/// It stays after the choice, until the MissionManager lets it go.
class UISelectEnemyType : public UIWndBase {
public:
    UISelectEnemyType();

    /// Gets the index of the chosen option; its answer isn't used.
    void setOnClick(std::function<bool(int)> handler) { onClick = std::move(handler); }
    void onClickBtnOption(int index);

    /// Runs once, when the window next hides.
    void setHideCallBack(std::function<void()> callback) { hideCallBack = std::move(callback); }
    /// Leaves the screen, the chosen row last, and hides.
    void playShowOut();

    void onLoaded() override;
    void reset() override { onClick = nullptr; }

private:
    void onShow() override;
    void onHide() override;
    void playShowIn();
    void showFloor();
    void followClimb();
    void onBtnOk();

    engine::LabelTTF* lblTip = nullptr;
    engine::LabelTTF* lblFloorNum = nullptr;
    engine::Node* groupTop = nullptr;
    engine::Node* groupBottom = nullptr;
    engine::Sprite* sprSpeaker = nullptr;
    engine::Layer* layerOptions[ChoiceRows::count] = {};
    UIControlButton* btnOptions[ChoiceRows::count] = {};
    engine::LabelTTF* lblDescs[ChoiceRows::count] = {}; // their texts are the layout's
    ChoiceRows rows;

    std::function<bool(int)> onClick;
    std::function<void()> hideCallBack;
    bool ready = false; // for the buttons
    int selected = -1;
    int floor = 0; // as shown
};

} // namespace qelvo
