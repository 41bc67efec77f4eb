/*
 * Turns a card by squeezing both faces to no width and widening them again, with the visible face
 * exchanged in between. first's visibility is the only record of which side is up, so turn reads
 * it and reset restores it.
 */
#include "Logic/UI/Motion/UITurnOver.h"

#include "Engine/Actions/Actions.h"

namespace qelvo {

namespace {

constexpr float halfTurnSeconds = 0.2f;

/// The node grows narrow, shows or hides, and widens again.
void run_turn(engine::Node* node, engine::NodeAction* middle) {
    // A turn cut short leaves the node partly narrowed; the new one starts from that width.
    node->stopAllActions();
    node->runAction(engine::sequence(
        {engine::scale_to(halfTurnSeconds, 0, 1), middle, engine::scale_to(halfTurnSeconds, 1, 1)}));
}

} // namespace

void UITurnOver::onLoaded() {
    first = getChildByTag(1);
    second = getChildByTag(0);
    reset();
}

void UITurnOver::onEnter() {
    UIWndBase::onEnter();
    reset();
}

void UITurnOver::reset() {
    if (!first || !second)
        return;
    for (engine::Node* face : {first, second}) {
        face->stopAllActions();
        face->setScale(1);
        face->setVisible(face == first);
    }
}

void UITurnOver::turn() {
    if (!first || !second)
        return;
    const bool away = first->isVisible();
    run_turn(away ? second : first, engine::show());
    // Both halves last equally long, so the faces swap while both have no width.
    run_turn(away ? first : second, engine::hide());
}

} // namespace qelvo
