#pragma once

#include "Engine/Base/Counted.h"

namespace qelvo::engine {

class Node;

/// Something that happens to a node over time. One object can run again and again, alone and inside others:
/// starting it sets everything back.
class Action : public Counted {
public:
    static constexpr int noTag = -1;

    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    /// The node it runs on; null before the start and after the end.
    Node* getTarget() const { return target_; }

    virtual void startWithTarget(Node* target) { target_ = target; }
    /// It has ended by itself, also as a step of another action. Cancelling does not call this.
    virtual void stop() { target_ = nullptr; }
    /// Lets `dt` seconds pass. Returns the seconds it had no use for once it is done, else a negative number.
    virtual float step(float dt) = 0;

    Action* clone() const override = 0;

private:
    int tag_ = noTag;
    Node* target_ = nullptr;
};

/// Done at its first step.
class InstantAction : public Action {
public:
    float step(float dt) final {
        update(1);
        return dt;
    }
    virtual void update(float progress) = 0;
};

/// Lasts a number of seconds; 0 is done at the first step, with progress 1.
class IntervalAction : public Action {
public:
    explicit IntervalAction(float duration = 0) : duration_(duration) {}

    float getDuration() const { return duration_; }
    float getElapsed() const { return elapsed_; }

    void startWithTarget(Node* target) override;
    float step(float dt) override;
    /// Progress from 0 to 1; eases hand in what their curve says, also beyond.
    virtual void update(float progress) = 0;

    IntervalAction* clone() const override = 0;

protected:
    float duration_;
    float elapsed_ = 0;
    bool firstTick_ = true;
};

} // namespace qelvo::engine
