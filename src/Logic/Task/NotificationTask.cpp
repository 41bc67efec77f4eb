/*
 * Stores the tasks from the server's message first, then announces the change of the list.
 */
#include "Logic/Task/NotificationTask.h"

#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void NotificationTask::apply(ResponseNotificationTask& news) {
    client().taskManager.setAllVisibleTasks(news.get_tasks(), false);
    client().taskManager.taskListChanged();
}

} // namespace qelvo
