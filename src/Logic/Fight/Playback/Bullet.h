#pragma once

#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"

#include <functional>
#include <memory>

namespace qelvo {

/// The projectile of a skill. It flies straight, shown by an effect or an animation, and can be fired again
/// after it has arrived.
class Bullet : public engine::Sprite {
public:
    using HitCallback = std::function<void(Bullet&, engine::Point target)>;

    static std::shared_ptr<Bullet> create();
    static std::shared_ptr<Bullet> createWithAnimate(engine::Animate* animate);
    bool init() override { return initWithAnimate(nullptr); }
    bool initWithAnimate(engine::Animate* animate);

    // For the next flight only. An effect id of 1 or more wins over the animation.
    void setAnimate(engine::Animate* animate) { animation = animate; }
    void setEffectId(int id) { effectId = id; }

    void setHitCallback(HitCallback callback) { hitCallback = std::move(callback); }

    /// Speed in points a second. Returns the seconds until it arrives, the delay included.
    float fire(engine::Point from, engine::Point to, float speed, float delay);
    void onHit();
    /// Ends a flight without calling back.
    void reset();

private:
    engine::Ref<engine::Animate> animation;
    engine::Point target;
    HitCallback hitCallback;
    int effectId = 0;
};

} // namespace qelvo
