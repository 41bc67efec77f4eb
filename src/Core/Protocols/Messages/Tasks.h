/*
 * Describes a task as the server reports it: whether it is accepted or closed, and how far its
 * steps are.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

struct ResponseTaskSteps : JsonObject {
    JSON_KEY(int, task_step_id)
    JSON_KEY(int, task_step_progress)
};

struct ResponseTask : JsonObject {
    JSON_KEY(int, task_id)
    JSON_KEY(bool, closed)
    JSON_KEY(bool, accepted)
    JSON_KEY(int, accept_time)
    JSON_LIST(ResponseTaskSteps, task_steps)
};

} // namespace qelvo
