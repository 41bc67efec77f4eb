/*
 * Takes in proclamations by notification and opens their window at a later moment. A notification
 * replaces the whole list and sets needShow; loading the camp, leaving the world scene and
 * returning to the foreground then each try openProclamationWnd. requestBoard stands apart: it
 * passes the board's text to its caller and stores nothing.
 */
#include "Logic/Managers/Social/ProclamationManager.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

using ProclamationlNotificationProcessor = NotificationHandler<ResponseNotificationProclation>;

/// The operators write a backslash and an n.
std::string with_line_breaks(std::string text) {
    // The first literal is two characters, the second a single line break.
    return strings::str_replace_all(text, "\\n", "\n");
}

} // namespace

void ProclamationManager::init() {
    on_notification<ProclamationlNotificationProcessor>(
        "proclamation", LogPlace("ProclamationManager"), [this](auto& news) {
            std::vector<ProclamationMessage> list;
            for (const ResponseProclation& entry : news.get_proclamation())
                list.push_back({entry.get_id(), entry.get_title(), entry.get_content()});
            // List and flag are set before the event, so its listeners already see the new state.
            setProclamationMessage(list);
            setNeedShowProclamation(true);
            proclamationUpdatedEvent();
        });
    subscriptions.listen(client().getWorldBroadcast()->onBasecampLoaded, [this] { openProclamationWnd(); });
    // The delay also means that is_camp_idle() is asked a frame after the exit, not in the midst
    // of it.
    subscriptions.listen(client().getWorldBroadcast()->onSceneExit, [this](const Scene& left) {
        // The camp opens its own windows first.
        if (left.getName() == "world")
            subscriptions.after(FPS(1), [this] { openProclamationWnd(); });
    });
    subscriptions.listen(Device::getCurrentDevice()->onEnterForeground, [this] { openProclamationWnd(); });
}

void ProclamationManager::openProclamationWnd() {
    // A failed check leaves needShow set, so the next trigger tries again.
    if (!needShow || proclamations.empty() || !is_camp_idle())
        return;
    client().uiSystem.openWnd("proclamation");
    // From here on the same list doesn't open by itself again; only setNeedShowProclamation(true)
    // brings it back.
    needShow = false;
}

void ProclamationManager::requestBoard(std::function<void(const ProclamationMessage&)> onReply) const {
    post<ResponseBulletinBoard>("/message/bulletin_board", RequestBulletinBoard(), LogPlace("UIAnnouncement"),
        [onReply = std::move(onReply)](ResponseBulletinBoard& board) {
            // The id isn't filled in and stays -1.
            onReply({.title = with_line_breaks(board.get_title()),
                .content = with_line_breaks(board.get_content())});
        },
        {});
}

int ProclamationManager::getHeightMapByIndex(int row) const {
    return value_of(heights, row);
}

} // namespace qelvo
