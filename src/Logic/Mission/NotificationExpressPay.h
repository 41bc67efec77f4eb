/*
 * Ties the message name "express_pay" to a processor whose apply gets the message already typed as
 * ExpressPayNotification.
 */
#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

namespace qelvo {

struct NotificationExpressPay : NotificationOf<ExpressPayNotification> {
    NotificationExpressPay() : NotificationOf("express_pay", LogPlace("NotificationExpressPay")) {}
    void apply(ExpressPayNotification& news) override;
};

} // namespace qelvo
