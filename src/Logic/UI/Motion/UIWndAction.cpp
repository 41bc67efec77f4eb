/*
 * Slides a window's panels between their places and points off to the side. add records both, and
 * showAction, hideAction and rest work from that record, so a panel caught halfway still ends up
 * exactly right.
 */
#include "Logic/UI/Motion/UIWndAction.h"

#include "Engine/Actions/Actions.h"

#include <utility>

namespace qelvo {

namespace {
constexpr int slideTag = 600;
}

void UIWndAction::add(engine::Node* panel, engine::Point away) {
    if (panel)
        panels.push_back({panel, panel->getPosition(), away});
}

void UIWndAction::showAction(std::function<void()> done) {
    for (const Panel& panel : panels) {
        panel.node->setPosition(panel.place + panel.away);
        // The first panel takes done along and leaves it empty for the others, so it runs once for
        // the whole group.
        slide(panel, panel.place, seconds, std::exchange(done, {}));
    }
}

void UIWndAction::hideAction(std::function<void()> done) {
    if (panels.empty() || !panels[0].node->isRunning()) {
        if (done)
            done();
        return;
    }
    for (const Panel& panel : panels)
        slide(panel, panel.place + panel.away, seconds, std::exchange(done, {}));
}

void UIWndAction::rest() {
    for (const Panel& panel : panels) {
        panel.node->stopActionByTag(slideTag);
        panel.node->setPosition(panel.place);
    }
}

void UIWndAction::slide(const Panel& panel, engine::Point to, float seconds, std::function<void()> done) {
    // Stopping the earlier slide also drops the done that waited at its end.
    panel.node->stopActionByTag(slideTag);
    engine::NodeAction* end = done ? engine::call(std::move(done)) : nullptr;
    panel.node->runAction(engine::sequence({engine::move_to(seconds, to), end}))->setTag(slideTag);
}

} // namespace qelvo
