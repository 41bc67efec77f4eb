#pragma once

#include "Engine/Base/Counted.h"

#include <cstdint>

namespace qelvo::engine {

class Node;

/// Something that happens to a node over time. One object can run again and again, alone and inside others:
/// starting it sets everything back.
class NodeAction : public Counted {
public:
    static constexpr int noTag = -1;

    NodeAction() = default;
    /// A copy has the same tag and has not started.
    NodeAction(const NodeAction& other) : Counted(other), tag_(other.tag_) {}
    NodeAction& operator=(const NodeAction&) = delete;

    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    /// The node it runs on; null before the start and after the end.
    Node* getTarget() const { return target_; }
    /// Seconds; infinite when it never ends by itself.
    virtual float getDuration() const { return 0; }
    /// Whether it is done at its first step and needs no time at all.
    virtual bool isInstant() const { return false; }

    virtual void startWithTarget(Node* target) { target_ = target; }
    /// It has ended by itself, also as a step of another action.
    virtual void stop() { target_ = nullptr; }
    /// It was ended from outside. Actions made of others pass this on; nothing else may happen here.
    virtual void cancel() { target_ = nullptr; }
    /// Lets `dt` seconds pass. Returns the seconds it had no use for once it is done, else a negative number.
    virtual float step(float dt) = 0;
    /// As `step`. An object that runs in two places may have been ended by the other: it then begins anew.
    float stepOn(Node* target, float dt) {
        if (!target_)
            startWithTarget(target);
        return step(dt);
    }
    /// Shows the state at a progress from 0 to 1. Eases hand in what their curve says, also beyond.
    void update(float progress) override = 0;

    NodeAction* clone() const override = 0;

private:
    friend class ActionManager;
    static constexpr uint32_t notListed = ~0u;

    int tag_ = noTag;
    uint32_t index_ = notListed; // in the manager's list
    Node* target_ = nullptr;
    NodeAction* next_ = nullptr; // on the same node
};

/// Done at its first step: `update` is called once, with progress 1.
class InstantAction : public NodeAction {
public:
    bool isInstant() const final { return true; }
    float step(float dt) final {
        update(1);
        return dt;
    }
};

/// Lasts a number of seconds; 0 is done at the first step, with progress 1.
class IntervalAction : public NodeAction {
public:
    explicit IntervalAction(float duration = 0) { initWithDuration(duration); }
    /// Less than nothing counts as 0.
    bool initWithDuration(float seconds) {
        duration_ = seconds > 0 ? seconds : 0;
        return true;
    }

    float getDuration() const override { return duration_; }

    void startWithTarget(Node* target) override {
        NodeAction::startWithTarget(target);
        elapsed_ = 0;
    }
    float step(float dt) override;

    IntervalAction* clone() const override = 0;

protected:
    float duration_ = 0;
    /// Set after the base start, it makes the action begin part-way through.
    double elapsed_ = 0;
};

} // namespace qelvo::engine
