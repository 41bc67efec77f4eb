#pragma once

#include <functional>

namespace qelvo {

/// What a story can start.
class TriggerControl {
public:
    virtual ~TriggerControl() = default;

    virtual void setOnFinished(std::function<void()> callback) = 0;
    virtual void startFromId(int id, std::function<void()> callback) = 0;
};

} // namespace qelvo
