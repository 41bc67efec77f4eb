/*
 * Passes news from the HTTP client's event on to the processors with the same key, once `init` has
 * subscribed to it.
 */
#include "Logic/Managers/Notifications/NotificationManager.h"

#include "Core/Protocols/HttpClient.h"

namespace qelvo {

void NotificationManager::init() {
    subscriptions.listen(HttpClient::getSingleton().notificationEvent,
        [this](const std::string& key, const std::string& value) { dispatch(key, value); });
}

void NotificationManager::addNotificationProcessor(const std::shared_ptr<NotificationProcessor>& processor) {
    processors.push_back(processor);
}

void NotificationManager::dispatch(const std::string& key, const std::string& value) {
    if (value.empty())
        return;
    // By index: a processor may add others.
    for (size_t i = 0; i < processors.size(); ++i) {
        // This copy keeps the pointer valid when a processor adds another one and the vector moves
        // its storage.
        const auto processor = processors[i];
        // A processor without a key gets nothing.
        if (const char* own = processor->getNotificationKey(); own && key == own)
            processor->processNotificationValue(value);
    }
}

} // namespace qelvo
