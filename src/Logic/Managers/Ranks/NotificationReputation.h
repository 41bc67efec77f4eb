#pragma once

#include "Core/Protocols/Messages/Ranks/Reputation.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

namespace qelvo {

/// The player's reputation has changed, or a box was claimed.
struct NotificationReputation : NotificationOf<ResponseNotificationReputations> {
    NotificationReputation() : NotificationOf("reputation", LogPlace("NotificationReputation")) {}
    void apply(ResponseNotificationReputations& news) override;
};

} // namespace qelvo
