/*
 * Searches for players around a place or by name, and works out how two players stand to each
 * other. init has to run before the first search, since it fills exploreFilter and hooks the cards
 * up to the conquest events. A search sends place, zoom, filter and batch number; its reply
 * replaces nearbyPlayers and fires the events. nextTimes carries the batch number from one reply
 * to the next request.
 */
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"

#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Values.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

/// Farther out the server has no batches to count.
constexpr int farthestBatchedZoom = 6;

} // namespace

bool NearbyPlayerManager::init() {
    exploreFilter = {
        RequestNearbyPlayers::anyGender, RequestNearbyPlayers::anyState, RequestNearbyPlayers::anyStrength};
    Conquest::init();
    onConquerorChanged += [this](long long id) {
        // The card of the conqueror before keeps its relationship until it is fetched again.
        if (auto* card = find_in(characterInfos, id))
            card->relationship = SuperiorSubordinateRelationship::superior;
    };
    onConquerSuccess += [this](const ResponseConquerPlayerData& data) {
        // The check for a known subordinate keeps the list free of duplicates. markConquered below
        // runs whether or not anybody was added.
        if (data.get_enemy_level() != 0 && !isMySubordinate(getCurEnemyID()))
            addSubordinate(getCurEnemyID(), data);
        markConquered(getCurEnemyID());
    };
    return true;
}

// Searching

void NearbyPlayerManager::requestNearbyPlayers(bool nextBatch) {
    const WorldMapManager& map = client().worldMapManager;
    requestNearbyPlayers(map.getScreenCenterLocation(), map.getZoomLevel(), nextBatch);
    // Only a search around the screen centre announces itself; the overload that takes a location
    // does not.
    onNearbyPlayersRequested();
}

void NearbyPlayerManager::requestNearbyPlayers(
    const LocationCoordinate& location, int zoomLevel, bool nextBatch) {
    // A fresh search starts again at batch 0. If a reply can't be read the number stays as it was,
    // so asking for the next batch repeats the same one.
    if (!nextBatch)
        nextTimes = 0;

    RequestNearbyPlayers request;
    request.set_latitude(location.latitudeInMillionths()).set_longitude(location.longitudeInMillionths());
    request.set_level(zoomLevel);
    for (const int condition : exploreFilter)
        request.add_conditions(condition);
    request.set_next_times(nextTimes);

    // Not through `post`: a reply that can't be read counts as a search too, or every drag would repeat it.
    const auto onReply = [this, location, zoomLevel](const std::string& body) {
        client().worldMapManager.setLastExplorLocation(location);
        ResponseNearbyPlayers reply;
        if (!check(reply.parse(body), {"NearbyPlayerManager", 1867, "operator()"}))
            return false;

        nearbyPlayers = reply.get_players();
        onNearbyPlayersReceived(nearbyPlayers);
        // A reply of 3 makes the next batch 4. The cap comes before the addition, so INT_MAX stays
        // INT_MAX and does not overflow. At zoom levels below 6 the number that was sent is kept.
        if (zoomLevel >= farthestBatchedZoom)
            nextTimes = std::min(reply.get_next_times(), INT_MAX - 1) + 1;
        onNearbyPageChanged(nextTimes);
        return true;
    };
    HttpClient::getSingleton().post("/world/nearby_players", request.write(), onReply);
}

bool NearbyPlayerManager::requestSearchNearByPlayer(const std::string& name) {
    post<ResponseNearbyPlayerDetail>("/world/search_player_by_name",
        RequestSearchNearbyPlayer().set_player_name(name), {"NearbyPlayerManager", 600, "operator()"},
        [this](ResponseNearbyPlayerDetail& reply) {
            const bool found = reply.get_ret() == ResponseNearbyPlayerDetail::found;
            if (found) {
                // This card goes straight to the map scene and is not stored in characterInfos.
                // The search window is closed only on a hit; after a miss it is left as it is.
                client().worldMapManager.switchToWorldSceneWithCharacterInfo(
                    makeCharacterInfoFromJson(reply.get_character(), reply.get_player_id()));
                client().uiSystem.closeWnd("search_nearby_player");
            } else {
                toast("NEARBY_SERCHER_NOT_EXIST");
            }
            onSearchByNameFinished(found);
        });
    return true;
}

// The order of the tests decides. With own id 5 and own conqueror 9, player 9 is the superior,
// even if 5 is named as their conqueror. Player 7 is a subordinate with conqueror 5, free with 0,
// and conquered by another with 3.
SuperiorSubordinateRelationship NearbyPlayerManager::getSuperiorSubordinateRealtionship(
    long long otherId, long long otherConquerorId, long long ownId, long long ownConquerorId) {
    if (otherId == ownConquerorId)
        return SuperiorSubordinateRelationship::superior;
    if (otherConquerorId == ownId)
        return SuperiorSubordinateRelationship::subordinate;
    return otherConquerorId == 0 ? SuperiorSubordinateRelationship::free
                                 : SuperiorSubordinateRelationship::conqueredByOther;
}

} // namespace qelvo
