#pragma once

#include "Logic/Managers/Arena/Boss/WorldBossLenders.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

namespace qelvo {

class UICellWorldBossPlayerInfo;
class UITeamCtrl;

/// The list of players whose pets can fight the world boss. A tap on a pet puts it into the team, or takes it
/// out. Keeps the WorldBossManager's team, the formation beside the list and the marks in it in step.
class WorldBossTableView : private UITabViewCtrl {
public:
    enum SelectCheckType { ownTab, otherTab };

    void init(UITableView& list, UITeamCtrl& formation);

    SelectCheckType getTab() const { return tab; }
    /// Reads that tab's rows anew, and slides them in.
    void show(SelectCheckType newTab);
    void emptyTeam();

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override { return rows.size(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* touched) override;

    void toggle(UICellWorldBossPlayerInfo& cell, int slot);
    /// Leaves the figure to the caller: the formation may have removed it already.
    void takeOut(int pos);
    void setFigure(int pos, const FightTeam* member);
    void showTotals();

    UITableView* table = nullptr;
    UITeamCtrl* teamCtrl = nullptr;
    SelectCheckType tab = ownTab;
    std::vector<NpcOfCell> rows;
};

} // namespace qelvo
