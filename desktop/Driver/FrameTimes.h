#pragma once

#include <functional>
#include <string>
#include <vector>

namespace desktop {

/// How long the game's thread works for each frame, without the GL driver. Processor time, so that other
/// programs don't count. docs/speed.md tells more.
class FrameTimes {
public:
    void begin();
    /// `doing` names the frame, should it be the worst of its kind.
    void end(const std::function<std::string()>& doing);

    /// One figure a line: its name, its amount, its unit and the step in which it was met.
    std::string report();

private:
    struct Worst {
        double amount = 0;
        std::string doing;
    };

    double began = 0;
    std::string scene;
    std::vector<float> milliseconds;
    Worst frame, sceneChange, loading, drawCalls;
};

} // namespace desktop
