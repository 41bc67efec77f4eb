#pragma once

#include "Logic/Award/AwardInfo.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/StoryPause.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <vector>

namespace qelvo {

class UINodeRGBA;
class UIPetLotteryResultCard;

/// "star_pet_award": celebrates what the player has just been given. It is filled first and shown later;
/// `RewardLines` does both. A story that plays by itself waits until it is closed.
class UIStarPetAward : public UIWndBase {
public:
    UIStarPetAward();

    /// The first three lines get a picture. `title` tells of all, and may be null.
    void setAwardInfo(const std::vector<AwardInfo>& lines, const char* title);
    void setPetAward(int unit, const std::shared_ptr<Npc>& pet, int amount);
    void setResourceAward(int unit, AwardKind kind, int amount, const std::string& iconPath);

    void onLoaded() override;
    void onShow() override;
    void onHide() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    static constexpr int unitCount = 3;

    void resetLayers();
    void clearUnit(int unit);
    void showTitle(std::string title);
    void showPortrait(const Npc& npc);
    void runEnterAction();
    void showBottomLayer();
    void onClickBtnOk();
    void runExitAction();

    engine::LabelTTF* lblTip = nullptr;
    engine::Node* layerMiddle = nullptr;
    engine::Node* layerBottom = nullptr;
    engine::Sprite* sprPet = nullptr;
    engine::Node* nodeAwardLayer = nullptr;
    engine::Sprite* sprRays = nullptr;
    // A unit shows either its icon with a name, or its card.
    UINodeRGBA* units[unitCount] = {};
    engine::Node* nodeAwardInfos[unitCount] = {};
    engine::Sprite* sprAwardIcons[unitCount] = {};
    engine::LabelTTF* lblAwardNames[unitCount] = {};
    UIPetLotteryResultCard* petCards[unitCount] = {};

    engine::Point middlePosition, awardsPosition, bottomPosition;
    float tipRoom = 0; // the height of the label's parent
    int awardCount = 0;
    bool portraitSet = false;
    bool ready = false; // a tap anywhere closes it
    bool closing = false;
    StoryPause storyPause;
    VensoMenuCover menuCover;
};

} // namespace qelvo
