/*
 * Passes the three values of an express pay message on to the player as one record.
 */
#include "Logic/Mission/NotificationExpressPay.h"

#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void NotificationExpressPay::apply(ExpressPayNotification& news) {
    client().player.setExpressPayInfo({news.get_pay_normal_mission_vp(), news.get_pay_activity_mission_vp(),
        news.get_pay_activity_mission_limit()});
}

} // namespace qelvo
