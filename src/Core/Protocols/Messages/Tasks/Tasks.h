/*
 * Takes a task from acceptance through its steps to its reward. The server's news lists tasks with
 * the progress of their steps; the client accepts, pushes steps, commits or gives up by task_id,
 * and the reply to accepting or committing carries a `ret` and a ResponseTaskReward.
 */
#pragma once

#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Records.h"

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

struct ResponseNotificationTask : JsonObject {
    JSON_LIST(ResponseTask, tasks)
};

using ResponseTaskRewardPets = PetRecord;

/// Coins, diamonds, skill points and tickets come as news beside it.
struct ResponseTaskReward : JsonObject {
    JSON_LIST(ResponseTaskRewardPets, pets)
    JSON_LIST(MaterialInfo, material)
    JSON_KEY(int, delta_xp)
    JSON_KEY(int, current_level)
    JSON_KEY(int, current_xp)
    JSON_LIST(int, unlocked_plots)
    JSON_LIST(int, unlocked_funcs)
    JSON_LIST(ResponseNextMissionInfo, next_missions)
    JSON_KEY(ResponseReputationReward, reputation)
};

// Accept, commit and give-up are one type under three names, so a field added here enters all
// three requests.
struct RequestTaskAccept : JsonObject {
    JSON_KEY(int, task_id)
};
using RequestTaskCommit = RequestTaskAccept;
using RequestTaskGiveUp = RequestTaskAccept;

struct ResponseTaskAccept : JsonObject {
    enum Ret { done, refused };

    JSON_KEY(int, ret)
    JSON_KEY(ResponseTaskReward, reward)
};
using ResponseTaskCommit = ResponseTaskAccept;

struct RequestTaskStepPush : JsonObject {
    JSON_KEY(int, task_id)
    JSON_KEY(int, accomplish_condition_id)
    JSON_KEY(int, mission_id)
    JSON_KEY(int, choice)
    JSON_LIST(long long, pet_ids)
};

struct ResponseTaskStepPush : JsonObject {
    // Counted from 0: tooFewCoins is 4 and noSuchChoice 9. A code put in the middle shifts those
    // below it away from the server's numbers.
    enum Ret {
        pushed,
        closed,
        wrongType,
        doneBefore,
        tooFewCoins,
        tooFewDiamonds,
        petBusy,
        noSuchPet,
        petUnfit,
        noSuchChoice,
    };

    JSON_KEY(int, ret)
};

} // namespace qelvo
