/*
 * Plays effects assembled from table rows: the rows sharing an effect id are its parts, and each
 * part may bring an animation, particles, a sound and a shake. playEffect() lets a Performance
 * turn the parts into children and delayed actions of the node, takes the longest of their lengths
 * and adds a last step that clears the node and calls back. Nothing here lists what is running:
 * clearEffect() finds it by the tags on the node. That last step refers back to the manager, which
 * must outlive it. Before init() no effect is known.
 */
#include "Core/Represent/EffectManager.h"

#include "Core/Represent/ActionShake.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

#include <cfloat>

namespace qelvo {

using engine::Node;
using engine::Point;
using engine::Ref;
using Effect = EffectManager::Effect;

namespace {

constexpr int effectTag = 10010001;
constexpr int actionTags = 100; // that a clear stops
constexpr int none = -1;

/// Any number but -1 switches it on.
bool is_set(const TabRow& row, unsigned column) {
    int value = none;
    read_cell(row, column, value);
    return value != none;
}

/// Anything but exactly two numbers leaves the point as it is.
template<class Number> void read_pair(const TabRow& row, unsigned column, Point& point) {
    std::vector<Number> numbers;
    read_cell(row, column, numbers);
    if (numbers.size() == 2)
        point = {static_cast<float>(numbers[0]), static_cast<float>(numbers[1])};
}

const RowFields<Effect>& effect_fields() {
    static const auto fields =
        RowFields<Effect>()
            .col("effect_id", &Effect::effectId)
            .col("animation_id", &Effect::animationId)
            .col("particle_id", &Effect::particleId)
            .col("flip_x", [](Effect& part, const TabRow& row, unsigned at) { part.flipX = is_set(row, at); })
            .col("flip_y", [](Effect& part, const TabRow& row, unsigned at) { part.flipY = is_set(row, at); })
            .col("offset",
                [](Effect& part, const TabRow& row, unsigned at) { read_pair<int>(row, at, part.offset); })
            .col("scale_x", &Effect::scaleX)
            .col("scale_y", &Effect::scaleY)
            .col("start_time", &Effect::startTime)
            .col("loops", &Effect::loops)
            .col("sound_id", &Effect::soundId)
            .col("sound_delay", &Effect::soundDelay)
            .col("shake_id", &Effect::shakeId)
            .col("shake_delay", &Effect::shakeDelay)
            .col("position_type", &Effect::positionType);
    return fields;
}

const RowFields<EffectManager::ShakeInfo>& shake_fields() {
    using Shake = EffectManager::ShakeInfo;
    static const auto fields =
        RowFields<Shake>()
            .col("shake_id", &Shake::shakeId)
            .col("direction", [](Shake& shake, const TabRow& row,
                                  unsigned at) { read_pair<float>(row, at, shake.direction); })
            .col("duration", &Shake::duration)
            .col("strength", &Shake::strength)
            .col("frequency", &Shake::frequency)
            .col("one_side",
                [](Shake& shake, const TabRow& row, unsigned at) { shake.twoSided = !is_set(row, at); });
    return fields;
}

template<class Record, class Each>
bool loadTabFile(const char* path, const RowFields<Record>& fields, Each each) {
    TabFile table;
    if (!table.open(path)) {
        LOG_LINE(ERROR, LogPlace("EffectManager", 285, "loadTabFile"), "load effects file failed:%s", path);
        return false;
    }
    read_rows(table, fields, each);
    return true;
}

/// The longer of two lengths, of which either may be endless.
float longer(float a, float b) {
    // endless is -1 and would lose to a real length in a plain std::max: of -1 and 2 that gives 2,
    // although the effect goes on for ever.
    return a == EffectManager::endless || b == EffectManager::endless ? EffectManager::endless
                                                                      : std::max(a, b);
}

/// One scale alone counts for both directions.
Point scale_of(const Effect& part) {
    // Scales of (-1, 2) give (2, 2), (1.5, -1) gives (1.5, 1.5), (0.5, 2) stays as it is, and with
    // neither set the result is (1, 1).
    const float x = part.scaleX > 0 ? part.scaleX : part.scaleY > 0 ? part.scaleY : 1;
    return {x, part.scaleY > 0 ? part.scaleY : x};
}

} // namespace

/// Puts the parts of one effect on a node. Each returns its length.
class EffectManager::Performance {
public:
    // Lives only while playEffect() runs, but its steps go on after that. What they need is
    // therefore captured by value or as a pointer to the node, never through this object.
    Performance(const EffectManager& manager, Node& node, bool mirror)
        : manager(manager), node(node), mirror(mirror) {}

    float playAnimation(const Effect& part) {
        if (part.animationId == none)
            return 0;

        auto* sprite = engine::create<engine::Sprite>();
        // Mirroring a part that is flipped already turns it back, hence the comparison instead of
        // an "or".
        sprite->setFlipX(mirror != part.flipX);
        sprite->setFlipY(part.flipY);
        sprite->setPosition(mirror ? -part.offset.x : part.offset.x, part.offset.y);
        sprite->setScaleX(scale_of(part).x);
        sprite->setScaleY(scale_of(part).y);
        node.addChild(sprite, 0, effectTag);

        // Played endlessly, since `loops` is applied below by removing the sprite in time. An
        // unknown id gives an animate without frames, so no null check is needed.
        const auto animate = manager.animations.createAnimation(part.animationId, true, false);
        sprite->runAction(engine::sequence({engine::delay(part.startTime), animate.get()}));
        if (part.loops < 1)
            return EffectManager::endless;

        // Starting at 0.5 with 2 loops of 1.2 seconds, the sprite is removed after 2.9. The
        // removal is an action of its own beside the endless one, because a step placed after that
        // would never come.
        const float length =
            part.startTime + animate->getAnimation()->getDuration() * static_cast<float>(part.loops);
        sprite->runAction(engine::sequence({engine::delay(length), engine::remove_self()}));
        return length;
    }

    float playParticle(const Effect& part) {
        using engine::ParticleSystem;
        if (part.particleId == none)
            return 0;
        // The steps below hold copies of this pointer, so the system lives on until it is added to
        // the node.
        const auto system = manager.particles.createParticle(part.particleId);
        if (!system)
            return 0;

        system->ignoreAnchorPointForPosition(false);
        system->setAnchorPoint({0.5f, 0.5f});
        system->setPosition(part.offset);
        system->setPositionType(
            static_cast<ParticleSystem::PositionType>(std::clamp(part.positionType, 0, 2)));
        system->setScaleX(mirror != part.flipX ? -scale_of(part).x : scale_of(part).x);
        system->setScaleY(part.flipY ? -scale_of(part).y : scale_of(part).y);

        auto* start = engine::call([node = &node, system] { node->addChild(system.get(), 0, effectTag); });
        const ParticleSystem::Settings& settings = system->settings();
        // An endless system gets no removing step and makes the whole effect endless, however
        // short the other parts are.
        if (std::abs(settings.duration - ParticleSystem::endless) < FLT_EPSILON) {
            run({engine::delay(part.startTime), start});
            return EffectManager::endless;
        }

        // The last particle can be born just as emission stops and then live its longest: 2
        // seconds of emission with a life of 1 and a variance of 0.25 take 3.25. An earlier
        // removal would cut particles off.
        const float life = settings.duration + settings.life.value + settings.life.variance;
        run({engine::delay(part.startTime), start, engine::delay(life),
            engine::call([system] { system->removeFromParent(); })});
        return part.startTime + life;
    }

    // Answers when the sound begins, not when it has ended, so an effect may be over while its
    // sound still plays.
    float playSound(const Effect& part) {
        if (part.soundId == none)
            return 0;
        const float time = part.startTime + part.soundDelay;
        run({engine::delay(time), engine::call([play = manager.playSound, id = part.soundId] { play(id); })});
        return time;
    }

    /// Runs the steps on the node, where a clear finds them.
    void run(const std::vector<engine::NodeAction*>& steps) {
        engine::NodeAction* action = engine::sequence(steps);
        // Each step gets a tag of its own from 10010001 on. clearEffect() looks at 100 of them, so
        // one effect must not run more steps than that.
        action->setTag(nextTag++);
        node.runAction(action);
    }

private:
    const EffectManager& manager;
    Node& node;
    bool mirror;
    int nextTag = effectTag;
};

EffectManager::EffectManager(
    AnimationManager& animations, ParticleManager& particles, std::function<void(int id)> playSound)
    : animations(animations), particles(particles), playSound(std::move(playSound)) {}

void EffectManager::init() {
    // Rows pile up under their effect id, whereas a repeated shake id replaces the earlier row. If
    // the effects can't be loaded, none are left, but the shakes stay as they were.
    effects.clear();
    const bool loaded =
        loadTabFile("client/settings/represent/effects.txt", effect_fields(), [this](Effect& part) {
            part.soundDelay = std::max(part.soundDelay, 0.f);
            part.shakeDelay = std::max(part.shakeDelay, 0.f);
            if (part.effectId != none)
                effects[part.effectId].push_back(part);
        });
    if (!loaded)
        return;

    shakes.clear();
    loadTabFile("client/settings/represent/shake.txt", shake_fields(), [this](ShakeInfo& shake) {
        shake.duration = std::max(shake.duration, 0.f);
        shake.strength = std::abs(shake.strength);
        shake.frequency = std::max(shake.frequency, 1);
        if (shake.shakeId != none)
            shakes.insert_or_assign(shake.shakeId, shake);
    });
}

float EffectManager::playEffect(
    Node* node, int effectId, std::function<void()> callback, Node* shakeNode, bool mirror) {
    const auto* found = find_in(effects, effectId);
    if (!node || !found) {
        if (callback)
            callback();
        return 0;
    }

    Performance performance(*this, *node, mirror);
    float total = 0;
    for (const Effect& part : *found) {
        if (part.startTime < 0)
            continue;
        total = longer(total, performance.playAnimation(part));
        total = longer(total, performance.playParticle(part));
        total = longer(total, performance.playSound(part));
        total = longer(total, playShake(shakeNode, part));
    }
    if (total == endless)
        return endless;

    // The step is the node's own, so it needs no reference to it.
    auto end = [this, node, callback = std::move(callback)] {
        // Clears before calling back, so that an effect which `callback` starts on the same node
        // isn't wiped at once.
        clearEffect(node);
        if (callback)
            callback();
    };
    // A known effect whose parts all have length 0 also ends through this step, unlike an unknown
    // one.
    performance.run({engine::delay(total), engine::call(std::move(end))});
    return total;
}

float EffectManager::playShake(Node* shakeNode, const Effect& part) const {
    const auto* found = find_in(shakes, part.shakeId);
    // Without a node to shake or a row for the id, the part adds no length. An id of -1 ends here
    // too, as init() never stores it.
    if (!shakeNode || !found)
        return 0;

    const ShakeInfo& info = *found;
    ActionShake* shake = ActionShake::create(info.duration, info.strength, info.frequency, info.direction);
    shake->setTwoSided(info.twoSided);
    // Starting at 0.2 with a delay of 0.3 and a duration of 1, the shake ends at 1.5. It gets no
    // tag here, so clearEffect() doesn't search for it.
    const float start = part.startTime + part.shakeDelay;
    shakeNode->runAction(engine::sequence({engine::delay(start), shake}));
    return start + info.duration;
}

void EffectManager::clearEffect(Node* node) {
    if (!node)
        return;

    // Each effect counts its tags from the start, so one tag can stand for several actions.
    for (int tag = effectTag; tag < effectTag + actionTags && node->numberOfRunningActions() > 0; ++tag) {
        // Waiting steps must be stopped as well as children removed: a particle system whose start
        // is pending would otherwise appear after the clear. The end step of a running effect goes
        // too, so its callback is never reached.
        while (engine::NodeAction* action = node->getActionByTag(tag))
            node->stopAction(action);
    }
    while (Node* child = node->getChildByTag(effectTag))
        node->removeChild(child);
}

void EffectManager::getEffectsInfo(int effectId, std::vector<Effect>& parts) const {
    copy_from(effects, effectId, parts);
}

void EffectManager::getShakeInfo(int shakeId, ShakeInfo& shake) const {
    copy_from(shakes, shakeId, shake);
}

void EffectManager::getAllEffectInfo(std::vector<std::vector<Effect>>& all) const {
    all.clear();
    // The map has no fixed order; each part still carries its effectId.
    for (const auto& [id, parts] : effects)
        all.push_back(parts);
}

} // namespace qelvo
