/*
 * Runs a stage on which seven figures ride a slowly turning, tilted disc. Each frame `update`
 * advances one angle and builds one transform from it, which tilts the disc pictures and, through
 * `placeOf`, also moves the figures, so both stay in step. Figures come and go by slot through
 * `setNpcFigure`, and slot 0 is the eater that the others face. `runUpgradeAction` starts the
 * meal: sparks fly from the food to the eater, and a second later the burst and the closing sound
 * or animation follow. Particles and the level-up sprite are cleared both on entering and on
 * hiding.
 */
#include "Logic/UI/Ctrl/Pets/Growth/UITurntable.h"

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float degreesPerSecond = 10, radiansPerDegree = 0.017453292f;
// Half the height remains, so the circle of places is seen as an ellipse twice as wide as it is
// high.
constexpr float flattening = 0.5f;
constexpr float eaterScale = 1.5f, foodScale = 0.7f;
constexpr int discTag = 0, pulsingDiscTag = 1;

constexpr int sparkParticle = 2001, burstParticle = 2002, levelUpAnimation = 12;
constexpr int levelUpSound = 3001, mealSound = 2007;
constexpr engine::Blend glowing{1, 1};

} // namespace

UITurntable::UITurntable() {
    bind("layerShade", layerShade);
    bind("layerNpcFigure", layerNpcFigure);
}

void UITurntable::onEnter() {
    UIWndBase::onEnter();
    cleanParticles();
    cleanLevelUp();
    blink_slowly(layerShade->getChildByTag(pulsingDiscTag));
    for (const Slot& slot : slots)
        if (slot.figure)
            slot.figure->stand();
    scheduleUpdate();
}

// The figures stay in their slots and the angle is kept, so the disc goes on from the same place
// after the next `onEnter`, which also has the figures stand again.
void UITurntable::onHide() {
    cleanParticles();
    cleanLevelUp();
    unscheduleUpdate();
}

void UITurntable::setNpcFigure(const std::shared_ptr<Npc>& pet, int slot, bool show) {
    if (slot < 0 || slot >= slotCount)
        return;

    std::shared_ptr<NpcFigure>& figure = slots[static_cast<size_t>(slot)].figure;
    // The old figure goes before a new one is tried, so without `show`, or for a pet without
    // looks, the slot ends up empty.
    discard(figure);
    figure = show ? make_stage_figure(pet) : nullptr;
    if (!figure)
        return;

    figure->showAura(false);
    figure->showParticle(false);
    // This multiplies the scale that the figure came with instead of replacing it: one that came
    // with 0.8 gets 1.2 as the eater and 0.56 as food.
    figure->setNpcScale(figure->getNpcScale() * (slot == 0 ? eaterScale : foodScale));
    layerNpcFigure->addChild(figure.get());
    // Places the newcomer by the latest turn at once, and sorts the depths of all figures anew.
    placeFigures();
}

void UITurntable::onTouchEnded(engine::Touch& touch) {
    const Slot* front = nullptr;
    // Figures can overlap, so the one drawn in front gets the tap. At equal depth the lower slot
    // keeps it, since only a greater depth replaces the first hit.
    for (const Slot& slot : slots)
        if (figure_covers(slot.figure.get(), touch.getLocation()) &&
            (!front || slot.figure->getZOrder() > front->figure->getZOrder()))
            front = &slot;

    if (front)
        call_copy(onCancel, static_cast<int>(front - slots.data()));
}

// Turning

void UITurntable::update(float dt) {
    // Ten degrees a second make a full turn in 36 seconds. One subtraction is enough to wrap the
    // angle as long as a frame is shorter than that.
    angle += degreesPerSecond * dt;
    if (angle > 360)
        angle -= 360;

    engine::Node* disc = layerShade->getChildByTag(discTag);
    if (!disc)
        return;
    const engine::Point center = disc->getPosition();
    // The steps apply in the order written. The disc's centre moves to the origin first, so that
    // it stays put. Flattening must follow the rotation: the other way round the ellipse itself
    // would turn on the screen. A place 100 to the right of the centre is 50 above or below it
    // after a quarter turn.
    turn = engine::Affine()
               .translated(-center.x, -center.y)
               .rotated(angle * radiansPerDegree)
               .scaled(1, flattening)
               .translated(center.x, center.y);

    for (engine::Node* turning : {disc, layerShade->getChildByTag(pulsingDiscTag)})
        if (turning)
            turning->setAdditionalTransform(turn);
    placeFigures();
}

// Starts from the fixed place in the layout each time, so no rounding error builds up over the
// frames. The centre in `turn` comes from `layerShade` and the places from `layerNpcFigure`, so
// the two layers have to share their coordinates.
engine::Point UITurntable::placeOf(int slot) const {
    const engine::Node* anchor = layerNpcFigure->getChildByTag(slot);
    return anchor ? turn.apply(anchor->getPosition()) : engine::Point{};
}

void UITurntable::placeFigures() {
    const float middle = placeOf(0).x;
    for (int index = 0; const Slot& slot : slots) {
        // The index has to advance for empty slots too, or later figures would get their
        // neighbours' places.
        const engine::Point place = placeOf(index++);
        if (!slot.figure)
            continue;
        slot.figure->setPosition(place);
        // What stands to the right of the eater looks left and the rest look right, so the food
        // faces the middle. The eater itself compares equal and looks right.
        slot.figure->faceTo(middle < place.x);
    }

    // A second pass, because the depth of a figure depends on the new positions of all the others.
    for (const Slot& slot : slots) {
        if (!slot.figure)
            continue;
        // Counts the figures that stand higher, which means further back. Heights of 300, 200 and
        // 100 give 0, 1 and 2, so the lowest is drawn in front.
        const auto behind =
            std::ranges::count_if(slots, [y = slot.figure->getPosition().y](const Slot& other) {
                return other.figure && other.figure->getPosition().y > y;
            });
        if (const int depth = getZOrder() + static_cast<int>(behind); depth != slot.figure->getZOrder())
            slot.figure->setZOrder(depth);
    }
}

// The meal

void UITurntable::runUpgradeAction() {
    const NpcFigure* eater = slots[0].figure.get();
    if (!eater)
        return;

    // Removes what an earlier meal may have left before its slots are filled again.
    cleanParticles();
    // The middle of the eater's body: its place is at the feet, so half of its height is added.
    const engine::Point heart = placeOf(0) + engine::Point{0, eater->getFigureFrameRect().height / 2};
    addBurst(heart);
    for (int slot = 1; slot < slotCount; ++slot)
        addSpark(slot, heart);

    // One second is the flight time of the sparks, 0.3 up and 0.7 to the eater. Change it together
    // with the moves in `addSpark`. The slots are checked again because they can have been cleared
    // in the meantime.
    after(1, [this] {
        for (const Slot& slot : slots)
            if (slot.particles)
                slot.particles->stop();
        if (slots[0].particles)
            slots[0].particles->restart();
        showLevelUp();
    });
}

/// It waits for the sparks.
void UITurntable::addBurst(engine::Point heart) {
    const auto burst = slots[0].particles = client().particleManager.createParticle(burstParticle);
    if (!burst)
        return;
    burst->setPosition(heart);
    burst->settings().blend = glowing;
    burst->stop();
    layerNpcFigure->addChild(burst.get(), slots[0].figure->getZOrder() + 1);
}

void UITurntable::addSpark(int slot, engine::Point heart) {
    Slot& food = slots[static_cast<size_t>(slot)];
    if (!food.figure)
        return;
    // The figure is gone halfway through the flight of its spark. It stays in its slot, invisible,
    // until `setNpcFigure` replaces or removes it.
    food.figure->fadeOut(0.5f);

    const auto spark = food.particles = client().particleManager.createParticle(sparkParticle);
    if (!spark)
        return;
    const engine::Point start = placeOf(slot);
    spark->setPositionType(engine::ParticleSystem::PositionType::free);
    spark->settings().gravity = {0, 100};
    spark->setPosition(start);
    layerNpcFigure->addChild(spark.get(), food.figure->getZOrder());
    spark->runAction(engine::sequence({engine::move_to(0.3f, start + engine::Point{0, 250}),
        engine::parallel({engine::move_to(0.7f, heart), engine::scale_to(0.7f, 1)})}));
}

void UITurntable::showLevelUp() {
    client().playSound(levelRise ? levelUpSound : mealSound, false);
    // A meal without a new level ends with its sound alone. The sprite also serves as a mark that
    // an animation is still running, so a second one isn't laid over it.
    if (!levelRise || !slots[0].figure || levelUpSprite)
        return;

    client().playSound(levelUpSound, false);
    auto* sprite = engine::create<engine::Sprite>();
    levelUpSprite = sprite;
    sprite->setPosition(slots[0].figure->getPosition());
    sprite->setBlendFunc(glowing);
    layerNpcFigure->addChild(sprite, layerNpcFigure->getZOrder() + slotCount + 1);

    const auto animation = client().animationManager.createAnimation(levelUpAnimation, false, false);
    // The sprite removes itself through `cleanLevelUp` once the animation has played.
    sprite->runAction(engine::sequence({animation.get(), engine::call([this] { cleanLevelUp(); })}));
}

void UITurntable::cleanParticles() {
    for (Slot& slot : slots)
        discard(slot.particles);
}

void UITurntable::cleanLevelUp() {
    discard(levelUpSprite);
}

} // namespace qelvo
