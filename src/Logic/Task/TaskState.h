#pragma once

namespace qelvo {

/// Where a task stands. The trigger tables name these by number.
enum class TaskState {
    performed,    // accepted and under way
    committed,    // handed in; only `taskStateChanged` carries it
    acceptable,   // offered
    completed,    // every step is done
    unacceptable, // offered, but a condition fails

    // Only to show: see VisibleTask::getDisplayState.
    choice,
    handIn,
    gotoPerformed,
    gotoCompleted,
};

/// How soon a task in this state needs the player: higher ones come first in lists.
constexpr int urgency(TaskState state) {
    switch (state) {
    case TaskState::completed:
        return 4;
    case TaskState::acceptable:
        return 3;
    case TaskState::performed:
        return 2;
    case TaskState::unacceptable:
        return 1;
    default:
        return 0;
    }
}

/// The mark that tasks put on a task point, a mission or an island. Of several the first in this list wins.
enum class HintState {
    finished, // something to hand in or to deliver
    accept,
    acceptDaily,
    visit,
    fight,
    elite,
    noMark, // a task is here, but there is nothing to do: a speech bubble
    none,
};

} // namespace qelvo
