#pragma once

namespace qelvo {

/// Plays the dialogues of the story.
class PlotManager {
public:
    /// Dialogues go on by themselves.
    bool isAutoPlay() const { return autoPlay; }
    void setAutoPlay(bool on) { autoPlay = on; }

private:
    bool autoPlay = false;
};

} // namespace qelvo
