/*
 * Fills the layers above the island map with clouds, an eagle, waves and the entry to the daily
 * events. The clouds form a chain: entering the scene starts the first, and each one orders its
 * successor while it flies. Their sprites move between two queues, idle and flying, and are used
 * again. On the ocean the entry is made once, if there is a figure for it, and its particles come
 * and go with the award, which is asked for at the start and then followed through broadcasts.
 */
#include "Logic/MissionMap/Island/MissionMapEffects.h"

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/MissionMap/Effects/MMEOceanWave.h"
#include "Logic/MissionMap/MapChance.h"
#include "Logic/MissionMap/Objects/MMECreatures.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr int cloudPictures = 3;
constexpr float cloudFlightSeconds = 120;
// The longest gap must stay shorter than the flight. The timer hangs on the flying cloud, and if
// that were recycled first, the chain would break.
constexpr int shortestCloudGap = 30, longestCloudGap = 60; // seconds

constexpr int newServerEntry = 0;
constexpr int musicParticles = 4003, shineParticles = 4001;

/// From beyond one end of the strip to beyond the other.
std::vector<engine::Point> cloud_flight(float cloudWidth) {
    // The ends lie half a cloud further out, because the points guide the cloud's centre. A cloud
    // 200 wide starts at x = -455.061 and ends at 5145.67.
    return {{-355.061f - cloudWidth / 2, -41.1127f}, {-355.061f, -41.1127f}, {839.030f, 587.103f},
        {2234.34f, 941.155f}, {3297.31f, 942.009f}, {4484.76f, 787.484f},
        {5045.67f + cloudWidth / 2, 491.409f}};
}

} // namespace

// The high sky

MissionMapHighSkyEffect::MissionMapHighSkyEffect() = default;
MissionMapHighSkyEffect::~MissionMapHighSkyEffect() = default;

void MissionMapHighSkyEffect::onEnter() {
    Node::onEnter();
    generateRandomCloud();
}

void MissionMapHighSkyEffect::onExit() {
    Node::onExit();
    // Entering again starts a new chain, so the old clouds and their timers must not go on beside
    // it.
    recycleAllClouds();
}

void MissionMapHighSkyEffect::generateRandomCloud() {
    engine::Sprite* cloud = pickCloud();
    const std::string pictures = client().imagePathConfig.getImageSrcPath("CLOUD_IMG_FORMAT");
    load_picture(cloud, text_format(pictures, map_chance().between(1, cloudPictures)));
    addChild(cloud);

    const std::vector<engine::Point> flight = cloud_flight(cloud->getContentSize().width);
    cloud->setPosition(flight.front());
    cloud->runAction(engine::sequence({engine::cardinal_spline_to(cloudFlightSeconds, flight),
        engine::call([this, cloud] { recycleCloud(cloud); })}));
    // On the cloud, so that recycling it also calls off the next one.
    const int gap = map_chance().between(shortestCloudGap, longestCloudGap);
    // With gaps of 30 to 60 seconds and a flight of 120, about two to four clouds are under way
    // once the chain has run for a while.
    cloud->after(static_cast<float>(gap), [this] { generateRandomCloud(); });
}

engine::Sprite* MissionMapHighSkyEffect::pickCloud() {
    if (idle.empty())
        idle.push_back(engine::create<engine::Sprite>());
    // Copied to `flying` before it leaves `idle`, so that the sprite is held by a reference
    // throughout.
    flying.push_back(idle.front());
    idle.pop_front();
    return flying.back().get();
}

void MissionMapHighSkyEffect::recycleCloud(const Cloud& cloud) {
    // The argument may lie in `flying` itself, as when all clouds are recycled. It is copied first
    // and not used afterwards, because erasing would pull it away; `idle.back()` stands for it
    // from here on.
    idle.push_back(cloud);
    std::erase(flying, idle.back());
    idle.back()->removeFromParent();
}

void MissionMapHighSkyEffect::recycleAllClouds() {
    while (!flying.empty())
        recycleCloud(flying.front());
}

// The low sky

void MissionMapLowSkyEffect::addEagle() {
    auto* eagle = engine::create<MMEEagle>();
    addChild(eagle);
    eagle->prepared();
}

// The ocean

bool MissionMapOceanEffect::init() {
    if (!Node::init())
        return false;
    initCarnivalNewServerEnter();
    initWaves();
    initListeners();
    return true;
}

void MissionMapOceanEffect::initWaves() {
    addChild(engine::create<MMEOceanWave>());
}

void MissionMapOceanEffect::initListeners() {
    subscriptions.listen(client().getWorldBroadcast()->onCarnivalEntryAward,
        [this](int enterType, bool hasAward) { showMermaidEffect(enterType, hasAward); });
}

void MissionMapOceanEffect::initCarnivalNewServerEnter() {
    CarnivalManager& carnival = *client().getCarnivalManager();
    const CarnivalEnterFigure& figure = carnival.getCarnivalEnterFigure(newServerEntry);
    // Without a figure `entry` stays null, and later messages about awards change nothing.
    if (figure.enterId == -1)
        return;

    entry = engine::create<MMEDisplayBaseNode>();
    entry->setEnterFigure(figure);
    entry->setPosition(figure.position);
    entry->onClicked = [] { client().uiSystem.openWnd("carnival_daily"); };
    addChild(entry);
    // Broadcasts tell only of changes from now on, so the present state is asked for once.
    showMermaidEffect(newServerEntry, carnival.isEnterHaveAward(newServerEntry));
}

void MissionMapOceanEffect::showMermaidEffect(int enterType, bool hasAward) {
    if (enterType != newServerEntry || !entry)
        return;
    // Emptied at each message for this entry, so a repeated award doesn't pile up particles. The
    // node itself stays for the next time.
    if (mermaidEffects)
        mermaidEffects->removeAllChildren();
    if (hasAward)
        initMermailEffect();
}

void MissionMapOceanEffect::initMermailEffect() {
    if (!mermaidEffects) {
        mermaidEffects = engine::create<engine::Node>();
        // A sibling of the entry at the same position, so the offsets of the particles count from
        // there.
        mermaidEffects->setPosition(entry->getPosition());
        addChild(mermaidEffects, entry->getZOrder());
    }
    initMermaidMusicParticle();
    initMermaidShineParticle();
}

void MissionMapOceanEffect::initMermaidMusicParticle() {
    // For an entry 300 high this is 60 above its position.
    addMermaidParticle(musicParticles, {0, entry->getContentSize().height / 5}, 1);
}

void MissionMapOceanEffect::initMermaidShineParticle() {
    // For an entry 200 wide this is 50 to the left of its position.
    addMermaidParticle(shineParticles, {-entry->getContentSize().width / 4, 0}, 1.5f);
}

void MissionMapOceanEffect::addMermaidParticle(int id, engine::Point position, float scale) {
    const auto particles = client().particleManager.createParticle(id);
    if (!particles)
        return;
    particles->setPositionType(engine::ParticleSystem::PositionType::grouped); // they turn with the map
    particles->setPosition(position);
    particles->setScale(scale);
    mermaidEffects->addChild(particles.get());
}

} // namespace qelvo
