#pragma once

#include "Logic/Managers/Tasks/TriggerControl.h"

#include <map>
#include <string>
#include <unordered_map>
#include <utility>

namespace qelvo {

/// The questions at which the story branches. It asks one, reports the answer, and lets the story react.
class TaskBranchManager : public TriggerControl {
public:
    struct BranchInfo {
        int id = -1;
        int task_id = -1;
        int progress_id = -1; // the task's step
        std::string first, second;
        int speaker_id = -1;
        std::string content;
    };

    /// False without the table.
    bool init();

    void setOnFinished(std::function<void()> callback) override { onFinished = std::move(callback); }
    void startFromId(int id, std::function<void()> callback) override;
    void finish();

    /// The question that was started last. False when there is none.
    bool getBranchInfo(BranchInfo& info) const;
    /// The first answer stays, even one that the server never got: false for a later one.
    bool setChoice(int taskId, int stepId, int answer);
    /// 1 or 2; -1 before the player has answered.
    int getChoice(int taskId, int stepId) const;

private:
    using TaskNProgress = std::pair<int, int>;

    std::unordered_map<int, BranchInfo> branches;
    std::map<TaskNProgress, int> choices;
    std::function<void()> onFinished;
    int branchId = -1;
};

} // namespace qelvo
