/*
 * Puts a pet's animated figure on a pedestal and lets it act by itself at intervals. setNpc swaps
 * the figure first, then fills in level and stars. Figure and aura picture take turns: placing a
 * figure hides the picture, and removing it brings the picture back. While updates are scheduled,
 * update gathers time in elapsed and calls act once the interval has passed.
 */
#include "Logic/UI/Ctrl/Pets/UIPetFigure.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Random.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/UIStarBar.h"

namespace qelvo {

namespace {
constexpr float idleInterval = 3; // seconds
constexpr int mostStars = 6;
} // namespace

UIPetFigure::UIPetFigure() {
    bind("sprAura", sprAura);
    bind("sprStarFrame", sprStarFrame);
    bind("nodeFigurePos", nodeFigurePos);
    bind("starBar", starBar);
    bind("labLevel", labLevel);
    bind("layerStar", layerStar);
}

void UIPetFigure::setNpc(const std::shared_ptr<Npc>& pet) {
    if (!pet)
        return;
    showNpcOnStage(pet, false);
    setPetLevel(pet->getLevel());
    setPetStar(pet->getType().star_level);
}

// The order counts: setNpc hides sprAura when it places a figure, and setPetFigure shows it again,
// so here figure and picture are seen together.
void UIPetFigure::initFigure(const std::shared_ptr<Npc>& pet, const char* imagePath) {
    setNpc(pet);
    setPetFigure(imagePath);
}

void UIPetFigure::setPetFigure(const char* imagePath) {
    if (!imagePath)
        return;
    load_picture(sprAura, imagePath);
    sprAura->setVisible(true);
}

void UIPetFigure::setPetLevel(int level) {
    labLevel->setString(level_text(level));
}

void UIPetFigure::setPetStar(int stars) {
    if (stars < 0 || stars > mostStars)
        return;
    starBar->setStarCount(stars);
    load_picture(sprStarFrame, client().npcModule.getStarBarBg(stars));
}

void UIPetFigure::setPartVisible(bool levelVisible, bool starsVisible) {
    labLevel->setVisible(levelVisible);
    starBar->setVisible(starsVisible);
    sprStarFrame->setVisible(starsVisible);
}

void UIPetFigure::showNpcOnStage(const std::shared_ptr<Npc>& pet, bool flipped) {
    // The old figure goes first, so when no new one can be made the pedestal shows the aura
    // picture instead of the previous pet.
    removeNpcFromStage();
    figure = make_stage_figure(pet, flipped);
    if (!figure)
        return;

    // A title above its head needs room.
    if (const NpcFigureType* looks = pet->getType().figure; looks && looks->designation_id > 0)
        figure->setScale(0.68f);
    addChild(figure.get());
    figure->setPosition(nodeFigurePos->getPosition());
    sprAura->setVisible(false);
    // Keeps the stars' layer one step above the figure just added.
    layerStar->setZOrder(figure->getZOrder() + 1);
    elapsed = 0;
}

void UIPetFigure::removeNpcFromStage() {
    if (!figure)
        return;
    discard(figure);
    sprAura->setVisible(true);
}

// Idle acts

void UIPetFigure::onEnter() {
    UIWndBase::onEnter();
    if (acts)
        scheduleUpdate();
}

void UIPetFigure::onHide() {
    acts = false;
    unscheduleUpdate();
    removeNpcFromStage();
}

void UIPetFigure::update(float dt) {
    // The time is added only while there is a figure, as the test stops at the first condition
    // otherwise. With steps of 0.5 seconds the sixth reaches exactly 3 and still waits; the
    // seventh acts.
    if (!figure || (elapsed += dt) <= idleInterval)
        return;
    elapsed = 0;
    act();
}

void UIPetFigure::act() {
    static RandomNumberGenerator dice; // one for all, so that neighbours don't act in step

    figure->faceTo(dice.event(50));
    switch (dice.between(1, 3)) {
    case 1:
        return figure->move();
    case 2:
        return figure->cast(EffectInfo(), dice.between(0, 1), nullptr);
    default:
        return figure->hit();
    }
}

} // namespace qelvo
