#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Subscriptions.h"
#include "Logic/MissionMap/Effects/AnimationBatchMap.h"
#include "Logic/MissionMap/Effects/SimpleEffectInfo.h"
#include "Logic/MissionMap/FrameWorker.h"

namespace qelvo {

class SimpleEffect;

/// The waves on the island map's sea. They come one by one when it enters the stage, those of one kind are
/// drawn in one call, and they stand still while something covers the map.
class MMEOceanWave : public engine::Node {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override { worker.update(dt); }

private:
    void buildEffects();
    void start(SimpleEffect& wave, const SimpleEffectInfo& info);
    void destroyEffects();
    void setPaused(bool nowPaused);

    std::vector<SimpleEffectInfo> infos;
    std::vector<SimpleEffect*> waves; // children
    AnimationBatchMap batches;
    FrameWorker worker;
    bool paused = false;
    Subscriptions subscriptions;
};

} // namespace qelvo
