#pragma once

#include "Engine/Base/Geometry.h"

#include <functional>
#include <unordered_map>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class AnimationManager;
class ParticleManager;

/// Plays composite effects by id: bundles of animations, particles, sounds and shakes on one node.
/// A node that plays effects must leave tag 10010001 to their children, and the action tags from there to
/// 10010100 to their steps.
class EffectManager {
public:
    /// What `playEffect` answers for an effect that goes on until it is cleared.
    static constexpr float endless = -1;

    /// One part of an effect. Times are seconds; an id of -1 is none.
    struct Effect {
        int effectId = -1;
        int animationId = -1;
        int particleId = -1;
        int positionType = 0; // of the particles
        bool flipX = false, flipY = false;
        engine::Point offset;
        float scaleX = -1, scaleY = -1; // 0 and less: not set
        float startTime = 0;            // below 0 the part is left out
        int loops = 1;                  // of the animation; below 1 for ever
        int soundId = -1;
        float soundDelay = 0;
        int shakeId = -1;
        float shakeDelay = 0;
    };

    struct ShakeInfo {
        int shakeId = -1;
        engine::Point direction{0, -1}; // (0, 0) shakes at random
        float duration = 0;
        float strength = 0; // points
        int frequency = 1;
        bool twoSided = true;
    };

    EffectManager(
        AnimationManager& animations, ParticleManager& particles, std::function<void(int id)> playSound);

    void init();

    /// Returns the effect's length, after which `callback` runs. An unknown effect lasts 0 seconds and calls
    /// back at once; an `endless` one never does. Its end clears all other effects on the node too. Shakes
    /// move `shakeNode`.
    float playEffect(engine::Node* node, int effectId, std::function<void()> callback = {},
        engine::Node* shakeNode = nullptr, bool mirror = false);
    /// Ends all effects on the node without calling back. Null is fine.
    void clearEffect(engine::Node* node);

    // For an unknown id the argument stays as it is.
    void getEffectsInfo(int effectId, std::vector<Effect>& parts) const;
    void getShakeInfo(int shakeId, ShakeInfo& shake) const;
    void getAllEffectInfo(std::vector<std::vector<Effect>>& all) const;

private:
    class Performance;

    float playShake(engine::Node* shakeNode, const Effect& part) const;

    AnimationManager& animations;
    ParticleManager& particles;
    std::function<void(int id)> playSound;
    std::unordered_map<int, std::vector<Effect>> effects;
    std::unordered_map<int, ShakeInfo> shakes;
};

} // namespace qelvo
