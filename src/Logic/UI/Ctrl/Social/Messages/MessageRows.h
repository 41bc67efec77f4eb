#pragma once

#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

namespace qelvo {

class UIStyleLabelTTF;

/// Works out anew how the players named in messages stand to the player, and tells the cells in view.
void refresh_message_relations(UITableView& table);

/// A table of messages, the newest on top, each row as high as its text.
class MessageRows : public UITabViewCtrl {
public:
    MessageRows();
    ~MessageRows() override;

    /// `emptySign` shows while there are no messages.
    void init(UITableView& messageTable, engine::Node& emptySign);
    /// The list has to live as long as it is shown.
    void show(const MessageList& list);
    bool isShowing(const MessageList& list) const { return messages == &list; }
    /// After a change of the list. Scrolls to the newest message.
    void reload();

private:
    engine::Size sizeOf(const MessageBody& message);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* table = nullptr;
    engine::Node* layerNoMessage = nullptr;
    const MessageList* messages = nullptr;
    engine::Ref<UIStyleLabelTTF> ruler; // never seen
};

} // namespace qelvo
