#pragma once

#include "Logic/UI/Motion/UIFlipCards.h"
#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;
class UIPetFigure;
class UIPetObtain;
class UIPetSkillIcons;

/// A card with all there is to know of one pet, on two faces. A tap turns it over; in a list of such cards, a
/// drag settles the list on the nearest one. Its holder passes `show` and `hide` on to it.
class UIPetDetailInfo : public UIWndBase {
public:
    UIPetDetailInfo();

    /// Null, and a pet of an unknown type, change nothing.
    void setContent(const std::shared_ptr<Npc>& newPet);
    /// At once, also in the middle of a flip.
    void showFront();
    /// Off leaves out what only pets have, for a material or a character.
    void showMainNpcInfo(bool visible);
    /// Off hides the way to the manual, also for pets that are in it.
    void setBtnPetManualVisible(bool visible);

    void onLoaded() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    void onShow() override;
    void onHide() override;

    void showCamp(int camp);
    void refreshManualButtons();

    engine::Node* layerTurnOver = nullptr;
    engine::Sprite* sprFigure = nullptr;
    // What each face has.
    engine::Sprite* sprProfession[2] = {};
    engine::LabelTTF* lblPetName[2] = {};
    engine::Node* layerXuetong[2] = {};
    UIControlButton* btnPetManual[2] = {};

    engine::LabelTTF* lblCriticalValue = nullptr;
    engine::LabelTTF* lblEvasionValue = nullptr;
    UIPetFigure* petFigure = nullptr;
    engine::Sprite* sprPetDetail = nullptr;
    engine::Sprite* sprPetFigure = nullptr;
    engine::Sprite* sprAncestryFrom = nullptr;
    UIControlButton* btnPropertyDetail = nullptr;
    engine::Node* touchRect = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    UIPetSkillIcons* petSkillIcons = nullptr;
    UIPetObtain* petObtain = nullptr;
    UILabelTTF* petSkillDetail = nullptr;
    engine::LabelTTF* lblFigureOnly = nullptr; // fills the room of the main info while that is hidden
    engine::Node* lblNoSkills = nullptr;
    engine::Node* nodeEvasion = nullptr;
    engine::Node* nodeCritical = nullptr;

    UIFlipCards flipper;
    std::shared_ptr<Npc> pet;
    bool manualAllowed = true;
};

} // namespace qelvo
