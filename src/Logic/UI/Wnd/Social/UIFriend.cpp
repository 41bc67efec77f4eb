/*
 * Fills a follow window with the followed players and with the messages that concern the player.
 * Incoming batches pass through addMessages, which keeps what others wrote and the follow notices,
 * in the order they came.
 */
#include "Logic/UI/Wnd/Social/UIFriend.h"

#include "Engine/Base/Log.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Fights/UISoulBar.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

UIFriend::UIFriend() : FollowWindow("friendList") {
    bindOptional("btnFriendList", btnFriendList);
    bindOptional("btnFansList", btnFansList);
    bindOptional("soulBar", soulBar);
    // The server has no list of fans: both tabs show the followed players.
    on("onClickBtnFriendList", [] { engine::log("onClickBtnFriendList"); });
    on("onClickBtnFansList", [] { engine::log("onClickBtnFansList"); });
}

// The tab buttons and the soul bar are bound as optional, but just the bar is tested here before
// it is used.
void UIFriend::onLoaded() {
    FollowWindow::onLoaded();
    tabs.addButton(btnFansList);
    tabs.addButton(btnFriendList);
    tabs.selectTabButtons(btnFriendList);
    messageRows.show(messages);

    const SoulManager& souls = client().soulManager;
    if (soulBar)
        soulBar->setProgress(souls.getCurSoulCount(), souls.getMaxSoulCount(), false);
}

// The player's own chat lines are left out, unless a message also counts as a follow notice; other
// kinds of message are dropped.
void UIFriend::addMessages(const MessageList& added) {
    for (const auto& message : added)
        if ((message->isChat() && !message->isOwnLine()) || message->isFollowNotice())
            messages.push_back(message);
}

} // namespace qelvo
