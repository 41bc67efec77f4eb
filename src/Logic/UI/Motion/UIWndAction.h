#pragma once

#include "Engine/Nodes/Node.h"

#include <functional>
#include <vector>

namespace qelvo {

/// The panels of a window that slide in from the sides when it is shown, and out before it closes:
///
///     panels.add(layerLeft, UIWndAction::left); // in onLoaded
///     panels.showAction();                      // in onShow
///     panels.hideAction([this] { hide(); });    // when its button is clicked
class UIWndAction {
public:
    static constexpr engine::Point left{-600, 0}, right{600, 0};

    explicit UIWndAction(float seconds = 0.3f) : seconds(seconds) {}

    /// Where the panel stands now is its place. `away` leads from there to where it waits. Null is ignored.
    void add(engine::Node* panel, engine::Point away);
    /// `done` runs when the panels have arrived, unless they are sent out or hidden before.
    void showAction(std::function<void()> done = {});
    /// `done` runs when the panels are out, at once when the window isn't on the stage, and not at all when
    /// the window is hidden or shown again meanwhile.
    void hideAction(std::function<void()> done);
    /// Puts the panels on their places at once.
    void rest();

private:
    struct Panel {
        engine::Ref<engine::Node> node;
        engine::Point place, away;
    };
    static void slide(const Panel& panel, engine::Point to, float seconds, std::function<void()> done);

    std::vector<Panel> panels;
    float seconds;
};

} // namespace qelvo
