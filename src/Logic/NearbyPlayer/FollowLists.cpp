/*
 * Keeps local copies of the followed players and the subordinates, and answers questions about
 * them without asking the server. A list is fetched whole and stamped with the time of its
 * request, which decides how long it may be used again. In between, following, unfollowing and
 * conquests change the copies directly and raise the event of the list. A follow request whose
 * reply is lost leaves the copy in doubt, so its time is reset and the list fetched anew.
 */
#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Time/Times.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"

namespace qelvo {

namespace {

// A list asked for 59 minutes ago is still used; at 60 minutes it is fetched again.
constexpr Minutes listLife{60};
constexpr size_t longestToast = 255;

constexpr RetText followTexts[] = {
    {ResponseFollowPlayer::followedBefore, "NEARBY_NOT_FOLLOW_AGAIN"},
    {ResponseFollowPlayer::noSuchPlayer, "NEARBY_PLAYER_NOT_EXIST"},
    {ResponseFollowPlayer::listFull, "NEARBY_FOLLOW_LIST_LIMIT"},
};
constexpr RetText unfollowTexts[] = {
    {ResponseDeleteFollow::notFollowed, "NEARBY_NO_FOLLOW_NOT_CANCEL"},
    {ResponseDeleteFollow::noSuchPlayer, "NEARBY_PLAYER_NOT_EXIST"},
};

LogPlace reply_line(int line) {
    return {"NearbyPlayerManager", line, "operator()"};
}

long long own_id() {
    return static_cast<long long>(client().player.getPlayerId());
}

bool is_fresh(MilliSeconds requested) {
    return times::get_current_time().millis() - requested.millis() < listLife.millis();
}

// Needs nothing but get_player_id, so it serves followed players, subordinates and details alike.
// Gives the first match, or the end of the list, which callers must check before using it.
template<class List> auto find_player(List& list, long long playerId) {
    return std::find_if(list.begin(), list.end(),
        [playerId](const auto& entry) { return entry.get_player_id() == playerId; });
}

/// A full list drops its oldest entry. A negative capacity is no limit.
template<class Entry> void append(std::vector<Entry>& list, Entry entry, int capacity) {
    // With a capacity of 3 and 3 entries, the first goes and the new one makes 3 again. The cast
    // turns -1 into the largest unsigned number, which no list reaches. The check for an empty
    // list keeps erase off it when the capacity is 0.
    if (!list.empty() && list.size() >= static_cast<unsigned>(capacity))
        list.erase(list.begin());
    list.push_back(std::move(entry));
}

// Followed players, subordinates, nearby players and characters all take these two setters, so one
// template marks them all.
template<class Record> void name_player_as_conqueror(Record& record) {
    record.set_conqueror_id(own_id()).set_conqueror_name(client().player.getPlayerName());
}

} // namespace

// Following

bool NearbyPlayerManager::requestFollowList(bool useCache) {
    // A list that is still fresh raises the event as well, so listeners are served either way. The
    // return value only tells whether a request was sent.
    if (useCache && is_fresh(lastFollowListRequestTime)) {
        onFollowListChanged();
        return false;
    }

    // The time of asking is kept aside and stored only with the reply. A list asked for at 12:00
    // and answered at 12:01 thus ages from 12:00, and a failed request doesn't make an old list
    // look fresh.
    post<ResponseFollowList>(
        "/follow/request_list", RequestFollowList(), reply_line(913),
        [this, asked = times::get_current_time()](ResponseFollowList& reply) {
            followList = reply.get_follow_list();
            lastFollowListRequestTime = asked;
            onFollowListChanged();
        },
        {}, askAfterLoss());
    return true;
}

bool NearbyPlayerManager::requestFollowPlayer(long long playerId) {
    if (playerId == own_id()) {
        toast("NEARBY_NOT_FOLLOW_SELF");
        return false;
    }

    post<ResponseFollowPlayer>(
        "/follow/follow", RequestFollowPlayer().set_player_id(playerId), reply_line(942),
        [this](ResponseFollowPlayer& reply) {
            // A refusal has been told to the player by now, and the list stays as it is.
            if (toast_ret(reply.get_ret(), followTexts, "UNKNOWN_ERROR"))
                return;

            const ResponseFollowInfo followed = reply.get_follow_info();
            toast_text(
                cut_utf8(text("NEARBY_FOLLOW_SUCCESS", as_typed(followed.get_player_name())), longestToast));
            // Adds the server's own entry at the end, so no new fetch is needed. A list at its
            // limit loses its first entry here.
            append(followList, followed, maxFollowNum);
            onFollowListChanged();
        },
        {"ret"}, askAfterLoss());
    return true;
}

bool NearbyPlayerManager::requestDeleteFollow(long long playerId) {
    post<ResponseDeleteFollow>(
        "/follow/delete", RequestDeleteFollow().set_player_id(playerId), reply_line(993),
        [this](ResponseDeleteFollow& reply) {
            if (toast_ret(reply.get_ret(), unfollowTexts, "UNKNOWN_ERROR"))
                return;

            toast("NEARBY_CANCEL_SUCCESS");
            // The entry may be gone already, since a fetched list can replace this one while the
            // request is under way. The event is raised all the same.
            if (const auto entry = find_player(followList, reply.get_player_id()); entry != followList.end())
                followList.erase(entry);
            onFollowListChanged();
        },
        {"ret"}, askAfterLoss());
    return true;
}

PostRules NearbyPlayerManager::askAfterLoss() {
    return {.onEnd = after_loss([this] {
        // Gives up the cached list instead of just fetching once: should this fetch be lost too,
        // later requests that allow the cache don't mistake the list for a fresh one.
        lastFollowListRequestTime = MilliSeconds(0);
        requestFollowList(true);
    })};
}

// Answers from the local copy, so until a list has arrived nobody counts as followed.
bool NearbyPlayerManager::isFollowedPlayer(long long playerId) const {
    return find_player(followList, playerId) != followList.end();
}

// Subordinates

bool NearbyPlayerManager::requestSubordinateList(bool useCache) {
    // Unlike the follow list, an empty one is asked for again each time, and using the cache
    // raises no event.
    if (useCache && !subordinates.empty() && is_fresh(lastSubordinateListRequestTime))
        return false;

    post<ResponseSubordinateList>("/world/subordinates_list", RequestSubordinateList(), reply_line(885),
        [this, asked = times::get_current_time()](ResponseSubordinateList& reply) {
            subordinates = reply.get_subordinates();
            lastSubordinateListRequestTime = asked;
            onSubordinateListChanged();
        },
        {});
    return true;
}

bool NearbyPlayerManager::isMySubordinate(long long playerId) const {
    return find_player(subordinates, playerId) != subordinates.end();
}

// Makes the entry from the reply to the attack, which saves fetching the list. The time of the
// last request stays, so the list still ages from its last fetch.
void NearbyPlayerManager::addSubordinate(long long playerId, const ResponseConquerPlayerData& data) {
    ResponseSubordinate entry;
    name_player_as_conqueror(entry);
    entry.set_player_id(playerId).set_player_name(data.get_enemy_name()).set_distance(data.get_distance());
    entry.set_avatar(data.get_enemy_avatar()).set_gender(data.get_enemy_gender());
    entry.set_player_level(data.get_enemy_level()).set_active(data.get_active());
    // A reply without this field leaves the type at the entry's default.
    if (data.___exist("enemy_type_id"))
        entry.set_player_type_id(data.get_enemy_type_id());

    append(subordinates, entry, maxSubordinateNum);
    onSubordinateListChanged();
}

// The same player may be held in several places, and each has a conqueror of its own. All are
// marked here, so that the views agree before anything is fetched again.
void NearbyPlayerManager::markConquered(long long playerId) {
    if (const auto followed = find_player(followList, playerId); followed != followList.end()) {
        name_player_as_conqueror(*followed);
        onFollowListChanged();
    }

    const auto& hero = client().player.getCharacter().npc;
    // Goes through the whole list and doesn't stop at a match, so an id that is held twice is
    // marked twice.
    for (ResponseNearbyPlayer& player : nearbyPlayers) {
        if (player.get_player_id() == playerId) {
            name_player_as_conqueror(player);
            // The hero may not be there yet; the level is then 0.
            player.set_conqueror_level(hero ? hero->getLevel() : 0);
        }
    }

    const auto detail = find_player(curNearbyPlayerDetails, playerId);
    if (detail == curNearbyPlayerDetails.end())
        return;
    // The character is changed as a copy and has to be put back, or the details would keep the old
    // conqueror.
    ResponseNearbyCharacter character = detail->get_character();
    name_player_as_conqueror(character);
    detail->set_character(character);
    // Reached only for a player whose details are held. A missing card is not created.
    if (const auto card = characterInfos.find(playerId); card != characterInfos.end()) {
        card->second.conquerorId = own_id();
        card->second.conquerorFight = client().player.getFightPoint(); // the card is shown again unasked
        card->second.relationship = SuperiorSubordinateRelationship::subordinate;
    }
}

} // namespace qelvo
