/*
 * Switches the gift between two looks, on offer and waiting, and requests the award on a click.
 * showState picks the look from the manager's state on loading and on each stateChanged. Both
 * looks set the same nodes and stop earlier actions before they start their own, so they can
 * follow each other in any order or repeat without piling up animations.
 */
#include "Logic/UI/Wnd/Carnival/UICarnivalStam.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Carnival/CarnivalStam.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

constexpr size_t amountBytes = 19;
constexpr float smallRing = 0.75f;

CarnivalStam& gift() {
    return client().getCarnivalManager()->get<CarnivalStam>();
}

// Every state but waiting counts as on offer, and so would a state added later.
bool is_on_offer() {
    return gift().getCarnivalStamState() != CarnivalStamState::waiting;
}

} // namespace

UICarnivalStam::UICarnivalStam() {
    bind("sprCircle%d", sprCircles, 1);
    bind("btnStam", btnStam);
    bind("sprWait", sprWait);
    bind("textStamAdd", textStamAdd);
    bind("nodeStamAdd", nodeStamAdd);
    on("onClickBtnStam", &UICarnivalStam::onClickBtnStam);
}

void UICarnivalStam::onLoaded() {
    registerListenEvent(gift().stateChanged, [this] { showState(); });
    registerListenEvent(gift().collected, [this] {
        toast("CARNIVAL_STAM_GET_SUCCESS");
        // Goes to the waiting look at once, without reading the state.
        startWaitAction();
    });
    showState();
}

void UICarnivalStam::showState() {
    if (is_on_offer())
        activeCarnivalStam();
    else
        startWaitAction();
}

void UICarnivalStam::activeCarnivalStam() {
    using namespace engine;

    // The limit counts bytes, not characters: 19 bytes have room for six characters of three bytes
    // each.
    textStamAdd->setString(cut_utf8(text("CARNIVAL_STAM_STRING", gift().getStamValue()), amountBytes));
    nodeStamAdd->setVisible(true);
    sprWait->setVisible(false);

    stopAnimations();
    // One second down to 0.75 and one back up, ten times, makes 20 seconds. That is as long as the
    // full turn beside it, so both parts of the endless loop end together.
    NodeAction* breathe = repeat(sequence({scale_to(1, smallRing), scale_to(1, 1)}), 10);
    run_endless(sprCircles[0], parallel({rotate_by(20, 360), breathe}));
    spin(sprCircles[1], 16);
    spin(sprCircles[2], 12);
    pulse(btnStam, 1.08f, 1, 1);
}

void UICarnivalStam::startWaitAction() {
    nodeStamAdd->setVisible(false);
    sprWait->setVisible(true);

    stopAnimations();
    pulse(sprCircles[0], smallRing, 1, 2);
    blink(sprWait, 1, 1);
}

void UICarnivalStam::stopAnimations() {
    for (engine::Sprite* ring : sprCircles)
        ring->stopAllActions();
    sprWait->stopAllActions();
    btnStam->stopAllActions();
}

void UICarnivalStam::onClickBtnStam() {
    // The waiting look leaves the button enabled, so the state is checked again here and a tap
    // during the wait sends no request.
    if (!is_on_offer())
        return toast("CARNIVAL_STAM_WAIT");

    client().getCarnivalManager()->requestAward(
        RequestCarnivalAward().set_type_id(carnival_type_id::stamina));
}

} // namespace qelvo
