#pragma once

#include "Logic/GameMain/IgnoredNotification.h"

namespace qelvo {

struct NotificationExpressPay : IgnoredNotification {
    NotificationExpressPay() : IgnoredNotification("express_pay") {}
};

} // namespace qelvo
