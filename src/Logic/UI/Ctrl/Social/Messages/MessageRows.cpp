#include "Logic/UI/Ctrl/Social/Messages/MessageRows.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellMsg.h"
#include "Logic/UI/Lists/UITableView.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr size_t rowsAtOnce = 12, rowsInAFrame = 30;
constexpr const char* measuring = "measure messages";

} // namespace

void MessageRows::init(UITableView& messageTable, engine::Node* emptySign) {
    table = &messageTable;
    room = table->boundingBox();
    layerNoMessage = emptySign;
    attachTo(messageTable, engine::TableView::FillOrder::bottomUp);
}

void MessageRows::show(const MessageList& list) {
    messages = &list;
    reload();
}

void MessageRows::reload() {
    // The newest messages are at the end of the list. Of 100, the first 88 wait; of 5, none do, as
    // the min keeps the subtraction from wrapping below zero.
    unmeasured = messages->size() - std::min(messages->size(), rowsAtOnce);
    layOut(0);
    table->schedule(measuring, 0, [this](float) { measureMore(); });
}

void MessageRows::refreshRelations() {
    client().messageManager.refreshMessageRealityStatus();
    table->refreshCellInViewportWithFunc([](UICellBase* cell) {
        if (auto* row = dynamic_cast<UICellMsg*>(cell))
            row->refreshBtnStatus();
    });
}

// In a room 400 high, rows of 1000 in total give a table of 400 and an offset of -600, which shows
// the top; scrolled by 50 it is -550. Rows of 300 give a table of 300, raised by 100 to touch the
// top of the room.
void MessageRows::layOut(float scrolled) {
    table->updateCellPositions();
    const float length = table->getContainer()->getContentSize().height;
    // The table fills from its bottom, so a short list gets a short table at the top of the room.
    const float height = std::min(length, room.height);

    // The offset comes first, so that no cells are filled for the oldest rows.
    table->getContainer()->setPosition(0, std::min(height - length + scrolled, 0.f));
    table->setContentSize({room.width, height});
    table->setPositionY(room.y + room.height - height);
    table->reloadData(true);
}

void MessageRows::measureMore() {
    // Stops one call after the last batch, or at the first call if nothing waited.
    if (unmeasured == 0)
        return table->unschedule(measuring);

    // The returned size is dropped: the call is made to store it in the manager for the coming
    // layout. Going down from the border, 88 rows take batches of 30, 30 and 28.
    for (size_t i = 0; i < rowsInAFrame && unmeasured > 0; ++i)
        sizeOf(*(*messages)[--unmeasured]);
    // The distance from the top is kept, so the view stays near the same newest messages while the
    // rows below change height.
    if (unmeasured == 0)
        layOut(table->getContentOffset().y - table->minContainerOffset().y);
}

unsigned MessageRows::numberOfCellsInTableView(engine::TableView*) {
    const size_t count = messages ? messages->size() : 0;
    if (layerNoMessage)
        layerNoMessage->setVisible(count == 0);
    return static_cast<unsigned>(count);
}

engine::Size MessageRows::tableCellSizeForIndex(engine::TableView*, unsigned index) {
    return index < unmeasured ? table->getCellSize() : sizeOf(*(*messages)[index]);
}

void MessageRows::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellMsg*>(cell);
    if (!row)
        return;
    row->setMessageBody((*messages)[index], index % 2 == 1);
    row->setTouchable(false);
    row->adjustposition(sizeOf(*(*messages)[index]));
}

engine::Size MessageRows::sizeOf(const MessageBody& message) {
    MessageManager& manager = client().messageManager;
    // A height of 0 stands for a size not stored yet.
    if (const engine::Size known = manager.getCellSizeMapByIdx(message.messageId); known.height > 0)
        return known;
    const auto* prototype = dynamic_cast<UICellMsg*>(table->getCellInstance());
    if (!prototype)
        return {};

    const engine::Size top = prototype->getTopContentSize();
    const float words =
        heights.of(message.content, prototype->getLblMsgFontSize(), prototype->getLblDimensions());
    const engine::Size size{top.width, top.height + words};

    // Messages without an id would share one size.
    if (message.messageId >= 1)
        manager.setCellSizeMap(message.messageId, size);
    return size;
}

} // namespace qelvo
