#pragma once

#include "Engine/Nodes/ColorLayer.h"

#include <functional>
#include <list>
#include <string>
#include <string_view>

namespace qelvo::engine {

/// Base of what a finger presses: states, and targets that are told what the finger does.
/// Derived classes decide what their touches mean and send the events.
class Control : public ColorLayer {
public:
    enum Event : unsigned {
        touchDown = 1,
        touchDragInside = 2,
        touchDragOutside = 4,
        touchDragEnter = 8,
        touchDragExit = 16,
        touchUpInside = 32,
        touchUpOutside = 64,
        touchCancel = 128,
    };
    enum State { stateNormal = 1, stateHighlighted = 2 };
    /// `event` is the one that happened.
    using Handler = std::function<void(Control* sender, unsigned event)>;

    bool init() override;

    bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    bool isSelected() const { return selected_; }
    virtual void setSelected(bool selected);
    bool isHighlighted() const { return highlighted_; }
    virtual void setHighlighted(bool highlighted);
    State getState() const { return highlighted_ ? stateHighlighted : stateNormal; }
    /// After a change of size or state: puts the parts of the control in their places.
    virtual void needsLayout() {}

    /// Calls the handler for each event in the mask. The target is not retained: it removes itself before it
    /// dies, which it may do inside its own handler.
    /// `name` is what a layout file calls the handler.
    void addTarget(Counted* target, unsigned events, Handler handler, std::string name = {});
    /// Whether some event still calls the handler of this name.
    bool calls(std::string_view name) const;
    std::vector<std::string> handlerNames() const;
    /// The target no longer hears of these events; nothing when it never did.
    void removeTarget(Counted* target, unsigned events = ~0u);
    void sendEvent(Event event);

    /// In every touch mode, swallowing.
    void registerWithTouchDispatcher() override;

private:
    struct Target {
        Counted* target;
        unsigned events; // 0 once removed
        Handler handler;
        std::string name;
    };

    std::list<Target> targets_; // entries stay where they are while their handler runs
    int sending_ = 0;
    bool enabled_ = true;
    bool selected_ = false;
    bool highlighted_ = false;
};

} // namespace qelvo::engine
