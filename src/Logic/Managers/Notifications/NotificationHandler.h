#pragma once

#include "Logic/Client.h"
#include "Logic/Managers/Notifications/NotificationManager.h"

#include <functional>
#include <memory>

namespace qelvo {

/// A processor that is no more than a function.
template<class Message> class NotificationHandler : public NotificationOf<Message> {
public:
    using Function = std::function<void(Message&)>;

    NotificationHandler(const char* key, const LogPlace& place, Function handler)
        : NotificationOf<Message>(key, place), handler(std::move(handler)) {}

private:
    void apply(Message& news) override { handler(news); }

    Function handler;
};

/// For a manager's `init`: the function gets these news for as long as the game runs.
///
///     using SoulNotificationProcessor = NotificationHandler<ResponseNotificationSoul>;
///     on_notification<SoulNotificationProcessor>("soul", LogPlace("SoulManager"),
///         [this](auto& news) { setSoulInfo(news.get_current(), news.get_max()); });
template<class Processor>
void on_notification(const char* key, const LogPlace& place, typename Processor::Function handler) {
    Client::getSingleton().notificationManager.addNotificationProcessor(
        std::make_shared<Processor>(key, place, std::move(handler)));
}

} // namespace qelvo
