/*
 * Sorts incoming messages into three lists, one for each tab, and shows one of them at a time. A
 * message that passes the filter goes into the list of all messages and, by its kind, into the
 * chat or conquest list as well. Notices that change who has conquered a followed player also
 * cause the follow list to be requested again.
 */
#include "Logic/UI/Wnd/Social/UISocial.h"

#include "Foundation/Values.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Guide/FunctionManager.h"

namespace qelvo {

namespace {

constexpr int conquestFunction = 7;

/// The follow list says who has conquered each player, and these notices change that.
bool outdates_follow_list(const MessageBody& message) {
    // Both conditions have to hold: a notice of these types about a player who is not followed
    // leaves the list as good as it was.
    constexpr int outdatingTypes[] = {6, 7};
    return contains(outdatingTypes, message.messageType) &&
           client().nearbyPlayerManager.isFollowedPlayer(message.relatedPlayerId);
}

} // namespace

UISocial::UISocial() : FollowWindow("playerList") {
    bind("btnGlobalMsg", btnGlobalMsg);
    bind("btnPrivateMsg", btnPrivateMsg);
    bind("btnConquerMsg", btnConquerMsg);
    on("onClickBtnGlobalMsg", [this] { showList(allMessages); });
    on("onClickBtnPrivateMsg", [this] { showList(chatLines); });
    on("onClickBtnConquerMsg", [this] { showList(conquestNotices); });
}

void UISocial::onLoaded() {
    FollowWindow::onLoaded();
    for (UIControlButton* tab : {btnGlobalMsg, btnPrivateMsg, btnConquerMsg})
        tabs.addButton(tab);
    tabs.selectTabButtons(btnGlobalMsg);
    showList(allMessages);
}

// A tap on the tab already chosen leaves the rows alone instead of building them again.
void UISocial::showList(const MessageList& list) {
    if (!messageRows.isShowing(list))
        messageRows.show(list);
}

void UISocial::clearMessages() {
    allMessages.clear();
    chatLines.clear();
    conquestNotices.clear();
}

// The lock is read once, so it holds for the whole batch.
void UISocial::addMessages(const MessageList& added) {
    const bool conquestLocked = client().functionManager.isFunctionLocked(conquestFunction);
    bool followListOutdated = false;
    for (const auto& message : added) {
        // Skipped messages also miss the test for an outdated follow list below, so a locked
        // conquest notice does not trigger a request.
        if (message->isOwnLine() || (message->isConquestNotice() && conquestLocked))
            continue;
        allMessages.push_back(message);
        if (message->isChat())
            chatLines.push_back(message);
        if (message->isConquestNotice())
            conquestNotices.push_back(message);
        followListOutdated = followListOutdated || outdates_follow_list(*message);
    }

    // Asking after the loop means one request for a batch, even if five of its notices concern
    // followed players.
    if (followListOutdated)
        client().nearbyPlayerManager.requestFollowList(false);
}

} // namespace qelvo
