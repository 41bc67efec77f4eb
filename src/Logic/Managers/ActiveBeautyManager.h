#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Random.h"

#include <string>
#include <vector>

namespace qelvo {

/// Finds something to say for the mascot: when she appears, when she is tapped, and when nobody taps her.
/// The control `UIActiveBeauty` shows her.
class ActiveBeautyManager : public engine::Counted, private virtual FinalClass<ActiveBeautyManager, true> {
public:
    ~ActiveBeautyManager() override;

    /// She appears.
    void start();
    /// She has gone.
    void end();
    void click();

    /// Follows the time without taps.
    void update(float dt) override;

    Event<const std::string&> talkEvent;

private:
    enum class ResponseType { appears, tapped, idle, fifthTap };

    void loadTalk();
    void onTalk(ResponseType occasion);

    std::vector<std::string> lines[4]; // by occasion
    float idleTime = 0;                // seconds
    int taps = 0;
    Random random;
};

} // namespace qelvo
