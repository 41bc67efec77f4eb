/*
 * Plays the effect for a new level, then hides the window and runs the waiting callback.
 * playEffect begins the story pause and starts one sequence on layerRoleUpgrade: fade in, star
 * bursts, a delay and finish. onHide ends the pause, so it also ends when the window is hidden
 * early.
 */
#include "Logic/UI/Wnd/UIRoleUpgrade.h"

#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Foundation/Calls.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Motion/Effects.h"

#include <array>
#include <utility>
#include <vector>

namespace qelvo {

using namespace engine;

namespace {

constexpr int starParticle = 2002;
constexpr int starSound = 2010;

constexpr std::array palette = {0x2121E9, 0x218585, 0x2185E9, 0x21E921, 0x21E985, 0x21E9E9, 0x852185,
    0x8521E9, 0x858521, 0x85E921, 0xE92121, 0xE92185, 0xE921E9, 0xE98521, 0xE9E921};

Color4F random_color(RandomNumberGenerator& random, float alpha) {
    const int color = palette[random.between(0, static_cast<int>(palette.size()) - 1)];
    // Cuts one byte out of 0xRRGGBB and scales it to 0..1. For 0x2185E9 red is 33 / 255, about
    // 0.13, green 133 / 255, about 0.52, and blue 233 / 255, about 0.91.
    const auto part = [color](int shift) { return static_cast<float>(color >> shift & 255) / 255; };
    return {part(16), part(8), part(0), alpha};
}

} // namespace

UIRoleUpgrade::UIRoleUpgrade() {
    bind("layerRoleUpgrade", layerRoleUpgrade);
    bind("labUpgradeLevel", labUpgradeLevel);
    bind("labAwardSpAndPower", labAwardSpAndPower);
    bind("sprJiantou", sprJiantou);
    bind("layerNode", layerNode);
    bind("sprRoleUpgrade", sprRoleUpgrade);
}

void UIRoleUpgrade::onLoaded() {
    layerRoleUpgrade->setVisible(false);
}

void UIRoleUpgrade::onShow() {
    menuCover.set(true);
}

void UIRoleUpgrade::onHide() {
    menuCover.set(false);
    storyPause.end();
}

void UIRoleUpgrade::setCallBack(std::function<void()> callback) {
    // Has to come before the assignment, which would drop the earlier callback without running it.
    call_once(onFinished);
    onFinished = std::move(callback);
}

void UIRoleUpgrade::playEffect(int level, int skillPoints, int vitality) {
    storyPause.begin();

    labUpgradeLevel->setString(std::to_string(level));
    labAwardSpAndPower->setString(vitality >= 1 ? text("UPGRADE_OBTAIN_SP_VP", skillPoints, vitality)
                                                : text("UPGRADE_OBTAIN_SP", skillPoints));

    layerRoleUpgrade->setVisible(true);
    // Stops an effect that is still running, whose finish would otherwise hide the window in the
    // middle of the new one.
    layerRoleUpgrade->stopAllActions();
    layerRoleUpgrade->runAction(sequence({fade_in(0.3f), burst(), delay(2), call([this] { finish(); })}));
    sprRoleUpgrade->stopAllActions();
    sprRoleUpgrade->setScale(10);
    sprRoleUpgrade->runAction(parallel({ease_back_out(scale_to(0.5f, 1)), fade_in(0.5f)}));
    bob(sprJiantou, {0, 10}, 0.4f);
}

/// The places light up one after the other.
NodeAction* UIRoleUpgrade::burst() {
    std::vector<NodeAction*> starts;
    // The tags must run from 0 without a gap, since the first missing one ends the loop. Stars
    // left from an earlier effect are removed from each place.
    for (int i = 0; Node* place = layerNode->getChildByTag(i); ++i) {
        place->removeAllChildren();
        const auto stars = client().particleManager.createParticle(starParticle);
        if (!stars)
            continue;
        ParticleSystem::Settings& look = stars->settings();
        look.gravity = {0, -250};
        look.startSize.value = 10;
        look.startColor = {random_color(random, 0), {0.345f, 0.345f, 0.345f, 0.129f}};
        look.endColor = {random_color(random, 1), {0.345f, 0.345f, 0.345f, 0.129f}};
        look.life = {1.5f, 0.3f};
        // Held back until its turn; the restart in the sequence below sets it off.
        stars->stop();
        place->addChild(stars.get());

        // The factor is drawn anew for each place, so place 0 starts at once, place 3 after 0.45
        // to 0.75 seconds and place 4 after 0.6 to 1. The sound goes with places 0, 3, 6 and so
        // on.
        const float wait = static_cast<float>(i) * random.between(0.15f, 0.25f);
        starts.push_back(sequence({delay(wait), call([i, stars] {
                                       if (i % 3 == 0)
                                           client().playSound(starSound, false);
                                       stars->restart();
                                   })}));
    }
    return starts.empty() ? nullptr : parallel(starts);
}

/// The next level may come with what goes on now, in a new window.
void UIRoleUpgrade::finish() {
    // Taken out before it runs, so that a setCallBack from within it does not find and run the old
    // one again. hide() comes before the call, or it would close what the callback has just
    // opened.
    const std::function<void()> goOn = std::exchange(onFinished, nullptr);
    hide();
    if (goOn)
        goOn();
}

} // namespace qelvo
