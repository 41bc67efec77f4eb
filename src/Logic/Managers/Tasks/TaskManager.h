#pragma once

#include "Foundation/Event.h"

#include <memory>
#include <vector>

namespace qelvo {

class VisibleTask;
struct ResponseTask;

/// The tasks that the player sees, and how far they are. There are none so far.
class TaskManager {
public:
    void init() {}

    /// Takes the server's records; with `asRecord` without the effects that progress has.
    void setAllVisibleTasks(const std::vector<ResponseTask>&, bool /*asRecord*/) {}
    void clearAllTasks() {}
    void unlockPlot(int /*chapterId*/) {}
    bool hasRelativeTask(int /*chapterId*/) const { return false; }
    /// Those that the chapter's map shows.
    std::vector<std::shared_ptr<VisibleTask>> getVisibleTasks(int /*chapterId*/) const { return {}; }

    /// The list of tasks on the main screen is unfolded.
    bool isTaskBagOpen() const { return taskBagOpen; }
    void setTaskBagOpen(bool open) { taskBagOpen = open; }

    Event<> taskListChanged;
    /// Level and XP of the hero before, and the XP gained.
    Event<int, int, int> taskXpGained;

private:
    bool taskBagOpen = false;
};

} // namespace qelvo
