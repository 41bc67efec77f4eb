#pragma once

#include "Engine/Actions/NodeAction.h"
#include "Engine/Base/Geometry.h"

namespace qelvo {

/// Swings a node back and forth around the place where it stands, and puts it back there in the end. Several
/// add up on one node, which may also move meanwhile.
class ActionShake : public engine::IntervalAction {
public:
    /// Autoreleased. `strength` is the width of the swing in points. It swings `periods` ÷ `duration` times;
    /// with the direction (0, 0) it jitters at random instead, more and more.
    static ActionShake* create(float duration, float strength, int periods, engine::Point direction);
    bool initWithDuration(float duration, float strength, int periods, engine::Point direction);

    /// On at first. Off, it swings from its place along the direction only.
    void setTwoSided(bool on) { twoSided = on; }

    void startWithTarget(engine::Node* target) override;
    void update(float progress) override;
    void stop() override;
    ActionShake* clone() const override;

private:
    void place(engine::Point offset);

    engine::Point rest, placed; // without and with the swing
    float strength = 0;
    engine::Point swing; // the direction, as long as the strength
    float period = 0;    // in progress, not in seconds
    bool twoSided = true;
};

} // namespace qelvo
