/*
 * Fills the sea with waves read from a settings table. Entering the stage makes a node for each
 * row and queues a task to start it; update works through the queue, and waves with the same
 * animation share a batch. Leaving the stage takes all this down but keeps the rows for the next
 * time.
 */
#include "Logic/MissionMap/Effects/MMEOceanWave.h"

#include "Engine/Drawing/SpriteBatch.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/MissionMap/Effects/SimpleEffect.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr float secondsPerWave = 0.05f;

} // namespace

bool MMEOceanWave::init() {
    if (!Node::init())
        return false;
    worker.setWorkInterval(secondsPerWave);
    MissionMapWaveEffectInfoReader::readEffectSetting(
        infos, "client/settings/mission/effect/map_wave_effect.txt");

    // This event can only pause and the next only resume, so closing one window while another
    // still covers the map changes nothing.
    subscriptions.listen(client().uiSystem.fullWndShownEvent, [this](bool covered) {
        if (covered)
            setPaused(true);
    });
    subscriptions.listen(client().uiSystem.fullWndClosedEvent, [this](bool stillCovered) {
        if (!stillCovered)
            setPaused(false);
    });
    subscriptions.listen(
        client().missionManager.chapterWndHideEvent, [this](bool hides) { setPaused(!hides); });
    return true;
}

void MMEOceanWave::onEnter() {
    Node::onEnter();
    scheduleUpdate();
    buildEffects();
}

void MMEOceanWave::onExit() {
    destroyEffects();
    Node::onExit();
    unscheduleUpdate();
}

void MMEOceanWave::buildEffects() {
    for (const SimpleEffectInfo& info : infos) {
        auto* wave = engine::create<SimpleEffect>();
        waves.push_back(wave);
        addChild(wave);
        // Holding info by reference works because infos is filled in init and not changed
        // afterwards.
        worker.addTask([this, wave, &info] { start(*wave, info); });
    }
}

void MMEOceanWave::start(SimpleEffect& wave, const SimpleEffectInfo& info) {
    if (info.animation_id == -1)
        return;

    engine::SpriteBatch* batch = batches.getAnimationBatch(info.animation_id);
    if (!batch) {
        batch = batches.createAnimationBatch(info.animation_id);
        addChild(batch);
    }
    // The batch comes first, so the sprite already has its final parent when setEffectInfo starts
    // the animation.
    wave.setAnimationBatch(batch);
    wave.setEffectInfo(info);
    // A pause that came before this wave's turn has to be applied again to the actions just
    // started.
    if (paused)
        wave.pauseAction();
}

void MMEOceanWave::destroyEffects() {
    // Comes first, because waiting tasks hold plain pointers to the waves removed below.
    worker.reset();
    batches.clearAllBatches();
    for (SimpleEffect* wave : std::exchange(waves, {}))
        wave->removeFromParent();
}

void MMEOceanWave::setPaused(bool nowPaused) {
    paused = nowPaused;
    for (SimpleEffect* wave : waves) {
        if (paused)
            wave->pauseAction();
        else
            wave->resumAction();
    }
}

} // namespace qelvo
