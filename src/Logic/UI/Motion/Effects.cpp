/*
 * Builds short cycles, mostly a step one way and a step back, and hands them to `run_endless`,
 * which repeats them under one shared tag. Through that tag a new motion replaces the endless one
 * before it, while the node's other actions go on.
 */
#include "Logic/UI/Motion/Effects.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Nodes/ColorNode.h"
#include "Logic/UI/Common/Colors.h"

namespace qelvo {

using namespace engine;

void run_endless(Node* node, engine::NodeAction* action) {
    constexpr int endlessTag = 8888;
    if (!node)
        return;

    node->stopActionByTag(endlessTag);
    node->runAction(repeat_forever(action))->setTag(endlessTag);
}

void spin(Node* node, float secondsForOneTurn) {
    run_endless(node, rotate_by(secondsForOneTurn, 360));
}

void pulse(Node* node, float first, float second, float secondsEachWay) {
    run_endless(node, sequence({scale_to(secondsEachWay, first), scale_to(secondsEachWay, second)}));
}

// Both moves are relative, so the node swings between the place where it stands at the start and
// that place plus `way`.
void bob(Node* node, Point way, float secondsEachWay) {
    run_endless(node, sequence({move_by(secondsEachWay, way), move_by(secondsEachWay, -way)}));
}

// One cycle takes 1.4 s: 0.6 s up to `brightest`, then 0.8 s down to 175.
void glow(Node* node, uint8_t brightest) {
    constexpr uint8_t dimmest = 175;
    run_endless(node, sequence({fade_to(0.6f, brightest), fade_to(0.8f, dimmest)}));
}

void fade_between(Node* node, uint8_t first, uint8_t second, float secondsEachWay) {
    run_endless(node, sequence({fade_to(secondsEachWay, first), fade_to(secondsEachWay, second)}));
}

void blink(Node* node, float secondsIn, float secondsOut) {
    run_endless(node, sequence({fade_in(secondsIn), fade_out(secondsOut)}));
}

void show_blinking(Node* node, bool visible, float secondsIn, float secondsOut) {
    if (!node)
        return;

    // Ends every action of the node, not just the endless one, also when the node is about to be
    // hidden.
    node->stopAllActions();
    node->setVisible(visible);
    if (visible)
        blink(node, secondsIn, secondsOut);
}

// White is the neutral tint: it multiplies the picture's colours by one, which brings them back
// unchanged.
void tint_between(Node* node, Color3 dark, float secondsEachWay) {
    run_endless(node, sequence({tint_to(secondsEachWay, dark), tint_to(secondsEachWay, colors::white)}));
}

void shimmer(ColorNode* node, Color3 dark, float litScale, float darkScale, float secondsEachWay) {
    // `run_endless` checks for null as well, but `setColor` comes before it.
    if (!node)
        return;

    // Tint and scale run side by side, so each half of the cycle takes `secondsEachWay`, not twice
    // that.
    const auto to = [secondsEachWay](Color3 tint, float scale) {
        return parallel({tint_to(secondsEachWay, tint), scale_to(secondsEachWay, scale)});
    };
    node->setColor(dark);
    run_endless(node, sequence({to(colors::white, litScale), to(dark, darkScale)}));
}

} // namespace qelvo
