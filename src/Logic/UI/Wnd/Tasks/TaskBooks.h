#pragma once

#include "Logic/Task/TaskState.h"

#include <memory>
#include <string>
#include <vector>

/// The orders of the task window.
namespace qelvo {

class VisibleTask;
using TaskList = std::vector<std::shared_ptr<VisibleTask>>;

/// The listed tasks of one book.
struct TaskBookData {
    int id = -1;
    int type = -1;
    std::string name;
    TaskList tasks;                            // by page
    TaskState state = TaskState::unacceptable; // the most urgent of theirs

    /// The place in `tasks` of the one that needs the player most.
    size_t mostUrgent() const;
};

/// By type and id; books in which nothing can be accepted yet come last.
std::vector<TaskBookData> group_into_books(const TaskList& tasks);

} // namespace qelvo
