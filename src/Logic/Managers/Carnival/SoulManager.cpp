#include "Logic/Managers/Carnival/SoulManager.h"

#include "Core/Protocols/Messages/Carnival/Souls.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

struct SoulNotificationProcessor : NotificationOf<ResponseNotificationSoul> {
    SoulNotificationProcessor() : NotificationOf("soul", LogPlace("SoulManager")) {}

    void apply(ResponseNotificationSoul& news) override {
        client().soulManager.setSoulInfo(news.get_current(), news.get_max());
    }
};

} // namespace

void SoulManager::init() {
    client().notificationManager.addNotificationProcessor<SoulNotificationProcessor>();
}

void SoulManager::setSoulInfo(int newCurrent, int newMaximum) {
    maximum = std::max(newMaximum, 0);
    current = std::clamp(newCurrent, 0, maximum);
}

} // namespace qelvo
