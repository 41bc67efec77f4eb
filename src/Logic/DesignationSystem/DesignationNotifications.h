#pragma once

#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

namespace qelvo {

/// A series has gained experience.
struct NotificationDesigExp : NotificationOf<ResonseNotificationDesignationExps> {
    NotificationDesigExp() : NotificationOf("designation_exp", "NotificationDesigExp") {}
    void apply(ResonseNotificationDesignationExps& news) override;
};

/// The player has come nearer to designations or their special effects. What is reached by it becomes a tip.
struct NotificationDesignationChange : NotificationOf<ResonseNotificationDesignationsChanged> {
    NotificationDesignationChange() : NotificationOf("designation_change", "NotificationDesignationChange") {}
    void apply(ResonseNotificationDesignationsChanged& news) override;
};

} // namespace qelvo
