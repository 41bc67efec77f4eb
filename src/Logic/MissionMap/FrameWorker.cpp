/*
 * Runs queued tasks in small batches, at most one batch per update, with the interval between
 * them.
 */
#include "Logic/MissionMap/FrameWorker.h"

#include "Foundation/Calls.h"

namespace qelvo {

void FrameWorker::update(float dt) {
    elapsed += dt;
    if (elapsed < interval)
        return;
    elapsed -= interval;

    for (int done = 0; done < perTaskNum && !tasks.empty(); ++done) {
        // Taken out first: it may reset the worker.
        std::function<void()> task = std::move(tasks.front());
        tasks.pop_front();
        call_once(task);
        // Asked after each task, so tasks that the callback adds still run in the same batch while
        // it has room.
        if (tasks.empty())
            call_copy(finishCallback);
    }
}

void FrameWorker::setPerTaskNum(int number) {
    if (number >= 1)
        perTaskNum = number;
}

void FrameWorker::reset() {
    tasks.clear();
    finishCallback = nullptr;
    elapsed = 0;
}

} // namespace qelvo
