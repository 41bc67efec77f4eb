/*
 * Draws the soul count as a bar that changes colour and flashes. After loading it takes the
 * current count from the fight, then listens to the fight and to the soul manager, and both feed
 * setProgress. That clamps the value, settles the colour, flashes if need be and only then redraws
 * the bar. lastValue links one call to the next, as both the colour and the flash depend on the
 * direction of the change.
 */
#include "Logic/UI/Ctrl/Fights/UISoulBar.h"

#include "Core/Represent/ParticleManager.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr int flashParticleId = 4001;
constexpr float flashTime = 1.6f;

/// The first few souls would be a sliver that nobody sees.
int drawn_value(int value) {
    return value >= 1 && value <= 5 ? 8 : value;
}

} // namespace

UISoulBar::UISoulBar() {
    bind("sprLeftBtm", sprLeftBtm);
    bind("progressBar", progressBar);
    bind("layerProgress", layerProgress);
    bind("sprProgress", sprProgress);
    bind("flashContainer", flashContainer);
}

void UISoulBar::onLoaded() {
    progressBar->useSprite(layerProgress, sprProgress);
    // Needed once here, because checkState loads the pictures only when the colour changes. It
    // also measures fullWidth, which flash needs.
    showState();

    FightController& fight = *client().getFightManager()->getFightController();
    int current = 0, maximum = 0;
    fight.getSoulCount(current, maximum);
    // The count found at loading is no gain, so it appears without a flash.
    setProgress(current, maximum, false);

    registerListenEvent(
        fight.soulCountEvent, [this](int value, int most) { setProgress(value, most, true); });
    registerListenEvent(client().soulManager.soulChanged,
        [this](int value, int most, bool animate) { setProgress(value, most, animate); });
}

void UISoulBar::setProgress(int value, int maximum, bool animate) {
    // A value of 12 out of 10 becomes 10, and a negative one becomes 0.
    value = std::max(std::min(value, maximum), 0);
    // Must run before lastValue is overwritten, since it compares the two.
    checkState(value, maximum);

    // An unchanged count above zero flashes too; a falling one doesn't.
    const bool flashes = animate && value >= 1 && value >= lastValue;
    if (flashes)
        flash(value, maximum);
    lastValue = value;
    progressBar->setProgress(drawn_value(value), maximum, flashes, true);
}

void UISoulBar::checkState(int value, int maximum) {
    // With a maximum of 0 the bar would otherwise count as full. Going from 8 to 5 out of 10 turns
    // it red, a following 6 turns it blue again, and a fall to 0 is blue as well.
    const bool isFull = maximum != 0 && value >= maximum;
    const bool wasSpent = value < lastValue && value > 0;
    const BarState wanted = isFull || wasSpent ? BarState::red : BarState::blue;
    if (std::exchange(state, wanted) != wanted)
        showState();
}

void UISoulBar::showState() {
    const bool red = state == BarState::red;
    load_picture_key(sprLeftBtm, red ? "SOUL_BAR_RED_LEFT" : "SOUL_BAR_BLUE_LEFT");
    // If the picture can't be loaded, the last known width stays in use.
    if (load_picture_key(sprProgress, red ? "SOUL_BAR_RED" : "SOUL_BAR_BLUE"))
        fullWidth = sprProgress->getContentSize().width;
    progressBar->redraw();
}

void UISoulBar::flash(int value, int maximum) {
    if (!flashParticle) {
        flashParticle = client().particleManager.createParticle(flashParticleId);
        // Without a particle the bar works on without flashing, and the next flash tries again.
        if (!flashParticle)
            return;
        flashParticle->setPositionType(engine::ParticleSystem::PositionType::relative);
        flashContainer->addChild(flashParticle.get());
    }

    // Puts the flash at the end of the fill: half the souls on a fill 300 wide give 150.
    flashContainer->setPositionX(ratio(value, maximum) * fullWidth);
    // Drops the pending stop of an earlier flash, which would cut this one short.
    flashContainer->stopAllActions();
    if (!flashParticle->isEmitting())
        flashParticle->restart();
    flashContainer->after(flashTime, [this] { flashParticle->stop(); });
}

bool UISoulBar::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    show_tips(text("SOUL_TIP_TITLE"), "", text("SOUL_TIP_DESC"));
    return true;
}

void UISoulBar::onTouchEnded(engine::Touch&) {
    client().uiSystem.hideTips();
}

} // namespace qelvo
