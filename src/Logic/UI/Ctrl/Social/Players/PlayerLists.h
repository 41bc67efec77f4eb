#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerCells.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// Shows one of NearbyPlayerManager's lists, with its count and one selected row.
class PlayerList : public UIWndBase, public UITabViewCtrl {
public:
    using CellType = PlayerCell::CellType;

    /// With the index of a row that has become the selected one.
    Event<int> cellSelectedEvent;

    /// Counts from the next reload.
    void setCellType(CellType type) { cellType = type; }
    CellType getCellType() const { return cellType; }

    /// Does nothing for a row that is out of view.
    void selectCell(int row);
    /// Reads the list anew. With a selected row it stays where it is, else it shows the first one.
    void refreshUI(int selected = -1);
    void reloadTabView();

    UITableView* getTabView() const { return table; }
    engine::LabelTTF* getLblCapacity() const { return lblCapacity; }

    void onLoaded() override;
    unsigned numberOfCellsInTableView(engine::TableView*) override;

protected:
    explicit PlayerList(const char* tableName);

private:
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    UITableView* table = nullptr;
    engine::LabelTTF* lblCapacity = nullptr;

    CellType cellType = CellType::none;
    int selectedRow = -1;
    size_t count = 0;
    long long capacity = 0;
};

/// Of UICellFriend rows.
class UIFriendList : public PlayerList {
public:
    UIFriendList() : PlayerList("friendListTableView") {}
};

/// Of UICellPlayer rows.
class UIPlayerList : public PlayerList {
public:
    UIPlayerList() : PlayerList("playerListTableView") {}
};

} // namespace qelvo
