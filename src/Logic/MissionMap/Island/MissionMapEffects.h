#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Subscriptions.h"

#include <deque>
#include <memory>

namespace qelvo::engine {
class ParticleSystem;
class Sprite;
} // namespace qelvo::engine

/// The three layers that turn with the island map. Incidents put their figures on them.
namespace qelvo {

class MMEDisplayBaseNode;

/// Now and then a cloud drifts across it.
class MissionMapHighSkyEffect : public engine::Node {
public:
    MissionMapHighSkyEffect();
    ~MissionMapHighSkyEffect() override;

    void onEnter() override;
    void onExit() override;

private:
    using Cloud = engine::Ref<engine::Sprite>;

    void generateRandomCloud();
    engine::Sprite* pickCloud();
    void recycleCloud(const Cloud& cloud);
    void recycleAllClouds();

    std::deque<Cloud> idle, flying; // the oldest first
};

class MissionMapLowSkyEffect : public engine::Node {
public:
    /// It has none of its own.
    void initEffects() {}
    void addEagle();
};

/// The waves, and the mermaid through whom the player enters the daily events. She sings while they have an
/// award.
class MissionMapOceanEffect : public engine::Node {
public:
    bool init() override;

private:
    void initCarnivalNewServerEnter();
    void initWaves();
    void initListeners();

    void showMermaidEffect(int enterType, bool hasAward);
    void initMermailEffect();
    void initMermaidMusicParticle();
    void initMermaidShineParticle();
    void addMermaidParticle(int id, engine::Point position, float scale);

    // Children; null while the events have no figure.
    MMEDisplayBaseNode* entry = nullptr;
    engine::Node* mermaidEffects = nullptr;
    Subscriptions subscriptions;
};

} // namespace qelvo
