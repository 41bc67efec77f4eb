/*
 * Flips by running one action on each face and hiding or showing the faces at half time. The flip
 * ends when the back's action calls `switchNode`, which puts the cameras straight and swaps the
 * roles. The tag on that action is the only record that a flip is running, so stopping the back's
 * actions ends that state too.
 */
#include "Logic/UI/Motion/UIFlipCards.h"

#include "Engine/Actions/Actions.h"
#include "Logic/Shortcuts.h"

#include <utility>

namespace qelvo {

namespace {

constexpr int flipSound = 2012;
constexpr int flipTag = 0xF11B;

} // namespace

UIFlipCards::~UIFlipCards() {
    // The back's action holds `this`, and the node may live longer than this object.
    stopAction();
}

void UIFlipCards::initNode(engine::Node* frontNode, engine::Node* backNode) {
    if (!frontNode || !backNode)
        return;
    // Has to come before the new nodes are set, while `front` and `back` still name the faces that
    // may be turning.
    stopAction();
    setPositiveNode(frontNode);
    setOppositeNode(backNode);
    initCamera();
}

void UIFlipCards::initCamera() {
    if (!hasFaces())
        return;
    front.eye = front.node->getCameraEye();
    back.eye = back.node->getCameraEye();
}

bool UIFlipCards::runAction(float seconds) {
    if (!hasFaces() || isFlipping())
        return false;
    resetCamera(); // a window that closed during a flip has left them turned

    const float half = seconds / 2;
    const auto halfWay = [half](void (*change)(engine::Node*), engine::Node* face) {
        return engine::sequence({engine::delay(half), engine::call([change, face] { change(face); })});
    };
    front.node->setVisible(true);
    front.node->runAction(engine::parallel(
        {halfWay(callFunc1, front.node.get()), engine::orbit_camera(half, 1, 0, 0, 60, 0, 0)}));

    // The back turns during the whole flip but stays hidden for the first half; it appears at −180
    // + 90 = −90 degrees, edge on.
    back.node->setVisible(false);
    auto* turnIn = engine::parallel(
        {halfWay(callFunc2, back.node.get()), engine::orbit_camera(seconds, 1, 0, -180, 180, 0, 0)});
    // The tag is on the outer sequence, so `isFlipping` holds until the turn is over and the swap
    // is due.
    back.node->runAction(engine::sequence({turnIn, engine::call([this] { switchNode(); })}))->setTag(flipTag);
    return true;
}

void UIFlipCards::stopAction() {
    if (!hasFaces())
        return;
    // Ends the faces' other actions as well. `switchNode` doesn't run, so the roles stay as they
    // were.
    front.node->stopAllActions();
    back.node->stopAllActions();
    resetCamera();
}

bool UIFlipCards::isFlipping() const {
    return back.node && back.node->getActionByTag(flipTag);
}

void UIFlipCards::callFunc1(engine::Node* node) {
    node->setVisible(false);
    client().playSound(flipSound, false);
}

void UIFlipCards::switchNode() {
    resetCamera();
    // Whole faces are swapped, so each node keeps its own resting camera.
    std::swap(front, back);
}

void UIFlipCards::resetCamera() {
    front.node->setCameraEye(front.eye);
    back.node->setCameraEye(back.eye);
}

} // namespace qelvo
