#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <vector>

namespace qelvo::engine {
class LabelTTF;
} // namespace qelvo::engine

namespace qelvo {

/// Music, sound, gift codes, the player's account and news, in a list beside the talking mascot.
class UISetting : public UIWndBase, private UITabViewCtrl {
public:
    UISetting();

    void onLoaded() override;
    void onShow() override;
    void onHide() override;

private:
    struct SettingInfo {
        const char *icon, *title; // keys
        void (UISetting::*touched)();
        bool UISetting::*isOn = nullptr; // null for rows that aren't switches
        bool forVisitors = false;        // only they have something to bind
    };
    static const SettingInfo allRows[];

    void prepareToHide();
    /// The rows that suit the way in which the player is logged in.
    void refreshLoginStatus();
    void setServerNameAndVersionNum(const std::string& zoneName);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    void changeMusicState();
    void changeSoundState();
    void showExchangeCode();
    void bindAccount();
    void switchAccount();
    void showFeedback();
    void openSignIn();
    void showProclamation();

    UITableView* tabview = nullptr;
    engine::Node* meizi = nullptr; // the mascot, who talks by herself
    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;
    engine::LabelTTF* currentServer = nullptr;
    UIWndAction panels;

    std::vector<const SettingInfo*> rows;
    bool musicOn = true, soundOn = true;
    VensoMenuCover menuCover;
};

} // namespace qelvo
