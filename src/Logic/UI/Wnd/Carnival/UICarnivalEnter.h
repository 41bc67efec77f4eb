#pragma once

#include "Logic/Carnival/CarnivalEnter.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

#include <vector>

namespace qelvo {

class UIFlyNode;

/// The icons of one entry's carnivals. A tap opens that carnival.
class CarnivalEnterTableView : public UITabViewCtrl {
public:
    void initTableViewData(UITableView& iconTable);
    /// The first one also opens the first carnival.
    void refresh();

    long long enterId = 0;

private:
    void refreshCarnivalList();
    void open(int index);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    UITableView* table = nullptr;
    std::vector<CarnivalListInfor> carnivals;
    int selected = -1;
};

/// "carnival_enter": the column of icons beside a carnival's window. Its argument is the entry. It is opened
/// anew with each carnival, which keeps it on top.
class UICarnivalEnter : public UIWndBase {
public:
    UICarnivalEnter();

    void setEnterIdx(int enterId) { icons.enterId = enterId; }

    void onLoaded() override;
    void onEnter() override;

private:
    void refreshUI();

    UITableView* tabviewCarnival = nullptr;
    UIFlyNode* flyContainer = nullptr;
    CarnivalEnterTableView icons;
    int effectsPlayed = 0;
};

} // namespace qelvo
