#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/MissionMap/Effects/AnimationBatchMap.h"

#include <functional>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// One kind of burst.
struct ExplosionInfo {
    int id = 0;           // of the animation that each piece plays; also names the kind
    int soundId = 0;      // played as the first ones arrive
    engine::Point target; // on the screen
};

/// What the player has gained bursts into small pieces, which spread over the screen in the shape of a heart
/// and fly into the counter they feed.
class UIExplosionEffect : public engine::Node {
public:
    UIExplosionEffect();
    ~UIExplosionEffect() override;

    /// Kinds whose animation has no picture are ignored.
    void addEffectInfo(const ExplosionInfo& info);
    /// An empty one when there is no such kind.
    ExplosionInfo getEffectInfo(int id) const;
    /// For later bursts of a known kind. Pieces that fly already keep their way.
    void setTarget(int id, engine::Point target);

    /// The larger the amount, the more pieces. `onFinished` runs once for each, all together when the last
    /// ones arrive; for an unknown kind it runs once, now. `from` is on the screen.
    void showEffect(engine::Point from, int amount, int id, std::function<void()> onFinished);

    void onEnter() override;

private:
    std::unordered_map<int, ExplosionInfo> infos;
    AnimationBatchMap batches;
    std::vector<engine::Point> cloud;
};

} // namespace qelvo
