/*
 * Owns one sprite batch for each animation id and hands out plain pointers, which the caller must
 * not keep past a replacement or a clearing unless something else holds the batch.
 */
#include "Logic/MissionMap/Effects/AnimationBatchMap.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Foundation/SharedObject.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"

#include <utility>

namespace qelvo {

engine::SpriteBatch* AnimationBatchMap::createAnimationBatch(int animationId) {
    auto batch = make_shared_ccobject<engine::SpriteBatch>();
    // The batch takes the animation's texture, which its sprites have to share.
    batch->init(client().animationManager.getAnimationTexture(animationId));
    return (batches[animationId] = std::move(batch)).get();
}

engine::SpriteBatch* AnimationBatchMap::getAnimationBatch(int animationId) const {
    const auto* found = find_in(batches, animationId);
    return found ? found->get() : nullptr;
}

void AnimationBatchMap::clearAllBatches() {
    // The map is emptied first, so no lookup can find a batch that is being taken apart.
    for (const auto& [id, batch] : std::exchange(batches, {})) {
        batch->removeAllChildren();
        batch->removeFromParent();
    }
}

} // namespace qelvo
