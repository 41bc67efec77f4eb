#pragma once

#include "Engine/Controls/TableView.h"
#include "Engine/Layout/EngineLoaders.h"
#include "Foundation/Event.h"

#include <functional>

namespace qelvo {

class UICellBase;

enum Towards : int { EFFECT_IN, EFFECT_OUT };

/// Which way cells travel.
enum Direction : int { TOP_TO_BOTTOM, BOTTOM_TO_TOP, LEFT_TO_RIGHT, RIGHT_TO_LEFT };

enum OUT_SIDE : int { BEYOND_MAX_OFFSET, BEYOND_MIN_OFFSET };

/// The list in every window: a table whose rows come from one prototype cell, which the layout file names,
/// and whose rows slide in, out and about. A `UITabViewCtrl` says what it shows.
///
///     {"class": "UITableView", "name": "tabView", "contentSize": [400, 480], "direction": 1,
///      "container": "client/ui/ctrl/cell_pet_common.ccbi"}
class UITableView : public engine::TableView {
public:
    /// The user has scrolled, and the list has come to rest.
    Event<> scrollStopEvent;
    /// Instead of `scrollStopEvent`: the user has let the list go beyond its bounds, and now it comes back.
    Event<OUT_SIDE> outSideEvent;
    /// Of any touch on the table, after the table has dealt with it.
    Event<engine::Touch&> touchEndedEvent, touchCancelledEvent;
    /// The rows have been asked for anew.
    Event<> reloadEvent;
    /// All cells have gone where `playEffect` sends them.
    Event<Towards> effectEndEvent;

    /// A change of prototype counts from the next new cell on. Null makes an empty list.
    void setCellInstance(engine::Node* cell) { cellInstance = cell; }
    engine::Node* getCellInstance() const { return cellInstance.get(); }
    /// The prototype's size; nothing without one.
    engine::Size getCellSize() const;
    /// A copy of the prototype; null when it can't be copied.
    engine::TableCell* createCell() const;

    /// Asks for all rows anew and shows the first one. With `keepOffset` a list that has been scrolled shows
    /// what is at the same distance from the lower left corner of the content, as far as that goes.
    void reloadData(bool keepOffset = false);

    // Rows that come and go with an animation of some seconds. Other indexes than the list's do nothing.

    /// Call it when the data has the new row. That row shows once the others have made room.
    void insertCellAtIndex(unsigned index, float duration);
    /// Call it when the data has lost `count` rows from `index` on. The rows behind them close up.
    void removeCellAction(unsigned index, float duration, int count = 1);
    /// The same for one row that the data still has and loses right after the call. It only takes a row in
    /// view away: for any other the list stays as it is, a row too long, and the caller has to `reloadData`
    /// once the data has lost the row.
    void removeCellAtIndex(unsigned index, float duration);

    /// Slides the visible cells in from outside or away, one after the other: each waits `delayFactor` ×
    /// `duration` longer than the one before. `reverse` turns that order round where the list isn't filled
    /// from the top; `bounce` lets them swing at their place.
    void playEffect(Towards towards, qelvo::Direction direction, float duration = 0.3f,
        float delayFactor = 0.2f, bool reverse = true, bool bounce = false);

    /// Null for a row that is out of view or below 0, and for a cell of another class.
    template<class Cell> Cell* cellInView(int row) const {
        return row < 0 ? nullptr : dynamic_cast<Cell*>(cellAtIndex(static_cast<unsigned>(row)));
    }
    /// For each visible cell by index; null for a cell of another class.
    void refreshCellInViewportWithFunc(const std::function<void(UICellBase*)>& refresh);

    /// A cell's lower left corner in the container, and the cell at or next to a point there.
    engine::Point getCellOffsetWithIndex(int index) const {
        return offsetFromIndex(static_cast<unsigned>(index));
    }
    int getCellIdxWithOffset(engine::Point offset) const { return static_cast<int>(indexFromOffset(offset)); }

    /// The content offset that is as far on the way through the list as the row.
    engine::Point getOffsetByIndex(int index);
    void setOffsetByIndex(int index, float duration = 0);
    /// Scrolls the row to the upper end of the view, as far as the list goes. Where it isn't filled from the
    /// top, rows are counted from the top and the row comes to the lower end; the first page stays.
    void adjustPositionByIndex(int index, float duration = 0);

    /// Off stops the list where the finger lifts.
    void setEnableAcce(bool on) { enableAcce = on; }
    /// Points per frame, as the finger or the inertia moves the list.
    engine::Point getScrollSpeed() const { return getScrollDistance(); }

    void setTouchPriority(int priority) override;
    void update(float dt) override;
    void onEnter() override;
    void onExit() override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    void scrollViewDidScroll() override;

protected:
    /// Asks for all rows anew; those before the first change stay where they are in the view.
    void reloadInPlace();
    /// Lets a cell glide from here to its place. Its other actions end.
    void glide(engine::TableCell* cell, engine::Point from, float duration);
    /// Where code has left the list beyond its bounds.
    void returnToBounds(float duration);
    /// The way from a cell to the one that comes `count` rows later.
    engine::Point rowsAhead(int count) const;

private:
    unsigned getRowCount();
    unsigned firstInView() const;
    /// The cell stands for another row from now on, and glides to its place; at once with a duration of 0.
    void _setIndexForCell(unsigned index, engine::TableCell* cell, float duration);
    void onEffectInFinish() { effectEndEvent(EFFECT_IN); }
    void onEffectOutFinish() { effectEndEvent(EFFECT_OUT); }
    /// Sounds when another row has reached the corner of the view.
    void tick();

    engine::Ref<engine::Node> cellInstance;
    bool touchMoved = false; // and the list hasn't come to rest since
    bool enableAcce = true;
    bool tickArmed = false; // from the first drag on
    int lastTickIndex = 0;
};

/// `contentSize` is the size of the view and comes first. `container` names the prototype cell's layout.
class UITableViewLoader : public engine::ScrollViewLoader {
public:
    void onHandlePropTypeLayoutFile(engine::Node* node, std::string_view name, engine::Node* value) override;
};

} // namespace qelvo
