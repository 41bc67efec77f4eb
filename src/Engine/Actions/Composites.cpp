#include "Engine/Actions/Actions.h"

#include <limits>

namespace qelvo::engine {

namespace {

/// Actions made of others. They hand time on in seconds, so that endless ones can be among them.
///
/// Whatever an inner action does may end or restart the outer one in the middle of its step. It then is in
/// another run, and the old one touches nothing any more.
class Composite : public IntervalAction {
public:
    using IntervalAction::IntervalAction;

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        ++run_;
    }
    void cancel() override {
        IntervalAction::cancel();
        ++run_;
    }
    /// Inside an ease. Time can't run back, so where the ease swings back this waits.
    void update(float progress) override {
        const double now = progress * static_cast<double>(duration_);
        if (!(now > elapsed_))
            return;
        const double passed = now - elapsed_;
        elapsed_ = now;
        step(static_cast<float>(passed));
    }

protected:
    unsigned run_ = 0;
};

class Sequence final : public Composite {
public:
    explicit Sequence(const std::vector<NodeAction*>& steps) {
        for (NodeAction* step : steps)
            append(step);
    }

    void startWithTarget(Node* target) override {
        if (getTarget()) // the step it was at must not keep a node that may die
            cancel();
        Composite::startWithTarget(target);
        at_ = 0;
        if (!steps_.empty())
            steps_[0]->startWithTarget(target);
    }
    void stop() override {
        if (at_ < steps_.size())
            steps_[at_]->stop();
        Composite::stop();
    }
    void cancel() override {
        if (at_ < steps_.size())
            steps_[at_]->cancel();
        Composite::cancel();
    }
    float step(float dt) override {
        const unsigned run = run_;
        Node* target = getTarget();
        while (at_ < steps_.size()) {
            const size_t at = at_;
            dt = steps_[at]->stepOn(target, dt);
            if (run == run_ && dt >= 0)
                steps_[at]->stop();
            if (run != run_)
                return dt < 0 ? dt : runInstants(at + 1, target);
            if (dt < 0)
                return dt;
            if (++at_ < steps_.size())
                steps_[at_]->startWithTarget(target);
        }
        return dt;
    }
    Sequence* clone() const override {
        std::vector<NodeAction*> copies;
        for (const auto& step : steps_)
            copies.push_back(step->clone());
        return autoreleased(new Sequence(copies));
    }

private:
    void append(NodeAction* step) {
        if (!step)
            return;
        // Taken apart, so that the instant steps inside follow the rule of this sequence.
        if (auto* inner = dynamic_cast<Sequence*>(step)) {
            for (const auto& each : inner->steps_)
                append(each.get());
            return;
        }
        steps_.push_back(step);
        duration_ += step->getDuration();
    }

    /// The sequence has been stopped by one of its own steps. What follows a finished step still happens, up
    /// to the next one that takes time: fights wait for it.
    float runInstants(size_t at, Node* target) {
        for (; at < steps_.size(); ++at) {
            NodeAction& step = *steps_[at];
            if (!step.isInstant())
                return -1;
            step.startWithTarget(target);
            step.step(0);
            step.stop();
        }
        return 0;
    }

    std::vector<Ref<NodeAction>> steps_;
    size_t at_ = 0;
};

class Parallel final : public Composite {
public:
    explicit Parallel(const std::vector<NodeAction*>& actions) {
        for (NodeAction* action : actions) {
            if (!action)
                continue;
            parts_.push_back({action});
            duration_ = std::max(duration_, action->getDuration());
        }
    }

    void startWithTarget(Node* target) override {
        Composite::startWithTarget(target);
        for (Part& part : parts_) {
            part.running = true;
            part.action->startWithTarget(target);
        }
    }
    void stop() override {
        endParts(&NodeAction::stop);
        Composite::stop();
    }
    void cancel() override {
        endParts(&NodeAction::cancel);
        Composite::cancel();
    }
    float step(float dt) override {
        const unsigned run = run_;
        Node* target = getTarget();
        bool ended = true;
        float left = dt;
        for (Part& part : parts_) {
            if (!part.running)
                continue;
            const float rest = part.action->stepOn(target, dt);
            if (run != run_)
                return -1;
            if (rest < 0) {
                ended = false;
                continue;
            }
            left = std::min(left, rest);
            part.running = false;
            part.action->stop();
            if (run != run_)
                return -1;
        }
        return ended ? left : -1;
    }
    /// Inside an ease each part runs on the eased time, also beyond its ends.
    void update(float progress) override {
        const unsigned run = run_;
        for (Part& part : parts_) {
            if (!part.running)
                continue;
            NodeAction& action = *part.action;
            if (!action.getTarget())
                action.startWithTarget(getTarget());
            action.update(progressOf(action.getDuration(), progress));
            if (run != run_)
                return;
            if (action.isInstant()) {
                part.running = false;
                action.stop();
            }
        }
    }
    Parallel* clone() const override {
        std::vector<NodeAction*> copies;
        for (const Part& part : parts_)
            copies.push_back(part.action->clone());
        return autoreleased(new Parallel(copies));
    }

private:
    struct Part {
        Ref<NodeAction> action;
        bool running = false;
    };

    /// How far a part of this length is when the whole is at `progress`. Only the longest go beyond the ends.
    float progressOf(float length, float progress) const {
        if (length == duration_)
            return progress;
        return length > 0 ? std::min(1.f, progress * duration_ / length) : 1;
    }

    void endParts(void (NodeAction::*end)()) {
        for (Part& part : parts_) {
            if (part.running)
                (part.action.get()->*end)();
            part.running = false;
        }
    }

    std::vector<Part> parts_;
};

class Repeat final : public Composite {
public:
    static constexpr unsigned forEver = ~0u;

    Repeat(NodeAction* action, unsigned times)
        : Composite(times == forEver ? std::numeric_limits<float>::infinity()
                                     : action->getDuration() * static_cast<float>(times)),
          action_(action), times_(times) {}

    void startWithTarget(Node* target) override {
        Composite::startWithTarget(target);
        rounds_ = 0;
        if (times_ > 0)
            action_->startWithTarget(target);
    }
    void stop() override {
        if (rounds_ < times_)
            action_->stop();
        Composite::stop();
    }
    void cancel() override {
        if (rounds_ < times_)
            action_->cancel();
        Composite::cancel();
    }
    float step(float dt) override {
        const unsigned run = run_;
        Node* target = getTarget();
        while (rounds_ < times_) {
            const float left = action_->stepOn(target, dt);
            if (run != run_ || left < 0)
                return -1;
            action_->stop();
            if (run != run_)
                return -1;
            if (times_ != forEver && ++rounds_ == times_)
                return left;
            action_->startWithTarget(target);
            // An endless row of rounds that take no time would never come back.
            if (times_ == forEver && left >= dt)
                return -1;
            dt = left;
        }
        return dt;
    }
    Repeat* clone() const override { return autoreleased(new Repeat(action_->clone(), times_)); }

private:
    Ref<NodeAction> action_;
    unsigned times_;
    unsigned rounds_ = 0;
};

} // namespace

IntervalAction* sequence(const std::vector<NodeAction*>& steps) {
    return autoreleased(new Sequence(steps));
}

IntervalAction* parallel(const std::vector<NodeAction*>& actions) {
    return autoreleased(new Parallel(actions));
}

IntervalAction* repeat(NodeAction* action, unsigned times) {
    return autoreleased(new Repeat(action, times));
}

IntervalAction* repeat_forever(NodeAction* action) {
    return autoreleased(new Repeat(action, Repeat::forEver));
}

} // namespace qelvo::engine
