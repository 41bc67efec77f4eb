/*
 * Fills the street map with pinned objects and reacts to its moves. Handlers on the world manager
 * and on the game's managers, together with the view callbacks, lead to the show, add and remove
 * methods, which place things through pinAt. Neighbours and legions are also handed to the merger,
 * and have to leave it when they leave the map. The flag focusMode chooses between the neighbours
 * and the single focused player, while followPlayer tells whether the map moves along with the own
 * marker. The marker is built in initWithViewSize, so that has to run before the view appears.
 */
#include "Logic/World/WorldMapController.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcType.h"
#include "Foundation/SharedObject.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/UILegion.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/World/NearbyPlayerGroup.h"
#include "Logic/World/WorldPlayerObj.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr int mapTouchPriority = 11; // just after the objects on it
constexpr float arrowDistance = 400;
/// The map has to be moved farther than this from the last search for a new one.
constexpr double searchAgainX = 250, searchAgainY = 150;
/// As many players as a search usually finds.
constexpr size_t preparedGroups = 64;

// Turns a search reply into what a group displays. The coordinates arrive in millionths of a
// degree, and the relationship is worked out from the ids of both players and of their conquerors.
CharacterAvatarInfo avatar_info(const ResponseNearbyPlayer& player) {
    CharacterAvatarInfo info;
    info.playerId = player.get_player_id();
    info.typeId = player.get_character_type_id();
    info.powerRank = player.get_power_rank();
    info.gender = player.get_gender();
    info.titleId = player.get_title_id();
    info.location = LocationCoordinate::fromMillionths(player.get_latitude(), player.get_longitude());
    info.avatar = player.get_avatar();
    info.relationship = NearbyPlayerManager::getSuperiorSubordinateRealtionship(info.playerId,
        player.get_conqueror_id(), static_cast<long long>(client().player.getPlayerId()),
        client().nearbyPlayerManager.getConquerorID());
    return info;
}

/// Takes one of the spare ones, if there is any left.
std::shared_ptr<NearbyPlayerGroup> blank_group(std::vector<std::shared_ptr<NearbyPlayerGroup>>& spare) {
    // With nothing spare a new group is built on the spot, so a search may find more players than
    // were prepared.
    if (spare.empty())
        return make_shared_ccobject_with_init<NearbyPlayerGroup>();

    auto group = std::move(spare.back());
    spare.pop_back();
    // A spare group may come from an earlier showing, so its sub-players and its merged mark are
    // reset before it stands for somebody else.
    group->clearSubPlayerVec();
    group->setMerged(false);
    return group;
}

// The own legion is compared first, then its enemy, and the rest are neutral. With own legion 3
// and enemy 7, id 7 gives LEGION_ENEMY and id 5 gives LEGION_NEUTRAL.
LegionType legion_type(long long legionId) {
    const LegionWarManager& war = client().legionWarManager;
    const int own = war.getCurrentLegionId();
    return legionId == own                         ? LEGION_SELF
           : legionId == war.getEnemyLegionId(own) ? LEGION_ENEMY
                                                   : LEGION_NEUTRAL;
}

// Gives -1 while the player has no hero or the hero's type has no figure, the same value that
// WorldPlayerObj starts with.
int hero_animation() {
    const auto& hero = client().player.getCharacter().npc;
    return hero && hero->getType().figure ? hero->getType().figure->stand : -1;
}

} // namespace

WorldMapController::WorldMapController(WorldMapManager& manager)
    : MapViewController(manager), world(manager) {
    subscriptions.install(
        world.focusHandler, [this](const CharacterAvatarInfo& info) { pinFocusPlayerObj(info); });
    subscriptions.install(world.recenterHandler, [this](const LocationCoordinate& location, int zoomLevel) {
        resetMapCenter(location, zoomLevel);
        refreshArrow();
    });
    // The lambda reads the member at each question, so the answer follows every change of
    // focusMode.
    subscriptions.install(world.isFocused, [this] { return focusMode; });
}

// Defined here, where the classes that the members point to are complete; the header only declares
// them.
WorldMapController::~WorldMapController() = default;

void WorldMapController::initWithViewSize(engine::Size size) {
    MapViewController::initWithViewSize(size);
    playerMarker = make_shared_ccobject_with_init<WorldPlayerObj>();
    playerMarker->setZOrder(1); // in front of the neighbours, who would hide it when the map is zoomed out
    pinAt(*playerMarker, world.getDefaultLocation());
    // Comes after the marker is built, because refreshArrow reads the marker's position.
    addArrow(size);

    NearbyPlayerManager& neighbours = client().nearbyPlayerManager;
    subscriptions.listen(
        neighbours.onNearbyPlayersReceived, [this](const std::vector<ResponseNearbyPlayer>& players) {
            // A search result ends the focus. The own figure is started here because
            // viewWillAppear leaves it out in focus mode.
            if (std::exchange(focusMode, false))
                showOwnFigure();
            showNearbyPlayers(players);
        });
    subscriptions.listen(neighbours.onConquerSuccess, [this, &neighbours](const ResponseConquerPlayerData&) {
        // The beaten player may not be among those shown, and then there is nothing to change.
        if (const auto* beaten = find_in(groups, neighbours.getCurEnemyID()))
            (*beaten)->setRelationship(SuperiorSubordinateRelationship::subordinate);
        // The focused player is kept outside of groups, so the lookup above does not find it.
        if (focusMode && focusGroup && focusGroup->getPlayerId() == neighbours.getCurEnemyID())
            focusGroup->setRelationship(SuperiorSubordinateRelationship::subordinate);
    });
    subscriptions.listen(client().legionWarManager.generalInfoEvent, [this] { refreshLegions(); });

    setMapTouchPriority(mapTouchPriority);
    // Set last, as a move of the map during the setup would have cleared it.
    followPlayer = true;
}

void WorldMapController::viewWillAppear() {
    clearMapWithDefaultTexture();
    refreshMapTextures();

    // The old ones go first: addLegions skips ids that it already holds, which would keep their
    // former data.
    removeLegions();
    addLegions();
    if (!focusMode) {
        // Only the shortfall is built: with 20 groups left over, 44 are added.
        for (size_t count = spareGroups.size(); count < preparedGroups; ++count)
            spareGroups.push_back(make_shared_ccobject_with_init<NearbyPlayerGroup>());
        showOwnFigure();
        showNearbyPlayers(client().nearbyPlayerManager.getNearbyPlayerList());
    }
    addWorldBoss();
}

void WorldMapController::viewWillDisappear() {
    clearMapTextures();
    removeLegions();
    // Has to come before the spare groups are cleared, since it moves the shown ones into that
    // list.
    removeNearbyPlayers();
    spareGroups.clear();
    removeWorldBoss();
    playerMarker->stop();
    focusMode = false;
}

void WorldMapController::pinAt(MapObjBase& object, const LocationCoordinate& location) {
    updatePinnedObjLocation(&object, location);
    pinToObjLayer(&object);
}

// Moves of the map

void WorldMapController::processViewPortMovingEvent() {
    MapViewController::processViewPortMovingEvent();
    refreshArrow();
    merger.updatePlayerOverlapPos();
    // Every move of the view ends the following; a method that moves the map for the player sets
    // the flag again afterwards.
    followPlayer = false;
}

void WorldMapController::processViewPortMoveEndEvent() {
    const MapPoint way = world.locationToScreenPoint(world.getScreenCenterLocation()) -
                         world.locationToScreenPoint(world.getLastExplorLocation());
    // Each axis is measured on the screen by itself, so the same way on the ground counts for more
    // when zoomed in. A way of 260 by 0 asks for players, while 240 by 140 does not, though it is
    // longer.
    if (std::abs(way.x) > searchAgainX || std::abs(way.y) > searchAgainY)
        client().nearbyPlayerManager.requestNearbyPlayers(false);
    // Merging waits for the end of the move; on the way only the overlap positions are updated.
    merger.mergePlayer();
}

void WorldMapController::processPinchingEvent(float scale) {
    MapViewController::processPinchingEvent(scale);
    merger.updatePlayerOverlapPos();
    refreshArrow();
}

void WorldMapController::processPinchEndEvent() {
    MapViewController::processPinchEndEvent();
    merger.mergePlayer();
    // The zoom has changed, and the legions' circles have to be fitted to it.
    refreshLegionRanges();
}

// The player

void WorldMapController::showOwnFigure() {
    // The exchange lets only the first call locate the player, so a later return to the scene does
    // not move the map.
    if (std::exchange(locateOnAppear, false))
        updatePlayerLocation(client().player.getLocation());
    // The id has to be set before resume, which builds the animation from it.
    playerMarker->setAnimation(hero_animation());
    playerMarker->resume();
    refreshArrow();
}

void WorldMapController::updatePlayerLocation(const LocationCoordinate& location) {
    // The marker is moved in either case; the map comes along only while it follows.
    if (followPlayer) {
        resetMapCenter(location);
        followPlayer = true; // this move is the map's own
    }
    updatePinnedObjLocation(playerMarker.get(), location);
    refreshArrow();
}

void WorldMapController::addArrow(engine::Size size) {
    arrow = make_shared_ccobject_with_init<MapObj>();
    arrow->setTextureWithFile(client().imagePathConfig.getImageSrcPath("WORLD_PLAYER_LOCATION_ARROW"));
    arrow->ignoreAnchorPointForPosition(false);
    // The arrow has no location on the map: it is placed in the middle of the view, and
    // refreshArrow measures from there.
    arrow->setPosition(size.width / 2, size.height / 2);
    arrow->setZOrder(1);
    arrow->setOnClicked([this] { onArrowClicked(); });
    addToObjLayer(arrow.get());
    refreshArrow();
}

void WorldMapController::refreshArrow() {
    // The handlers are installed in the constructor, so a recentering can arrive before addArrow
    // has run.
    if (!arrow)
        return;

    const engine::Point way = playerMarker->getPosition() - arrow->getPosition();
    // A marker 300 by 300 away is at a distance of about 424 and shows the arrow; at 300 by 200 it
    // is about 361, and the arrow stays hidden.
    arrow->setVisible(!focusMode && way.length() >= arrowDistance);
    if (arrow->isVisible())
        arrow->setRotation(engine::rotation_towards(way));
}

void WorldMapController::onArrowClicked() {
    // Has to be set before the update, which centres the map only while it follows.
    followPlayer = true;
    updatePlayerLocation(client().player.getLocation());
    client().nearbyPlayerManager.requestNearbyPlayers(false);
}

// Other players

void WorldMapController::showNearbyPlayers(const std::vector<ResponseNearbyPlayer>& players) {
    removeNearbyPlayers();
    for (const ResponseNearbyPlayer& player : players) {
        const CharacterAvatarInfo info = avatar_info(player);
        // An id seen for the first time gets an empty pointer here. A filled one means that the
        // list names the player twice, and the later entry wins.
        std::shared_ptr<NearbyPlayerGroup>& group = groups[info.playerId];
        if (group) {
            // The earlier group must leave both the map and the merger before its pointer is
            // overwritten, or it would stay there without an entry in groups.
            removePinnedObj(group.get());
            merger.removePlayer(*group);
        }

        group = blank_group(spareGroups);
        group->setGroupInfo(info);
        pinAt(*group, info.location);
        merger.addPlayer(group);
    }
    // Needs the full list, as it ranks the players against each other; merging then works with
    // that order.
    merger.addPlayerCompleted();
    merger.mergePlayer();
}

void WorldMapController::removeNearbyPlayers() {
    // The exchange empties the member at once, while the loop walks the old map and returns its
    // groups for reuse.
    for (const auto& [id, group] : std::exchange(groups, {})) {
        removePinnedObj(group.get());
        spareGroups.push_back(group);
    }
    merger.clearAllPlayers();
    // Only taken off the map: the object is kept, and pinFocusPlayerObj fills it with the next
    // player.
    removePinnedObj(focusGroup.get());
}

void WorldMapController::pinFocusPlayerObj(const CharacterAvatarInfo& info) {
    // Set before the map moves, so that a refreshArrow on the way already hides the arrow.
    focusMode = true;
    removeNearbyPlayers(); // hidden ones would come back with the next pinch

    if (!focusGroup)
        focusGroup = make_shared_ccobject_with_init<NearbyPlayerGroup>();
    focusGroup->setGroupInfo(info);
    pinAt(*focusGroup, info.location);

    resetMapCenter(info.location);
    client().getWorldBroadcast()->onWorldMapPlayerFocused();
}

// Legions

void WorldMapController::addLegions() {
    for (const LegionInfo& info : client().legionWarManager.getLegionInfos()) {
        // A legion that is already on the map and one that could not be created both end as null
        // and are skipped.
        UILegion* legion = legions.contains(info.legionId) ? nullptr : UILegion::create();
        if (!legion)
            continue;

        legion->setLegionType(legion_type(info.legionId), DISPLAY_ENLARGED);
        legion->initWithLegionInfo(info);
        legion->setOnClickedEnable();
        legion->setZOrder(-1); // its circle would cover the players
        // This entry holds the reference; the merger stores a bare pointer and relies on it.
        legions[info.legionId] = legion;
        // Converts millionths to degrees: 52500000 becomes 52.5.
        pinAt(*legion, {static_cast<double>(info.latitude) / 1e6, static_cast<double>(info.longitude) / 1e6});
        merger.addOtherObjects(legion);
    }
    merger.sortLegions();

    refreshLegionRanges();
    // Kept apart from the other subscriptions, so that removeLegions can end this one alone.
    legionListeners.listen(world.onZoomLevelChanged, [this](int) { refreshLegionRanges(); });
}

// Works out anew who is own, enemy or neutral for the legions on the map; it neither adds nor
// removes any.
void WorldMapController::refreshLegions() {
    for (const auto& [id, legion] : legions)
        legion->setLegionType(legion_type(id), DISPLAY_ENLARGED);
    refreshLegionRanges();
}

void WorldMapController::refreshLegionRanges() {
    for (const auto& [id, legion] : legions)
        legion->refreshLegionRanges();
}

void WorldMapController::removeLegions() {
    legionListeners.clear();
    // The merger's bare pointers have to go before the references below are released.
    merger.clearAllLegions();
    for (const auto& [id, legion] : legions)
        removePinnedObj(legion.get());
    legions.clear();
}

// The world boss

void WorldMapController::addWorldBoss() {
    // Makes a repeated call harmless to the map: the former boss is unpinned before its pointer is
    // replaced.
    removeWorldBoss();

    const CarnivalEnterFigure& entry = client().worldBossManager.getWorldBossEnter();
    boss = make_shared_ccobject_with_init<MMEDisplayBaseNode>();
    boss->setEnterFigure(entry);
    boss->onClicked = [] { client().worldBossManager.onClickWorldBoss(); };
    boss->setAnchorPoint({0, 0});
    boss->swallowTouches = true;
    // The entry's x serves as latitude and its y as longitude, already in degrees, unlike the
    // legions' numbers.
    pinAt(*boss, {entry.position.x, entry.position.y});
}

void WorldMapController::removeWorldBoss() {
    removePinnedObj(boss.get());
    boss = nullptr;
}

} // namespace qelvo
