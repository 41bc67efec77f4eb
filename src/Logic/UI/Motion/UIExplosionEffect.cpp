/*
 * Throws sprites from a point through a heart-shaped cloud to a target. The constructor picks the
 * cloud's points once, and all kinds of burst share them. `addEffectInfo` sets up a batch and an
 * info under the same id; `showEffect` looks up both and fills the batch with pieces that remove
 * themselves on arrival. Entering the scene again empties the batches.
 */
#include "Logic/UI/Motion/UIExplosionEffect.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Foundation/Calls.h"
#include "Foundation/Random.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"

#include <cmath>
#include <cstdlib>

namespace qelvo {

namespace {

constexpr engine::Size area{1136, 640};
constexpr int mostPieces = 200;
constexpr float shortestFlight = 1, longestFlight = 1.6f;
constexpr float arc = 200; // how far above the straight way pieces rise
constexpr int burstSound = 2010;
constexpr int loudArrivals = 10;

int pieces_for(int amount) {
    // Widened first, because the absolute value of the smallest int doesn't fit an int.
    const long long size = std::llabs(amount);
    if (size < 10)
        return static_cast<int>(size);
    // The bounds are exclusive: 99 gives 20 pieces, 100 gives 50, and 100,000 falls through to
    // 200.
    constexpr std::pair<int, int> steps[] = {{100, 20}, {1'000, 50}, {10'000, 100}, {100'000, 150}};
    for (const auto& [below, pieces] : steps)
        if (size < below)
            return pieces;
    return mostPieces;
}

// The heart curve (x² + y² − 1)³ = x²y³, centred on the area with 250 points to the unit. The
// centre gives −1 < 0 and is inside. The power of a negative base is defined here because the
// exponent is whole.
bool inside_heart(engine::Point p) {
    const float x = (p.x - area.width / 2) / 250, y = (p.y - area.height / 2) / 250;
    return std::pow(x * x + y * y - 1, 3.f) < x * x * y * y * y;
}

void play(int sound) {
    client().playSound(sound, false);
}

} // namespace

UIExplosionEffect::UIExplosionEffect() {
    RandomNumberGenerator random;
    // Points outside the heart are thrown away and drawn again until there are `mostPieces`.
    // `showEffect` uses the piece's number as an index into the cloud, so the cloud must never be
    // smaller than the largest result of `pieces_for`.
    while (cloud.size() < mostPieces) {
        const engine::Point point{random.between(0.2f * area.width, 0.8f * area.width),
            random.between(0.1f * area.height, 0.9f * area.height)};
        if (inside_heart(point))
            cloud.push_back(point);
    }
}

UIExplosionEffect::~UIExplosionEffect() {
    batches.clearAllBatches();
}

void UIExplosionEffect::addEffectInfo(const ExplosionInfo& info) {
    if (!client().animationManager.getAnimationTexture(info.id))
        return;
    // Adding a known kind again replaces its batch, and pieces still flying in the old one go with
    // it.
    if (engine::SpriteBatch* earlier = batches.getAnimationBatch(info.id))
        earlier->removeFromParent();
    addChild(batches.createAnimationBatch(info.id));
    infos[info.id] = info;
}

ExplosionInfo UIExplosionEffect::getEffectInfo(int id) const {
    return value_of(infos, id);
}

void UIExplosionEffect::setTarget(int id, engine::Point target) {
    if (auto* found = find_in(infos, id))
        found->target = target;
}

void UIExplosionEffect::showEffect(engine::Point from, int amount, int id, std::function<void()> onFinished) {
    engine::SpriteBatch* batch = batches.getAnimationBatch(id);
    if (!batch)
        return call_copy(onFinished);
    // Puts this node's origin on the screen's, so that screen points can serve as positions of the
    // pieces.
    if (getParent())
        setPosition(getParent()->convertToNodeSpace({}));

    const ExplosionInfo info = getEffectInfo(id);
    RandomNumberGenerator random;
    // An amount of 0 makes no pieces, and then `onFinished` isn't called either.
    for (int i = 0; i < pieces_for(amount); ++i) {
        const float seconds = random.between(shortestFlight, longestFlight);
        const engine::Point corner = cloud[static_cast<size_t>(i)];
        // Half way to the piece's point in the heart, and 200 higher: from (0, 0) to (600, 400)
        // the way leads over (300, 400).
        const engine::Point top = (from + corner) / 2 + engine::Point{0, arc};
        auto* way = engine::cardinal_spline_to(seconds, {from, top, corner, info.target});

        auto* piece = engine::create<engine::Sprite>(batch->getTexture());
        piece->setPosition(from);
        piece->setScale(0.5f);
        batch->addChild(piece);
        piece->runAction(engine::scale_to(seconds / 2, 1));

        const auto animation = client().animationManager.createAnimation(id, true, true);
        piece->runAction(animation.get());
        animation->step(0); // else the first frame shows the whole sheet

        piece->runAction(engine::sequence(
            {engine::ease_in_out(way, 0.6f), engine::remove_self(), engine::call([i, sound = info.soundId] {
                 // Goes by the piece's number, not by who lands first: of 20 pieces, 0 to 9 sound,
                 // whenever they arrive.
                 if (i < loudArrivals)
                     play(sound);
             })}));
        // The timer hangs on the batch, as the piece is gone by then, and waits for the longest
        // possible flight whatever this piece's own time is.
        if (onFinished)
            batch->after(longestFlight, onFinished);
    }

    play(burstSound);
    for (const float seconds : {0.1f, 0.2f})
        batch->after(seconds, [] { play(burstSound); });
}

/// No piece of an earlier burst hangs in the air when the node comes back.
void UIExplosionEffect::onEnter() {
    Node::onEnter();
    for (const auto& [id, info] : infos) {
        // `addEffectInfo` makes the batch before it records the info, so each id here has one.
        engine::SpriteBatch* batch = batches.getAnimationBatch(id);
        batch->cleanup();
        batch->removeAllChildren();
    }
}

} // namespace qelvo
