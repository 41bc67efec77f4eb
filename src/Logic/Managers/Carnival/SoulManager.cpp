/*
 * Keeps the player's soul count and maximum as the server's news report them.
 */
#include "Logic/Managers/Carnival/SoulManager.h"

#include "Core/Protocols/Messages/Carnival/Souls.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"

#include <algorithm>

namespace qelvo {

using SoulNotificationProcessor = NotificationHandler<ResponseNotificationSoul>;

void SoulManager::init() {
    on_notification<SoulNotificationProcessor>("soul", LogPlace("SoulManager"),
        [this](auto& news) { setSoulInfo(news.get_current(), news.get_max()); });
}

void SoulManager::setSoulInfo(int newCurrent, int newMaximum) {
    // The maximum comes first because std::clamp needs an upper bound that isn't below the lower
    // one: 7 of -1 becomes 0 of 0.
    maximum = std::max(newMaximum, 0);
    current = std::clamp(newCurrent, 0, maximum);
}

} // namespace qelvo
