#pragma once

#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

namespace qelvo {

/// The server's news of tasks that were offered, have got on or are gone.
struct NotificationTask : NotificationOf<ResponseNotificationTask> {
    NotificationTask() : NotificationOf("task", LogPlace("NotificationTask")) {}
    void apply(ResponseNotificationTask& news) override;
};

} // namespace qelvo
