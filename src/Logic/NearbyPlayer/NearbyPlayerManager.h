#pragma once

#include "Core/Protocols/Messages/Social/Follow.h"
#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Time/Durations.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"

#include <climits>
#include <map>
#include <memory>

namespace qelvo {

class Conquest;
class Npc;
struct DesigTipsInfo;
struct ResponseConquerPlayerData;
struct ResponsePlayer;

/// The other players: those around a place on the street map, their cards, whom the player follows, and who
/// has conquered whom. Requests show their own refusals; events tell of the results.
class NearbyPlayerManager : private virtual FinalClass<NearbyPlayerManager, true> {
public:
    NearbyPlayerManager();
    ~NearbyPlayerManager();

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
    /// Of the latest group.
    const std::vector<ResponseNearbyPlayerDetail>& getCurNearbyPlayerDetails() const {
        return curNearbyPlayerDetails;
    }
    /// Of the latest group, or fetched since. A blank card for anybody else.
    const CharacterInfo& getNearbyPlayerCharacterInfo(long long playerId) const;
    CharacterInfo makeCharacterInfoFromJson(
        const ResponseNearbyCharacter& character, long long playerId) const;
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

    // Conquest. The three attacks are false, with nothing sent, for the player's own id.

    /// The server may keep the outcome back for a while.
    bool requestChallengePlayer(long long enemyId);
    /// Takes a beaten enemy from their conqueror.
    bool requestConquerPlayer(long long enemyId);
    /// Against the player's own conqueror.
    bool requestCounterattackPlayer(long long enemyId);
    bool requestCancelChallenge();
    /// Ends the wait of a challenge now.
    bool requestRemoveChallengeCD();
    /// Conquer points, conqueror and a challenge that still waits, from the login.
    bool loadLastConquerInfo(const ResponsePlayer& player);
    void showConquerProcess() {}

    /// Who conquered the player; 0 is nobody.
    long long getConquerorID() const;
    const std::string& getConquerorName() const;
    bool isMyConqueror(long long playerId) const { return playerId == getConquerorID(); }
    /// Whom the player is attacking; 0 is nobody.
    long long getCurEnemyID() const;
    /// Seconds until the outcome of a challenge.
    int getConquerTime() const;
    /// Of the latest fight, for the battle result.
    bool getFightResult(bool& win, std::string& line, int& creditDelta, int& powerDelta, int& sacralPoint,
        long long& enemyId) const;
    static SuperiorSubordinateRelationship getSuperiorSubordinateRealtionship(
        long long otherId, long long otherConquerorId, long long ownId, long long ownConquerorId);

    /// Repeats the latest challenge or counterattack.
    std::function<void()> restartFightHandler;
    Event<> onChallengeWaiting;
    /// Once a second while a challenge waits: the seconds left.
    Event<int> onConquerTimeChanged;
    /// A challenge that waited has been fought out; the fight isn't shown.
    Event<> onEnemyHasPet;
    Event<const ResponseConquerPlayerData&> onConquerSuccess;
    /// An attack has been refused, called off or decided.
    Event<> onConquestChanged;
    Event<long long> onConquerorChanged;
    /// Whether the fight was won, and the line that says so.
    Event<bool, const std::string&> onConquestFightResult;
    /// Offers a fight against the beaten enemy's conqueror. The function takes the answer, 0 to fight and 1
    /// to decline, and tells whether the dialog is to close.
    Event<const std::string&, std::function<bool(int answer)>> onConquerorDialog;

private:
    friend class Conquest;

    void requestDetails(const std::vector<long long>& playerIds,
        void (NearbyPlayerManager::*onDetails)(std::vector<ResponseNearbyPlayerDetail>));
    void onSingleDetail(std::vector<ResponseNearbyPlayerDetail> details);
    void onGroupDetails(std::vector<ResponseNearbyPlayerDetail> details);
    CharacterInfo addCharacterInfoToMap(const ResponseNearbyPlayerDetail& detail);
    void showLastDetailAgain();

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
    MilliSeconds lastFollowListRequestTime{0}, lastSubordinateListRequestTime{0};

    std::unique_ptr<Conquest> conquest;
};

} // namespace qelvo
