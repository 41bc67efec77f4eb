#pragma once

#include "Logic/Client.h"
#include "Logic/Managers/Notifications/NotificationManager.h"

#include <functional>
#include <memory>

namespace qelvo {

/// A processor that is no more than a function.
template<class Message> class NotificationHandler : public NotificationOf<Message> {
public:
    NotificationHandler(const char* key, const LogPlace& place, std::function<void(Message&)> handler)
        : NotificationOf<Message>(key, place), handler(std::move(handler)) {}

private:
    void apply(Message& news) override { handler(news); }

    std::function<void(Message&)> handler;
};

/// For a manager's `init`: the function gets these news for as long as the game runs.
template<class Message>
void on_notification(const char* key, const LogPlace& place, std::function<void(Message&)> handler) {
    Client::getSingleton().notificationManager.addNotificationProcessor(
        std::make_shared<NotificationHandler<Message>>(key, place, std::move(handler)));
}

} // namespace qelvo
