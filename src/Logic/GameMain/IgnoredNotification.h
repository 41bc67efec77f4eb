#pragma once

#include "Logic/Managers/NotificationProcessor.h"

namespace qelvo {

/// News about a part of the game that isn't there yet.
class IgnoredNotification : public NotificationProcessor {
public:
    explicit IgnoredNotification(const char* key) : key(key) {}

    const char* getNotificationKey() final { return key; }
    void processNotificationValue(const std::string&) final {}

private:
    const char* key;
};

} // namespace qelvo
