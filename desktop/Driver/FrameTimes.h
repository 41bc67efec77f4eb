#pragma once

#include <string>
#include <vector>

namespace desktop {

/// How long the game's thread works for each frame. Processor time, so that other programs don't count.
class FrameTimes {
public:
    void begin();
    /// `doing` names the frame, should it be the worst. Changes of scene are counted apart.
    void end(const std::string& doing, bool changedScene, unsigned drawCalls);

    /// Median, 99th percentile, the worst frames, draw calls and memory.
    std::string report();

private:
    struct Worst {
        double amount = 0;
        std::string doing;
    };

    double began = 0;
    std::vector<float> milliseconds;
    Worst frame, sceneChange, calls;
};

} // namespace desktop
