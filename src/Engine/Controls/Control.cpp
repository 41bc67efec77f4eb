/*
 * Keeps the states of a pressable layer and a list of targets, each with a mask of events and a
 * handler. `sendEvent` walks that list while handlers may add to it, remove from it or send again.
 * Removal therefore only clears bits of the mask, and emptied entries are erased once no event is
 * being sent.
 */
#include "Engine/Controls/Control.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"

#include <algorithm>

namespace qelvo::engine {

bool Control::init() {
    if (!ColorLayer::init())
        return false;
    setTouchEnabled(true);
    return true;
}

void Control::setEnabled(bool enabled) {
    enabled_ = enabled;
    needsLayout();
}

void Control::setSelected(bool selected) {
    selected_ = selected;
    needsLayout();
}

void Control::setHighlighted(bool highlighted) {
    highlighted_ = highlighted;
    needsLayout();
}

void Control::addTarget(Counted* target, unsigned events, Handler handler, std::string name) {
    targets_.push_back({target, events, std::move(handler), std::move(name)});
}

std::vector<std::string> Control::handlerNames() const {
    std::vector<std::string> names;
    for (const Target& target : targets_)
        if (target.events != 0 && !target.name.empty())
            names.push_back(target.name);
    return names;
}

bool Control::calls(std::string_view name) const {
    return std::any_of(targets_.begin(), targets_.end(),
        [name](const Target& known) { return known.events != 0 && known.name == name; });
}

void Control::removeTarget(Counted* target, unsigned events) {
    // A target may have several entries, and each loses these bits: a mask of 33 without
    // `touchUpInside` (32) still hears `touchDown` (1).
    for (Target& known : targets_)
        if (known.target == target)
            known.events &= ~events;
    if (sending_ == 0)
        targets_.remove_if([](const Target& known) { return known.events == 0; });
}

void Control::sendEvent(Event event) {
    // A handler may drop the last other reference to this control.
    const KeepAlive alive(this);
    ++sending_;
    // Targets that are added meanwhile wait for the next event.
    size_t count = targets_.size();
    for (auto known = targets_.begin(); count > 0; ++known, --count) {
        if ((known->events & event) == 0)
            continue;
        // Keeps the target alive until its handler has returned, even if the handler lets go of
        // it.
        const Ref<Counted> target = known->target;
        known->handler(this, event);
        // Its last reference is this one, so no other handler of its may be called.
        if (target->count() == 1)
            removeTarget(target.get());
    }
    // A handler that sends another event makes `sending_` 2. Only the outermost call erases, or
    // the outer loop could lose the entry it stands on.
    if (--sending_ == 0)
        targets_.remove_if([](const Target& known) { return known.events == 0; });
}

void Control::registerWithTouchDispatcher() {
    Director::instance().touches().add(this, getTouchPriority(), true);
}

} // namespace qelvo::engine
