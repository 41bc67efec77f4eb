#pragma once

#include "Engine/Base/Geometry.h"

#include <string>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

struct TaskReward;

/// One thing that a task promises.
struct PromisedReward {
    std::string iconPath, value;
};

/// In the order in which they are shown.
std::vector<PromisedReward> list_rewards(const TaskReward& reward);

/// The rewards in the task window. Its node's children are `UITaskReward`s, tagged from 0 in the middle
/// outwards, left before right.
class TaskRewardStrip {
public:
    void attachTo(engine::Node& node);
    /// As many as there are children for.
    void setReward(const TaskReward& reward);
    void clearReward(bool withContents);

private:
    engine::Node* strip = nullptr;
    engine::Point home;
};

} // namespace qelvo
