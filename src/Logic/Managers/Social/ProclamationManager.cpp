#include "Logic/Managers/Social/ProclamationManager.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

class ProclamationlNotificationProcessor : public NotificationOf<ResponseNotificationProclation> {
public:
    explicit ProclamationlNotificationProcessor(ProclamationManager& manager)
        : NotificationOf("proclamation", LogPlace("ProclamationManager")), manager(manager) {}

private:
    void apply(ResponseNotificationProclation& news) override {
        std::vector<ProclamationMessage> list;
        for (const ResponseProclation& entry : news.get_proclamation())
            list.push_back({entry.get_id(), entry.get_title(), entry.get_content()});
        manager.setProclamationMessage(list);
        manager.setNeedShowProclamation(true);
        manager.proclamationUpdatedEvent();
    }

    ProclamationManager& manager;
};

/// The operators write a backslash and an n.
std::string with_line_breaks(std::string text) {
    return strings::str_replace_all(text, "\\n", "\n");
}

} // namespace

void ProclamationManager::init() {
    client().notificationManager.addNotificationProcessor(
        std::make_shared<ProclamationlNotificationProcessor>(*this));
    subscriptions.listen(client().getWorldBroadcast()->onBasecampLoaded, [this] { openProclamationWnd(); });
    subscriptions.listen(Device::getCurrentDevice()->onEnterForeground, [this] { openProclamationWnd(); });
}

void ProclamationManager::openProclamationWnd() {
    if (!needShow || proclamations.empty() || !is_camp_idle())
        return;
    client().uiSystem.openWnd("proclamation");
    needShow = false;
}

void ProclamationManager::requestBoard(std::function<void(const ProclamationMessage&)> onReply) const {
    post<ResponseBulletinBoard>("/message/bulletin_board", RequestBulletinBoard(), LogPlace("UIAnnouncement"),
        [onReply = std::move(onReply)](ResponseBulletinBoard& board) {
            onReply({.title = with_line_breaks(board.get_title()),
                .content = with_line_breaks(board.get_content())});
        },
        {});
}

int ProclamationManager::getHeightMapByIndex(int row) const {
    return value_of(heights, row);
}

} // namespace qelvo
