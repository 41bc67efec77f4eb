#pragma once

#include "Foundation/Subscriptions.h"
#include "Logic/Managers/Tasks/TriggerControl.h"

#include <map>
#include <optional>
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
    /// The answer that counts.
    void setChoice(int taskId, int stepId, int answer);
    /// 1 or 2; -1 before the player has answered.
    int getChoice(int taskId, int stepId) const;

private:
    using TaskNProgress = std::pair<int, int>;

    void findLostAnswer();
    /// The story reacts to the answer.
    static void report(int taskId, int stepId, std::function<void()> then);

    std::unordered_map<int, BranchInfo> branches;
    std::map<TaskNProgress, int> choices;
    std::function<void()> onFinished;
    int branchId = -1;
    std::optional<TaskNProgress> openQuestion; // refused, or the reply to its answer was lost
    Subscriptions subscriptions;
};

} // namespace qelvo
