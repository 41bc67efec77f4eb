#pragma once

#include "Engine/Controls/TableView.h"

#include <functional>

namespace qelvo {

class UICellBase;
class UITableView;

/// What a `UITableView` shows and does. A window's list is a few lines:
///
///     class PetRows : public UITabViewCtrl {
///         unsigned numberOfCellsInTableView(engine::TableView*) override { return pets.size(); }
///         void onCellAtIndex(engine::TableCell* cell, unsigned index) override {
///             if (auto* row = dynamic_cast<UICellPetCommon*>(cell))
///                 row->setContent(pets[index]);
///         }
///         void onTabCellTouched(UICellBase* cell) override { choose(pets[cell->getIdx()]); }
///     };
///
/// In the window's `onLoaded`: `petRows.attachTo(*tabviewPets)`; whenever the pets change:
/// `tabviewPets->reloadData()`.
class UITabViewCtrl : public engine::TableDataSource, public engine::TableDelegate {
public:
    /// Makes this the table's data source and delegate. It has to live as long as the table is in use. Lists
    /// whose first row stands at the bottom say so.
    void attachTo(
        UITableView& table, engine::TableView::FillOrder order = engine::TableView::FillOrder::topDown);

    /// Runs for a touched cell before `onTabCellTouched`, for those who own the list.
    std::function<void(engine::TableView*, engine::TableCell*)> cellTouchHandle;

    /// Fills a cell. It may have shown another row before.
    virtual void onCellAtIndex(engine::TableCell* /*cell*/, unsigned /*index*/) {}
    /// The player has tapped a cell that takes touches.
    virtual void onTabCellTouched(UICellBase*) {}

    /// The prototype's. Lists with rows of different sizes override `tableCellSizeForIndex`.
    engine::Size cellSizeForTable(engine::TableView* table) override;
    engine::TableCell* tableCellAtIndex(engine::TableView* table, unsigned index) override;
    void tableCellTouched(engine::TableView* table, engine::TableCell* cell) override;
};

} // namespace qelvo
