#pragma once

#include <memory>
#include <unordered_map>

namespace qelvo::engine {
class SpriteBatch;
} // namespace qelvo::engine

namespace qelvo {

/// One sprite batch for each animation, so that many sprites that play the same one are drawn together.
class AnimationBatchMap {
public:
    /// Replaces an earlier batch of this animation. The caller puts the new one on stage.
    engine::SpriteBatch* createAnimationBatch(int animationId);
    /// Null when there is none.
    engine::SpriteBatch* getAnimationBatch(int animationId) const;
    /// Takes all batches off the stage, and all sprites out of them.
    void clearAllBatches();

private:
    std::unordered_map<int, std::shared_ptr<engine::SpriteBatch>> batches;
};

} // namespace qelvo
