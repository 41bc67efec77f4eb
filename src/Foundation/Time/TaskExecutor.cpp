#include "Foundation/Time/TaskExecutor.h"

#include <utility>

namespace qelvo {

void TaskExecutor::add(TaskStore task) {
    orders_.push({std::move(task)});
}

void TaskExecutor::cancel(unsigned handle) {
    orders_.push({{.handle = handle}, true});
}

void TaskExecutor::tick(long long nowMs) {
    readOrders();
    for (TaskStore& task : incoming_) {
        task.startMs = nowMs + 1;
        tasks_.push_back(std::move(task));
    }
    incoming_.clear();

    // Callbacks only reach the list through the queue, so it stays as it is while they run.
    bool anyFinished = false;
    for (TaskStore& task : tasks_) {
        if (!task.finished && task.startMs + task.delayMs <= nowMs) {
            run(task, nowMs);
            if (!orders_.empty())
                readOrders(); // the callback may have cancelled one of the next
        }
        anyFinished |= task.finished;
    }
    if (anyFinished)
        std::erase_if(tasks_, [](const TaskStore& task) { return task.finished; });
}

void TaskExecutor::readOrders() {
    for (Order order; orders_.pop(order);) {
        if (!order.cancels) {
            incoming_.push_back(std::move(order.task));
            continue;
        }
        for (auto* list : {&tasks_, &incoming_}) {
            for (TaskStore& task : *list) {
                if (task.handle == order.task.handle)
                    task.finished = true;
            }
        }
    }
}

void TaskExecutor::run(TaskStore& task, long long nowMs) {
    if (task.onInterval) {
        task.finished = task.onInterval();
        task.startMs = nowMs;
    } else {
        task.finished = true;
        if (task.onTimeout)
            task.onTimeout();
        task.onTimeout = nullptr; // what it holds goes before the next one runs
    }
}

} // namespace qelvo
