/*
 * Lets the player pick one of two characters and hands the pick to beginGameCallback. A gender's
 * button is its still picture, and a sprite made in onLoaded is its moving figure; refreshSelect
 * shows one or the other. It runs on a pick and whenever the window is shown, so onLoaded must
 * have made both figures by then.
 */
#include "Logic/UI/Wnd/Login/UILogin.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

using namespace engine;

UILogin::UILogin() {
    bind("btnMen", btnMen);
    bind("btnWomen", btnWomen);
    bindOptional("btnBeginGame", btnBeginGame);
    bindOptional("btnBack", btnBack);
    bind("sprBtnBcg", sprBtnBcg);
    bind("nodePlayer", nodePlayer);
    on("onClickBtnMen", &UILogin::onClickBtnMen);
    on("onClickBtnWomen", &UILogin::onClickBtnWomen);
    on("onClickBtnBeginGame", &UILogin::onClickBtnBeginGame);
    on("onClickBtnBack", &UILogin::onClickBtnBack);
}

void UILogin::onLoaded() {
    if (btnBack)
        btnBack->setVisible(true);

    for (const Gender each : {male, female}) {
        figures[each] = engine::create<Sprite>();
        figures[each]->setPosition((each == male ? btnMen : btnWomen)->getPosition());
        nodePlayer->addChild(figures[each]);
    }
    figures[male]->setFlipX(true);
}

void UILogin::onEnter() {
    UIWndBase::onEnter();
    // One second up to scale 1.2 and opacity 255, one second down to 0.8 and 125: a round takes
    // two seconds.
    run_endless(sprBtnBcg, sequence({parallel({fade_to(1, 255), scale_to(1, 1.2f)}),
                               parallel({fade_to(1, 125), scale_to(1, 0.8f)})}));
}

void UILogin::choose(Gender newGender) {
    gender = newGender;
    refreshSelect();
}

/// The one who isn't chosen stands still: that is the button's picture.
void UILogin::refreshSelect() {
    // Indexed by Gender: male is 0 and plays 51, female is 1 and plays 52.
    constexpr int animations[] = {51, 52};
    btnMen->setVisible(gender != male);
    btnWomen->setVisible(gender != female);
    for (const Gender each : {male, female}) {
        figures[each]->setVisible(each == gender);
        // Showing the window again plays the gender kept from last time, so whatever still runs
        // has to stop first.
        figures[each]->stopAllActions();
    }
    AnimationManager& manager = client().animationManager;
    figures[gender]->runAction(manager.createAnimation(animations[gender], true, false).get());
    figures[gender]->runAction(fade_in(0.8f));
}

void UILogin::onClickBtnBeginGame() {
    call_copy(beginGameCallback, gender);
}

} // namespace qelvo
