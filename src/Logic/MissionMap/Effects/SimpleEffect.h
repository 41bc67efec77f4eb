#pragma once

#include "Logic/MissionMap/Effects/SimpleEffectInfo.h"
#include "Logic/UI/Layers/UINodeRGBA.h"

#include <memory>

namespace qelvo::engine {
class ParticleSystem;
class Sprite;
class SpriteBatch;
} // namespace qelvo::engine

namespace qelvo {

/// A decoration of a map: an endless animation, particles, or both. It begins anew whenever it enters the
/// stage.
class SimpleEffect : public UINodeRGBA {
public:
    SimpleEffect();
    ~SimpleEffect() override;

    bool init() override;
    void onEnter() override;

    /// Places, turns and starts it.
    void setEffectInfo(const SimpleEffectInfo& newInfo);
    const SimpleEffectInfo& getEffectInfo() const { return info; }
    int getChapterId() const { return info.chapter_id; }

    /// The animation is drawn by this batch, which has the same parent; null takes it back.
    void setAnimationBatch(engine::SpriteBatch* batch);
    void pauseAction();
    void resumAction();

private:
    void placeSprite();
    void resumeAnimationEffect();
    void updateAnimationEffect(int id);
    void updateParticleEffect(int id);
    void destoryAnimationEffect();
    void destoryParticleEffect();

    SimpleEffectInfo info;
    engine::Ref<engine::Sprite> sprite;
    std::shared_ptr<engine::ParticleSystem> particles;
};

} // namespace qelvo
