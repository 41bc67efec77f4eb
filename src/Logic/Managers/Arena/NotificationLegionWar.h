#pragma once

#include "Logic/GameMain/IgnoredNotification.h"

namespace qelvo {

struct NotificationLegionWar : IgnoredNotification {
    NotificationLegionWar() : IgnoredNotification("legion_war_detail") {}
};

} // namespace qelvo
