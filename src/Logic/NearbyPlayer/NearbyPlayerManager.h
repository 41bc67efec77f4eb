#pragma once

#include "Core/Protocols/Messages/Social/Follow.h"
#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Time/Durations.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/NearbyPlayer/Conquest.h"

#include <climits>
#include <map>
#include <memory>

namespace qelvo {

class Npc;
struct DesigTipsInfo;
struct PostRules;
struct ResponseConquerPlayerData;
struct ResponsePlayer;

/// The other players: those around a place on the street map, their cards, whom the player follows, and who
/// has conquered whom. Requests show their own refusals; events tell of the results.
class NearbyPlayerManager : public Conquest, private virtual FinalClass<NearbyPlayerManager, true> {
public:
    bool init();

    // Searching.

    /// Around the middle of the street map. `nextBatch` asks for other players than the last search gave.
    void requestNearbyPlayers(bool nextBatch);
    void requestNearbyPlayers(const LocationCoordinate& location, int zoomLevel, bool nextBatch);
    const std::vector<ResponseNearbyPlayer>& getNearbyPlayerList() const { return nearbyPlayers; }
    /// One `RequestNearbyPlayers::Condition` each for gender, state and strength.
    const std::vector<int>& getNearbyPlayerExploreFilter() const { return exploreFilter; }
    void setNearbyPlayerExploreFilter(const std::vector<int>& filter) { exploreFilter = filter; }
    /// Whether the search window last asked for everybody.
    bool isSearchAll() const { return searchAll; }
    void setSearchAll(bool all) { searchAll = all; }
    /// The street map goes to the player who is found.
    bool requestSearchNearByPlayer(const std::string& name);

    /// A search around the middle of the map has been sent.
    Event<> onNearbyPlayersRequested;
    Event<const std::vector<ResponseNearbyPlayer>&> onNearbyPlayersReceived;
    /// After each search: the number of the next batch.
    Event<int> onNearbyPageChanged;
    /// Whether the name was found.
    Event<bool> onSearchByNameFinished;

    // Cards.

    /// Opens the player's card.
    bool requestNearByPlayerDetail(long long playerId);
    /// Fetches the cards of a group; a single one is opened. False, with nothing sent, for nobody.
    bool requestNearByPlayerDetail(const std::vector<long long>& playerIds);
    /// Brings the card that is open up to date. One that has been closed meanwhile stays closed.
    void refreshNearbyPlayerDetail(long long playerId);
    /// Of the latest group.
    const std::vector<ResponseNearbyPlayerDetail>& getCurNearbyPlayerDetails() const {
        return curNearbyPlayerDetails;
    }
    /// Of the latest group, or fetched since. A blank card for anybody else.
    const CharacterInfo& getNearbyPlayerCharacterInfo(long long playerId) const;
    CharacterInfo makeCharacterInfoFromJson(
        const ResponseNearbyCharacter& character, long long playerId) const;
    /// The card that was opened last, with what is known by now.
    void showLastDetailAgain();
    /// Opens "player_detail" and tells it what to show, unless the entry is a refusal.
    void showNearbyPlayerDetail(const ResponseNearbyPlayerDetail& detail, const CharacterInfo& card);

    /// Cards of two players or more have come in.
    Event<> onNearbyPlayerDetailsReceived;
    /// Player id, card, following pets, their ids, and the title worn.
    Event<long long, const CharacterInfo&, const std::vector<std::shared_ptr<Npc>>&,
        const std::vector<long long>&, const DesigTipsInfo&>
        onPlayerDetailShown;

    // Followed players and subordinates. Both lists are good for an hour; the two requests for them tell
    // whether the server was asked.

    /// A list that is still good is announced at once.
    bool requestFollowList(bool useCache);
    /// A list that is still good is not announced. An empty one is never good.
    bool requestSubordinateList(bool useCache);
    /// False for the player's own id.
    bool requestFollowPlayer(long long playerId);
    bool requestDeleteFollow(long long playerId);
    const std::vector<ResponseFollowInfo>& getFollowList() const { return followList; }
    const std::vector<ResponseSubordinate>& getSubordinateList() const { return subordinates; }
    bool isFollowedPlayer(long long playerId) const;
    bool isMySubordinate(long long playerId) const;
    /// A full list drops its oldest entry for a new one.
    int getMaxFollowNum() const { return maxFollowNum; }
    void setMaxFollowNum(int most) { maxFollowNum = most; }
    int getMaxSubordinateNum() const { return maxSubordinateNum; }
    void setMaxSubordinateNum(int most) { maxSubordinateNum = most; }

    Event<> onFollowListChanged;
    Event<> onSubordinateListChanged;

    static SuperiorSubordinateRelationship getSuperiorSubordinateRealtionship(
        long long otherId, long long otherConquerorId, long long ownId, long long ownConquerorId);

private:
    void requestDetails(const std::vector<long long>& playerIds,
        void (NearbyPlayerManager::*onDetails)(std::vector<ResponseNearbyPlayerDetail>));
    void onSingleDetail(std::vector<ResponseNearbyPlayerDetail> details);
    void onGroupDetails(std::vector<ResponseNearbyPlayerDetail> details);
    void onFreshDetail(std::vector<ResponseNearbyPlayerDetail> details);
    void tellDetail(const ResponseNearbyPlayerDetail& detail, const CharacterInfo& card);
    CharacterInfo addCharacterInfoToMap(const ResponseNearbyPlayerDetail& detail);

    /// For requests that change the follow list: when the reply is lost, nobody knows what is in it.
    PostRules askAfterLoss();
    void addSubordinate(long long playerId, const ResponseConquerPlayerData& data);
    /// Names the player as conqueror in everything that is known of this one.
    void markConquered(long long playerId);

    std::vector<ResponseNearbyPlayer> nearbyPlayers;
    std::vector<int> exploreFilter;
    int nextTimes = 0;
    bool searchAll = false;

    std::vector<ResponseNearbyPlayerDetail> curNearbyPlayerDetails;
    std::map<long long, CharacterInfo> characterInfos;
    long long lastDetailPlayerId = 0;

    std::vector<ResponseFollowInfo> followList;
    std::vector<ResponseSubordinate> subordinates;
    int maxFollowNum = INT_MAX, maxSubordinateNum = INT_MAX;
    // Of those that were answered.
    MilliSeconds lastFollowListRequestTime{0}, lastSubordinateListRequestTime{0};
};

} // namespace qelvo
