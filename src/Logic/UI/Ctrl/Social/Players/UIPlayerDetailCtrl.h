#pragma once

#include "Foundation/Event.h"
#include "Logic/DesignationSystem/DesigTips.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UICellDesigFigure;
class UIPlayerPortrait;
class UIProgressBar;

/// A player's card: figure, numbers, title and skills. What its follow and locate buttons do is up to its
/// owner; both are hidden at first.
class UIPlayerDetailCtrl : public UIWndBase {
public:
    Event<> followClickedEvent, locateClickedEvent;

    UIPlayerDetailCtrl();

    void setCharacterInfo(const CharacterInfo& player);
    const CharacterInfo& getCharacterInfo() const { return info; }
    void refreshPlayerPortrait();

    /// The designation that the player wears. Without one, none shows.
    void setDeignationInfo(const DesigTipsInfo& worn);
    void showDesignationTip() const;

    void showFollowBtn(bool visible);
    UIControlButton* getFollowBtn() const { return btnFollow; }
    void showLocateBtn(bool visible);
    UIControlButton* getLocateBtn() const { return btnLocate; }

    // For owners that give the follow button its usual meaning. Both do nothing while nobody is shown.
    /// Titles it "Follow" or "Unfollow".
    void refreshFollowBtn();
    void toggleFollow() const;

    void onLoaded() override;

private:
    static constexpr int slotCount = 4;

    void showFigure();
    void showNumbers();
    void showSkill(int slot);
    void showSkillTip(int slot) const;
    void openLargeAvatar() const;

    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblLV = nullptr;
    UIProgressBar* barXP = nullptr;
    engine::Node* layerProgress = nullptr;
    engine::Sprite* sprProgress = nullptr;
    engine::LabelTTF* lblValue = nullptr;
    engine::LabelTTF* lblFightPoint = nullptr;
    engine::LabelTTF* lblPowerPoint = nullptr;
    engine::LabelTTF* lblFightSuperiorPoint = nullptr;
    UIControlButton* btnFollow = nullptr;
    UIControlButton* btnLocate = nullptr;
    UIControlButton* btnModifyName = nullptr;
    engine::Sprite* sprPortrait = nullptr;
    engine::Sprite* sprRankTitle = nullptr;
    UIPlayerPortrait* portraitPlayer = nullptr;
    UICellDesigFigure* desigFigure = nullptr;
    engine::Sprite* sprSkillIcons[slotCount] = {};
    engine::LabelTTF* lblLevels[slotCount] = {};
    engine::Node* sprLevelBcgs[slotCount] = {};
    UIControlButton* btnSkillBcgs[slotCount] = {};

    CharacterInfo info;
    DesigTipsInfo designation;
};

} // namespace qelvo
