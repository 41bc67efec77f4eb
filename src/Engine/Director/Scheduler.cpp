/*
 * Passes time to actions, per-frame updates and keyed timers. Each call is owned by the entry of
 * its target in `targets_`, while `calls_` lists the same calls by plain pointer in the order they
 * were scheduled. Removing one leaves a null in `calls_`, so `step` can go on by index while the
 * functions it runs schedule and unschedule. The gaps are closed after the pass.
 */
#include "Engine/Director/Scheduler.h"

#include "Engine/Actions/ActionManager.h"
#include "Engine/Nodes/Node.h"

#include <algorithm>
#include <utility>

namespace qelvo::engine {

namespace {

// Timers have keys that callers choose; this one stands for `update`.
constexpr std::string_view updateKey{"\0update", 7};

} // namespace

// `left` decides when to call and carries lateness over, while `passed` is what the function is
// told. They differ as soon as a call comes late.
struct Scheduler::Call {
    std::string key;
    std::function<void(float)> fn; // empty for `update`
    double interval = 0;
    double left = 0;   // until the next call
    double passed = 0; // since the last one
    // Calls still to come after the next one; at 0 the next is the last.
    unsigned repeat = forEver;

    Counted* object = nullptr;
    Target* target = nullptr;
    size_t place = 0; // in `calls_`
};

// Exists only while it has calls. The paused flag goes with it, so pausing a target without calls
// has no effect.
struct Scheduler::Target {
    Node* node = nullptr; // the object, if it is one
    bool paused = false;
    std::vector<std::unique_ptr<Call>> calls;
};

Scheduler::Scheduler(ActionManager& actions) : actions_(actions) {}
Scheduler::~Scheduler() = default;

void Scheduler::scheduleUpdate(Counted* target) {
    // An update scheduled twice keeps its first place in the order.
    if (find(target, updateKey))
        return;
    auto call = std::make_unique<Call>();
    call->key = updateKey;
    add(target, std::move(call));
}

void Scheduler::unscheduleUpdate(Counted* target) {
    unschedule(target, updateKey);
}

void Scheduler::schedule(Counted* target, std::string_view key, float interval,
    std::function<void(float dt)> fn, unsigned repeat, float delay) {
    const bool paused = isPaused(target); // also when this was its only call
    // Removing the only call also erases the target's entry with its paused flag, so the flag is
    // read before and set again below.
    unschedule(target, key);
    auto call = std::make_unique<Call>();
    call->key = key;
    call->fn = std::move(fn);
    call->interval = interval;
    // With interval 2 and delay 0.5 the calls are due at 0.5, 2.5, 4.5. With both 0 it is called
    // on every step.
    call->left = delay > 0 ? delay : interval;
    call->repeat = repeat;
    add(target, std::move(call));
    if (paused)
        pause(target);
}

void Scheduler::unschedule(Counted* target, std::string_view key) {
    if (const Call* call = find(target, key))
        remove(call);
}

bool Scheduler::isScheduled(Counted* target, std::string_view key) const {
    return find(target, key) != nullptr;
}

void Scheduler::unscheduleAll(Counted* target) {
    const auto found = targets_.find(target);
    if (found == targets_.end())
        return;
    // Taken out first: what the functions hold may die with them, and call in here.
    const auto taken = std::move(found->second);
    targets_.erase(found);
    if (taken->node)
        taken->node->scheduled_ = false;
    // The calls die with `taken` on return, when neither list points to them any more.
    for (const auto& call : taken->calls)
        calls_[call->place] = nullptr;
    gaps_ = true;
}

void Scheduler::pause(Counted* target) {
    if (const auto found = targets_.find(target); found != targets_.end())
        found->second->paused = true;
}

void Scheduler::resume(Counted* target) {
    if (const auto found = targets_.find(target); found != targets_.end())
        found->second->paused = false;
}

bool Scheduler::isPaused(Counted* target) const {
    const auto found = targets_.find(target);
    return found != targets_.end() && found->second->paused;
}

void Scheduler::add(Counted* object, std::unique_ptr<Call> call) {
    auto& target = targets_[object];
    if (!target) {
        target = std::make_unique<Target>();
        target->node = dynamic_cast<Node*>(object);
        if (target->node)
            target->node->scheduled_ = true;
    }
    call->object = object;
    // Stays valid when the map grows, as the map holds the entry by pointer.
    call->target = target.get();
    call->place = calls_.size();
    calls_.push_back(call.get());
    target->calls.push_back(std::move(call));
}

void Scheduler::remove(const Call* call) {
    auto& calls = call->target->calls;
    // The last call takes the whole entry with it.
    if (calls.size() == 1)
        return unscheduleAll(call->object);

    const auto found =
        std::find_if(calls.begin(), calls.end(), [call](const auto& c) { return c.get() == call; });
    const auto taken = std::move(*found);
    calls.erase(found);
    calls_[taken->place] = nullptr;
    gaps_ = true;
}

Scheduler::Call* Scheduler::find(Counted* object, std::string_view key) const {
    const auto target = targets_.find(object);
    if (target == targets_.end())
        return nullptr;
    for (const auto& call : target->second->calls)
        if (call->key == key)
            return call.get();
    return nullptr;
}

void Scheduler::step(float dt) {
    dt *= timeScale_;
    // Taken before the actions run, so whatever they or the functions below append lies behind
    // `count` and waits for the next step.
    const size_t count = calls_.size();
    actions_.step(dt);
    for (size_t i = 0; i < count; ++i) {
        Call* call = calls_[i];
        if (!call || call->target->paused)
            continue;
        // The call may give up the last reference to its own object.
        const KeepAlive alive(call->object);
        if (call->fn)
            fire(call, dt);
        else
            call->object->update(dt);
    }
    if (gaps_)
        closeGaps();
}

void Scheduler::fire(Call* call, float dt) {
    call->passed += dt;
    call->left -= dt;
    if (call->left > 0)
        return;
    // With interval 1, `left` 0.25 and dt 0.5, the call is 0.25 late and the next is due in 0.75.
    // After a long dt `left` may remain below 0; the missed calls then follow one per step.
    call->left = call->interval > 0 ? call->left + call->interval : 0;
    const auto passed = static_cast<float>(std::exchange(call->passed, 0));

    // The function may unschedule itself or take its own key again, so it runs from here.
    const size_t place = call->place;
    auto fn = std::move(call->fn);
    if (call->repeat == 0) {
        // Removed before it runs, so the function can schedule its key anew without losing the new
        // timer.
        remove(call);
        return fn(passed);
    }
    if (call->repeat != forEver)
        --call->repeat;
    fn(passed);
    // Null if the function removed this timer. One scheduled anew under the same key stands at the
    // end of `calls_`, so it isn't overwritten. `call` itself may be gone by now, hence the lookup
    // by place.
    if (calls_[place])
        calls_[place]->fn = std::move(fn);
}

void Scheduler::closeGaps() {
    std::erase(calls_, nullptr);
    // `unscheduleAll` and `remove` clear entries by `place`, so it must match the index again.
    for (size_t i = 0; i < calls_.size(); ++i)
        calls_[i]->place = i;
    gaps_ = false;
}

} // namespace qelvo::engine
