#pragma once

#include "Foundation/Event.h"

#include <vector>

namespace qelvo {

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
    bool isTaskBagOpen() const { return false; }

    Event<> taskListChanged;
    /// Level and XP of the hero before, and the XP gained.
    Event<int, int, int> taskXpGained;
};

} // namespace qelvo
