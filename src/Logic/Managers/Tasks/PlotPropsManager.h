#pragma once

#include "Logic/Managers/Tasks/TriggerControl.h"

#include <string>
#include <unordered_map>

namespace qelvo {

/// Tells in a toast how many of the things that a task asks for the player has found. The story doesn't wait.
class PlotPropsManager : public TriggerControl {
public:
    struct Props {
        int id = -1;
        int task_id = -1;
        int progress_id = -1; // the task's step
        std::string desc;     // a format for the step's progress and goal
    };

    /// False without the table.
    bool init();

    void setOnFinished(std::function<void()> callback) override { onFinished = std::move(callback); }
    void startFromId(int id, std::function<void()> callback) override;

private:
    std::unordered_map<int, Props> props;
    std::function<void()> onFinished;
};

} // namespace qelvo
