#pragma once

#include "Core/Protocols/Messages/Missions.h"
#include "Logic/Managers/NotificationProcessor.h"

namespace qelvo {

struct NotificationExpressPay : NotificationOf<ExpressPayNotification> {
    NotificationExpressPay() : NotificationOf("express_pay", LogPlace("NotificationExpressPay")) {}
    void apply(ExpressPayNotification& news) override;
};

} // namespace qelvo
