#pragma once

#include "Logic/GameMain/IgnoredNotification.h"

namespace qelvo {

struct NotificationReputation : IgnoredNotification {
    NotificationReputation() : IgnoredNotification("reputation") {}
};
struct NotificationDesigExp : IgnoredNotification {
    NotificationDesigExp() : IgnoredNotification("designation_exp") {}
};
struct NotificationDesignationChange : IgnoredNotification {
    NotificationDesignationChange() : IgnoredNotification("designation_change") {}
};

} // namespace qelvo
