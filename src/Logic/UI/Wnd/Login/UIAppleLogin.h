#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Login/ZoneInfo.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UICellZoneList;
class UIStyleLabelTTF;

/// The first window after loading: choose a zone, then a way to log in. It only shows and asks; whoever opens
/// it does the rest.
class UIAppleLogin : public UIWndBase, private UITabViewCtrl {
public:
    UIAppleLogin();

    /// Get the zone's index. It is negative or too large while no zone is chosen.
    std::function<void(int zone)> quickLoginCallback, authLoginCallback, nameSpecialLoginCallback;
    /// The player wants the list of zones again.
    std::function<void()> retryZoneCallback;
    /// The player looks through the zones.
    std::function<void()> chooseZoneCallback;

    /// Chooses the player's zone of last time, else the recommended one, if it is near the top of the list.
    void setZoneList(std::vector<ZoneInfo> list);

    void onLoaded() override;

private:
    void loadZoneStates();
    void preselect();
    void setSelection(int index);
    /// Says why no zone is chosen, in the place of the chosen one.
    void updateSelectedZoneLabel();
    void fillCell(UICellZoneList& cell, int index);
    /// The picture that tells how busy the zone is.
    std::string getStatePath(const std::string& zoneCode) const;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    void onClickBtnQuickLogin();
    void onClickBtnAuthLogin();
    void onClickBtnNameSpecialLogin();
    void onRetryZoneBtnClicked();
    void onClickBtnSeclectServer();
    void onClickCancelSelect();

    std::vector<ZoneInfo> zones;
    std::map<std::string, int> zoneStates; // by zone code
    int selection = -1;

    engine::Sprite* background = nullptr;
    engine::Node* groupQuickLogin = nullptr;
    engine::Node* btnNameSpecialLogin = nullptr;
    engine::Node* layerSelecter = nullptr;
    UICellZoneList* selectedCell = nullptr;
    UITableView* tabViewZoneList = nullptr;
    UIStyleLabelTTF* lblZone = nullptr;
    engine::LabelTTF* lblVersion = nullptr;
};

} // namespace qelvo
