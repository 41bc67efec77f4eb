#pragma once

#include "Logic/UI/Ctrl/Menus/UITabButton.h"
#include "Logic/UI/Ctrl/Social/Messages/MessageRows.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "message": a drawer at the left edge of the screen, with the messages that have come since it was built.
class UIMessage : public UIWndBase {
public:
    UIMessage();

    /// Puts the drawer where it belongs, open or closed, at once.
    void refreshMoveAction();

    void onLoaded() override;

private:
    void onShow() override { refreshMoveAction(); }
    void onClickBtnEdge();
    void addMessages(const MessageList& added);
    void showList(const MessageList& list);
    engine::Point place() const;

    UIControlButton* btnGlobal = nullptr;
    UIControlButton* btnPrivate = nullptr;
    UIControlButton* btnEdge = nullptr;
    UITableView* msgTabView = nullptr;
    engine::Node* layerMain = nullptr;
    engine::Node* layerEdge = nullptr;
    engine::Node* sprEdgeHint = nullptr;
    engine::Node* sprEdgeNotify = nullptr;

    UITabButton tabs{UITabButton::showBackground};
    MessageList globalMessages, privateMessages;
    MessageRows rows;
    bool isOpen = false;
};

} // namespace qelvo
