#pragma once

#include "Logic/GameMain/IgnoredNotification.h"

namespace qelvo {

struct NotificationSignIn : IgnoredNotification {
    NotificationSignIn() : IgnoredNotification("sign_carnival") {}
};
struct NotificationDailyCarnival : IgnoredNotification {
    NotificationDailyCarnival() : IgnoredNotification("daily_carnival") {}
};
struct NotificationCarnivalStam : IgnoredNotification {
    NotificationCarnivalStam() : IgnoredNotification("stam_carnival") {}
};
struct NotificationCarnivalList : IgnoredNotification {
    NotificationCarnivalList() : IgnoredNotification("carnival_list") {}
};
struct NotificationCarnivalSettings : IgnoredNotification {
    NotificationCarnivalSettings() : IgnoredNotification("carnival_settings") {}
};
struct NotificationCarnivalProgress : IgnoredNotification {
    NotificationCarnivalProgress() : IgnoredNotification("carnival_progress") {}
};

} // namespace qelvo
