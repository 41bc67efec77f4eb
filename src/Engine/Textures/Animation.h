/*
 * Holds a row of sprite frames with one delay for them all and a count of loops, fixed at
 * construction and only handed out again.
 */
#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Textures/SpriteFrame.h"

#include <vector>

namespace qelvo::engine {

/// A row of frames, each shown for the same time.
class Animation : public Counted {
public:
    static constexpr unsigned endless = ~0u;

    // Takes the frames by value and moves them in, so a temporary list is handed over without a
    // copy.
    Animation(std::vector<Ref<SpriteFrame>> frames, float delayPerFrame, unsigned loops = 1)
        : frames_(std::move(frames)), delayPerFrame_(delayPerFrame), loops_(loops) {}

    const std::vector<Ref<SpriteFrame>>& getFrames() const { return frames_; }
    float getDelayPerFrame() const { return delayPerFrame_; }
    unsigned getLoops() const { return loops_; }
    /// Of one pass.
    float getDuration() const { return delayPerFrame_ * static_cast<float>(frames_.size()); }

private:
    std::vector<Ref<SpriteFrame>> frames_;
    float delayPerFrame_;
    unsigned loops_;
};

} // namespace qelvo::engine
