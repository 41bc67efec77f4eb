#pragma once

#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Foundation/FinalClass.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

namespace qelvo {

/// Brings the two sides of a war, and the player's own part in it, to the LegionWarManager.
class NotificationLegionWar : public NotificationOf<LegionWarNotification>,
                              private virtual FinalClass<NotificationLegionWar, true> {
public:
    NotificationLegionWar() : NotificationOf("legion_war_detail", "NotificationLegionWar", 27) {}

private:
    void apply(LegionWarNotification& news) override;
};

} // namespace qelvo
