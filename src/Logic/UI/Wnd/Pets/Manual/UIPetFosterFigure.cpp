/*
 * Fills a table with the five-star foster trees, one row for each group. The groups and their row
 * sizes are gathered once on loading, because rows differ in size, and each showing only reloads
 * the table from them.
 */
#include "Logic/UI/Wnd/Pets/Manual/UIPetFosterFigure.h"

#include "Core/Npc/NpcModule.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetFosterFigure.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

UIPetFosterFigure::UIPetFosterFigure() {
    bind("tabView", tabView);
    on("onClickBtnBack", [this] { hide(); });
}

void UIPetFosterFigure::initTabView() {
    attachTo(*tabView);
    // Lines are appended without clearing, so this must run once; a second run would repeat each
    // row.
    for (const std::vector<FosterTree>& trees : client().npcModule.getFiveStarFosterTrees())
        lines.push_back({trees, UICellPetFosterFigure::sizeFor(trees)});
}

void UIPetFosterFigure::onShow() {
    tabView->reloadData();
}

unsigned UIPetFosterFigure::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(lines.size());
}

engine::Size UIPetFosterFigure::tableCellSizeForIndex(engine::TableView*, unsigned index) {
    return index < lines.size() ? lines[index].size : engine::Size{};
}

void UIPetFosterFigure::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellPetFosterFigure*>(cell);
    if (!row || index >= lines.size())
        return;
    row->setTouchable(false);
    row->setContent(lines[index].trees, lines[index].size, getTouchPriority());
}

} // namespace qelvo
