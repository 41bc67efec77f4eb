#pragma once

#include "Logic/Managers/Team/StagedSkills.h"
#include "Logic/UI/Ctrl/Menus/UITabButton.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"
#include "Logic/UI/Wnd/Team/SkillGrooves.h"

#include <optional>

namespace qelvo {

class UISkillContractNode;

/// "character_skill": the character's three skill trees, one at a time, over the row of grooves. Levels and
/// grooves are staged here; OK sends both, leaving sends the grooves alone.
class UICharacterSkill : public UIWndBase {
public:
    UICharacterSkill();

    void refreshUI();

    void onLoaded() override;

private:
    /// The plus or the minus button: its two looks, and a finger that stays on it.
    struct Stepper {
        UIControlButton* button = nullptr;
        engine::Sprite *light = nullptr, *backLight = nullptr, *dark = nullptr, *backDark = nullptr;
        bool enabled = true;
        int presses = 0; // that did something, since the node was selected

        void setEnabled(bool on);
    };

    void bindStepper(Stepper& stepper, const char* name);
    void subscribe();
    void onShow() override;
    void onHide() override;

    // Series and selection
    void showStrongestSeries();
    void switchSkillSeries(int series);
    void onClickBtnSeries(engine::Control* sender, unsigned);
    void selectSkill(int skillId);
    void onNodeSelected(UISkillNode* node);
    void onNodeChecked(UISkillNode* node, bool checked);
    void onGrooveSkillTapped(int skillId);
    void deselect();

    // Learning
    void listenToHolding(Stepper& stepper);
    void clickSkillAddBtn(UISkillNode* node, bool fast);
    void clickSkillSubBtn(UISkillNode* node);
    void upgradeSkillSuccess();
    void animateNextLevel();
    void countPress(Stepper& stepper, const char* tipKey);
    void resetTip();

    void onClickBtnOK();
    void onClickBtnExit();
    void leave();

    // Showing the present state
    void refreshTrees();
    void updateSkillLevel(UISkillNode* node, bool animate);
    void refreshDetail();
    void refreshTotals();
    void refreshSP();
    void refreshButtons();
    void refreshSteppers();

    UISkillTree* skillTree = nullptr;
    engine::Node* layerSkillTree = nullptr;
    engine::Node *layerLeft = nullptr, *layerRight = nullptr, *layerButtons = nullptr;
    engine::Node* layerDetail = nullptr;
    engine::Sprite* sprSkillIcon = nullptr;
    engine::LabelTTF *lblSkillName = nullptr, *lblSkillDesc = nullptr, *lblRelySkill = nullptr;
    engine::LabelTTF *lblCoinCost = nullptr, *lblSpCost = nullptr;
    engine::Node* layerSkillLearn = nullptr;
    Stepper plus, minus;
    UIControlButton* btnBuySP = nullptr;
    UILabelTTF* lblSkillTip = nullptr;
    engine::LabelTTF *lblTotalSp = nullptr, *lblTotalCoinCost = nullptr, *lblTotalSpCost = nullptr;
    UIControlButton* btnOK = nullptr;
    engine::Sprite* sprMoveSkillIcon = nullptr;
    UIControlButton* tabButtons[3] = {}; // by series, as the next three
    engine::Node* layerSeries[3] = {};
    engine::LabelTTF* lblSeriesName[3] = {};
    UIControlButton* btnSeries[3] = {};
    UISkillGroove* skillGrooves[SkillGrooves::shown] = {};
    UISkillContractNode* skillContract = nullptr;

    StagedSkills staged;
    std::optional<SkillGrooves> grooves; // once the layout is there
    UIWndAction panels;
    UITabButton tabs;
    engine::Point learnPanelPlace;

    int currentSeries = 1;
    int selectedSkillId = 100;
    UISkillNode* selectedNode = nullptr;
    std::vector<int> levelsToAnimate; // skills that rose together; no raising until all have shown it
    float holdTime = 0;
    bool tipShown = false;
    VensoMenuCover menuCover;
};

} // namespace qelvo
