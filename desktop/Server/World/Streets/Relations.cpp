/*
 * Keeps whom the player follows and rules, and works out who rules whom. The lists are stored per
 * account in Relations, while conquerors among the made-up players follow from their ids and
 * traits and are never stored. The lists, the nearby players and their cards all ask conqueror_of,
 * so a player's conquest shows everywhere as soon as the id is among the subordinates. Stored ids
 * are looked up in the roster each time they are used.
 */
#include "desktop/Server/World/Streets/Relations.h"

#include "Core/Protocols/Messages/PlayerSync.h"
#include "Core/Protocols/Messages/Social/Follow.h"
#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Streets.h"
#include "desktop/Server/World/World.h"

#include <cmath>
#include <numbers>

namespace qelvo::desktop {

namespace {

// Accepts null and then returns an empty Conqueror, so callers can pass on a lookup that found
// nobody. An id of 0 is how the rest of the code tells that there is none.
Conqueror as_conqueror(const MadeUpPlayer* player) {
    return player ? Conqueror{player->id, player->name, player->character->getLevel(), player->power}
                  : Conqueror{};
}

// Fills the fields that both kinds of list entry share. The level is left to the callers, because
// the two types name its setter differently.
template<class Entry> Entry listed(const MadeUpPlayer& other, const Account& account) {
    const Conqueror conqueror = conqueror_of(other, account);
    Entry entry;
    entry.set_player_id(other.id)
        .set_player_name(other.name)
        .set_gender(other.gender)
        .set_avatar(other.avatar);
    entry.set_title_id(title_of(rank_of(other, account))).set_distance(distance_text(other, account));
    entry.set_conqueror_id(conqueror.id).set_conqueror_name(conqueror.name);
    return entry;
}

ResponseFollowInfo follow_info(const MadeUpPlayer& other, const Account& account) {
    return listed<ResponseFollowInfo>(other, account).set_level(other.character->getLevel());
}

ResponseFollowList list_followed(Account& account, const RequestFollowList&) {
    auto reply = ResponseFollowList().set_follow_list({});
    // Ids that the roster doesn't know are passed over, so the reply can be shorter than the
    // stored list.
    for (const long long id : relations(account).followed)
        if (const MadeUpPlayer* other = made_up_player(id))
            reply.add_follow_list(follow_info(*other, account));
    return reply;
}

ResponseSubordinateList list_subordinates(Account& account, const RequestSubordinateList&) {
    auto reply = ResponseSubordinateList().set_subordinates({});
    for (const long long id : relations(account).subordinates) {
        if (const MadeUpPlayer* other = made_up_player(id))
            reply.add_subordinates(listed<ResponseSubordinate>(*other, account)
                                       .set_player_level(other->character->getLevel())
                                       .set_player_type_id(other->character->getType().type_id));
    }
    return reply;
}

ResponseFollowPlayer follow(Account& account, const RequestFollowPlayer& request) {
    Relations& own = relations(account);
    const MadeUpPlayer* other = made_up_player(request.get_player_id());
    ResponseFollowPlayer reply;
    if (!other)
        return reply.set_ret(reply.noSuchPlayer);
    // Comes before the test for a full list, so somebody already followed is reported as such even
    // when there is no room left.
    if (own.follows(other->id))
        return reply.set_ret(reply.followedBefore);
    if (own.followed.size() >= Relations::mostFollowed)
        return reply.set_ret(reply.listFull);

    // The tests above keep the list free of duplicates and within mostFollowed.
    own.followed.push_back(other->id);
    did(account, {Deed::playerFollowed, other->id});
    return reply.set_ret(reply.followed).set_follow_info(follow_info(*other, account));
}

ResponseDeleteFollow unfollow(Account& account, const RequestDeleteFollow& request) {
    const long long id = request.get_player_id();
    const bool wasFollowed = std::erase(relations(account).followed, id) > 0;
    using enum ResponseDeleteFollow::Ret;
    // Success is decided by the list alone. Only when nothing was erased does the roster tell
    // somebody not followed from somebody who doesn't exist.
    const int ret = wasFollowed ? deleted : made_up_player(id) ? notFollowed : noSuchPlayer;
    return ResponseDeleteFollow().set_ret(ret).set_player_id(id);
}

/// A veteran has acquaintances of all ranks, and has beaten a few of the weak.
void make_acquaintances(Account& account) {
    if (!account.isVeteran())
        return;

    Relations& own = relations(account);
    // These are positions in the roster, not ids, so it needs at least 65 players.
    for (const size_t place : {2u, 8u, 15u, 33u, 64u})
        own.followed.push_back(roster()[place].id);
    // Goes from the roster's end towards its front and stops only at three subordinates, so at
    // least three players must have no trait. Those with one are skipped, as their trait already
    // gives them a part to play.
    for (auto other = roster().rbegin(); own.subordinates.size() < 3; ++other)
        if (other->trait == MadeUpPlayer::Trait::none)
            own.subordinates.push_back(other->id);
}

void add_to_detail(Account& account, ResponseMyDetail& detail) {
    // The stored list is enough here, since only the player's own subordinates are counted.
    int women = 0, men = 0;
    for (const long long id : relations(account).subordinates)
        if (const MadeUpPlayer* other = made_up_player(id))
            ++(other->gender == 0 ? men : women);

    const Conqueror conqueror = conqueror_of(account);
    detail.set_male_subor(men).set_female_subor(women);
    detail.set_conqueror_id(conqueror.id).set_conqueror_fight(conqueror.power);
}

} // namespace

bool Relations::follows(long long id) const {
    return contains(followed, id);
}

bool Relations::rules(long long id) const {
    return contains(subordinates, id);
}

void Relations::keep(Archive& archive) {
    archive("followed", followed)("subordinates", subordinates)("conqueror", conqueror);
    // The total may be negative, hence the bound on both sides.
    archive("power_won", powerWon, -Archive::mostCount, Archive::mostCount);
    // Runs after the archive has handled the lists, so ids read from it that are no longer in the
    // roster are dropped at once. The conqueror's id isn't checked here; conqueror_of copes with
    // an unknown one.
    for (std::vector<long long>* ids : {&followed, &subordinates})
        std::erase_if(*ids, [](long long id) { return !made_up_player(id); });
}

// Gives a changeable record even for a const account, so functions that only read must take care
// not to alter it.
Relations& relations(const Account& account) {
    return account.record<Relations>();
}

Conqueror conqueror_of(const MadeUpPlayer& other, const Account& account) {
    // The player's own conquests come first and override both rules below.
    if (relations(account).rules(other.id))
        return {account.id, account.name, account.character->getLevel(), account.power()};

    // The one who stands near is ruled by somebody as weak; of the others, every seventh by a stronger one.
    if (other.trait == MadeUpPlayer::Trait::conqueredByAnother)
        return as_conqueror(made_up_player(other.id + 1));
    // Id 14 is ruled by 9, and 21 by 16. The ruler's id always leaves 2 when divided by 7, so this
    // rule never gives a ruler a ruler of its own.
    if (other.trait == MadeUpPlayer::Trait::none && other.id % 7 == 0)
        return as_conqueror(made_up_player(other.id - 5));
    return {};
}

Conqueror conqueror_of(const Account& account) {
    return as_conqueror(made_up_player(relations(account).conqueror));
}

std::string distance_text(const MadeUpPlayer& other, const Account& account) {
    constexpr double kilometresPerDegree = 111.3;
    // A degree of longitude shrinks with the cosine of the latitude. At 60 degrees north it counts
    // half, so an offset of one degree east is 0.5 * 111.3 = 55.65, shown as 56 km.
    const double narrowing = std::cos(account.location.latitude * std::numbers::pi / 180);
    const double degrees = std::hypot(other.offset.latitude, other.offset.longitude * narrowing);
    return text_format("%d km", std::lround(degrees * kilometresPerDegree));
}

void add_relations(World& world) {
    world.answer("/follow/request_list", list_followed);
    world.answer("/follow/follow", follow);
    world.answer("/follow/delete", unfollow);
    world.answer("/world/subordinates_list", list_subordinates);

    world.accountCreated += make_acquaintances;
    world.detailAsked += add_to_detail;
    // Sends id and name even when nobody rules the player; both then come from the empty
    // Conqueror.
    world.tell("sync_conqueror", [](Account& account) {
        const Conqueror conqueror = conqueror_of(account);
        return ResponseNotificationSyncConqueror()
            .set_conqueror_id(conqueror.id)
            .set_conqueror_name(conqueror.name);
    });
}

} // namespace qelvo::desktop
