#pragma once

#include "Engine/Actions/NodeAction.h"
#include "Engine/Textures/Animation.h"

namespace qelvo::engine {

class Sprite;

/// Plays an animation on a sprite; other nodes are left alone.
/// Without frames it shows nothing and still takes its time, an endless one for ever.
class Animate : public IntervalAction {
public:
    bool init(Animation* animation);
    Animation* getAnimation() const { return animation_.get(); }

    void startWithTarget(Node* target) override;
    float step(float dt) override;
    void update(float progress) override;
    Animate* clone() const override;

private:
    void show(double framesPassed);

    Ref<Animation> animation_;
    Sprite* sprite_ = nullptr;
    const SpriteFrame* shown_ = nullptr;
};

} // namespace qelvo::engine
