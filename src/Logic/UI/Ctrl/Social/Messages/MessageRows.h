#pragma once

#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

namespace qelvo {

/// A table of messages, the newest on top, each row as high as its text.
///
/// Measuring hundreds of texts takes longer than a frame. So only the newest are measured at once; the
/// others, far below the view, follow in the next frames.
class MessageRows : public UITabViewCtrl {
public:
    /// `emptySign`, which may be null, shows while there are no messages.
    void init(UITableView& messageTable, engine::Node* emptySign);
    /// The list has to live as long as it is shown.
    void show(const MessageList& list);
    bool isShowing(const MessageList& list) const { return messages == &list; }
    /// After a change of the list. Scrolls to the newest message.
    void reload();
    /// Works out anew how the players named in messages stand to the player, and tells the cells in view.
    void refreshRelations();

private:
    /// `scrolled` is the way from the top of the list to the top of the view.
    void layOut(float scrolled);
    void measureMore();
    engine::Size sizeOf(const MessageBody& message);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* table = nullptr;
    engine::Rect room; // the table's box in the layout
    engine::Node* layerNoMessage = nullptr;
    const MessageList* messages = nullptr;
    size_t unmeasured = 0; // the oldest rows, which have the prototype's size meanwhile
    TextHeights heights;
};

} // namespace qelvo
