#pragma once

#include "Logic/Managers/Arena/LegionWarData.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIMissionBuffIcon;
class UIPlayerPortrait;

/// "legion_war": the war of the selected legion, with both leaders, the scores as a tug of war, the best
/// players of each side, and the player's own record. Only at the throne of the player's enemy can one fight.
/// It asks the server for the war each time it is shown and after a return from the background, and closes
/// when the server refuses.
class UILegionWar : public UIWndBase, private UITabViewCtrl {
public:
    UILegionWar();

    void onLoaded() override { initUI(); }
    void onEnter() override;

private:
    void onShow() override;

    /// The half of the window that shows one legion.
    struct Side {
        UIPlayerPortrait* chiefPortrait = nullptr;
        engine::LabelTTF* lblChiefName = nullptr;
        engine::LabelTTF* lblChiefScore = nullptr;
        engine::LabelTTF* lblLegionRank = nullptr;
        engine::LabelTTF* lblLegionName = nullptr;
        engine::LabelTTF* lblBuff = nullptr;
        engine::Sprite* sprProgress = nullptr;
        std::vector<PlayerInfo> ranks;

        void show(const LegionWarDetail& legion);
    };

    void bindSide(Side& side, const char* prefix);
    void initUI();

    void askForWar();
    void refreshUI();
    void refreshLegionInfo(const LegionWarDetail& first, const LegionWarDetail& second);
    void refreshSelfInfo();
    void showOwnPortrait();
    void showAsOnlooker(const LegionWarSelf& self);
    void showAsFighter(const LegionWarSelf& self);
    void showBuff(int buffType, int percent);

    void requestRefreshLegionInfo();
    void onBtnRewardClicked();
    void onBtnLegionWarFight();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UIFlyNode* flyContainer = nullptr;
    FlyPopup popup;
    Side allied, enemy;
    UITableView* rankView = nullptr;
    engine::LabelTTF* lblLegionWarInfo = nullptr;

    UIPlayerPortrait* selfPortrait = nullptr;
    engine::Node* selfInfoNode = nullptr;
    engine::LabelTTF* lblPlayerName = nullptr;
    engine::LabelTTF* lblPlayerScore = nullptr;
    engine::LabelTTF* lblRecord = nullptr;
    engine::LabelTTF* lblLeftTime = nullptr;
    engine::LabelTTF* lblFightLeaderBuff = nullptr;
    UIMissionBuffIcon* buffIcon = nullptr;
    UIControlButton* btnLegionWarFight = nullptr;

    int selectedLegionId = -1;
};

/// How much of the score bar is the allies': 0.05 to 0.95, so that both colours always show.
float allied_share(int alliedScore, int enemyScore);

} // namespace qelvo
