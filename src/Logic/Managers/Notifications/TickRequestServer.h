#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/FinalClass.h"

namespace qelvo {

/// Asks the server for news at regular intervals, so that coins and vitality change while the player is idle.
class TickRequestServer : public engine::Counted, private virtual FinalClass<TickRequestServer, true> {
public:
    TickRequestServer();
    ~TickRequestServer() override;

    void init() {}
    /// The first request goes out after one interval.
    void startTick();
    void stopTick();
    /// Less than 3 seconds changes nothing.
    void setSyncInterval(float seconds);
    void sentRequset();

    void update(float dt) override;

private:
    float elapsed = 0;
    float interval = 60;
};

} // namespace qelvo
