#pragma once

#include "Logic/UI/Ctrl/Menus/UITabButton.h"
#include "Logic/UI/Ctrl/Social/Messages/MessageRows.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

namespace qelvo {

class PlayerList;
struct ResponseFollowInfo;

/// The players whom the player follows, to chat with or to challenge, beside a table of messages. Which
/// messages is up to the derived window.
class FollowWindow : public UIWndBase {
public:
    void onLoaded() override;

protected:
    /// With the name that its list of players has in the layout.
    explicit FollowWindow(const char* listName);

    virtual void clearMessages() = 0;
    virtual void addMessages(const MessageList& messages) = 0;

    MessageRows messageRows;
    UITabButton tabs{UITabButton::showBackground};

private:
    void onShow() override;
    void onHide() override { menuCover.set(false); }
    void refreshFollowList();
    /// Null when nobody is.
    const ResponseFollowInfo* selectedPlayer() const;
    void onClickBtnChat();
    void onClickBtnConquer();
    void onClickBtnExit();

    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;
    engine::Node* layerButtons = nullptr;
    UIControlButton* btnConquer = nullptr;
    UIControlButton* btnChat = nullptr;
    UITableView* msgListTableView = nullptr;
    engine::Node* layerNoMessage = nullptr;
    engine::Node* layerNoFollow = nullptr;
    PlayerList* playerList = nullptr;

    UIWndAction panels;
    VensoMenuCover menuCover;
    long long selectedId = 0;
};

} // namespace qelvo
