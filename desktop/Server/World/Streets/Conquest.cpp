/*
 * Runs the fights over who rules whom: challenges to other players, the second fight against a
 * beaten player's conqueror, and the counterattack on the player's own conqueror. A challenge
 * costs a point and is fought at once or after a short wait. A win over a free enemy makes them a
 * subordinate; a win over one who has a conqueror only earns the right to fight that conqueror,
 * which the conquer request uses up. The account's record carries the wait and these rights
 * between requests, while the relations hold the conqueror, the subordinates and the power won.
 */
#include "Core/Protocols/Messages/Streets/Conquest.h"

#include "Core/Protocols/Messages/Login.h"
#include "Logic/DesignationSystem/DesigTips.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Social/Messages.h"
#include "desktop/Server/World/Streets/Relations.h"
#include "desktop/Server/World/Streets/Streets.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <algorithm>
#include <set>

namespace qelvo::desktop {

namespace {

using Ret = ResponseConquerPlayerData::Ret;

using Trait = MadeUpPlayer::Trait;

constexpr int waitSeconds = 10;
constexpr int creditForWin = 20;
constexpr int powerForWin = 12, tribute = 3;

struct Attacks {
    static constexpr char key[] = "conquest";

    long long waitingFor = 0;   // the enemy of a challenge that is paid and not yet fought
    long long waitEnd = 0;      // seconds since 1970
    std::set<long long> beaten; // whose conquerors the player may fight, without another payment
    bool hasWon = false;

    // Zero or negative once the wait is over. Replies that announce a wait raise it to at least 1.
    int secondsLeft() const { return static_cast<int>(waitEnd - now()); }

    void keep(Archive& archive) {
        archive("waiting_for", waitingFor)("wait_end", waitEnd)("beaten", beaten)("has_won", hasWon);
        // Keeps a wait from growing past its usual length when the clock was set back or the
        // archive holds a later time: read at second 1000, an end of 5000 becomes 1010.
        if (archive.isReading())
            waitEnd = std::clamp(waitEnd, 0LL, now() + waitSeconds);
    }
};

bool has_team(const Account& account) {
    const auto team = account.teamPets();
    // The team can have empty places, so one that consists of nothing else counts as no team.
    return std::any_of(team.begin(), team.end(), [](const auto& pet) { return pet != nullptr; });
}

/// Checks what all attacks need, and takes the point that they cost.
Ret pay_for_attack(Account& account) {
    // Both checks come before the payment, so a refused attack costs nothing.
    if (!has_team(account))
        return Ret::noOwnPet;
    if (account.cp < 1)
        return Ret::noPoints;
    --account.cp;
    return Ret::ok;
}

/// Writes the fight into the reply; true when the player wins. Somebody without pets loses without one.
template<class Reply, class Data>
bool duel(Account& account, const MadeUpPlayer& enemy, Reply& reply, Data& data) {
    // Either value may go with a win. enemyHasNoPet tells the game that the reply has no fight to
    // show.
    data.set_ret(enemy.team.empty() ? Ret::enemyHasNoPet : Ret::ok);
    if (!enemy.team.empty()) {
        const FightTeam own = team_of(account, static_cast<int>(DesigFightType::conquest));
        const FightOutcome outcome = compute_fight({.offense = {own}, .stages = {team_of(enemy)}});
        reply.set_fight(outcome.script);
        if (!outcome.won)
            return false;
    }

    account.credit += creditForWin;
    relations(account).powerWon += powerForWin;
    data.set_power(powerForWin).set_delta_credit(creditForWin);
    did(account, {Deed::playerBeaten, enemy.id});
    return true;
}

// The place is worked out from the player's own location, so the same enemy can appear elsewhere
// after the player has moved.
void describe(const MadeUpPlayer& enemy, const Account& account, ResponseConquerPlayerData& data) {
    const LocationCoordinate place = enemy.placeNear(account.location);
    data.set_enemy_id(enemy.id).set_enemy_name(enemy.name).set_enemy_avatar(enemy.avatar);
    data.set_enemy_gender(enemy.gender).set_enemy_level(enemy.character->getLevel());
    data.set_enemy_type_id(enemy.character->getType().type_id).set_active(1);
    data.set_enemy_latitude(place.latitudeInMillionths()).set_enemy_longitude(place.longitudeInMillionths());
    data.set_distance(distance_text(enemy, account));
}

/// A challenge's reply, as far as it is known before any fight.
ResponseChallengePlayerData describe_challenge(const MadeUpPlayer& enemy, const Account& account) {
    ResponseChallengePlayerData data;
    describe(enemy, account, data);
    if (const Conqueror conqueror = conqueror_of(enemy, account); conqueror.id != 0)
        data.set_enemy_conqueror_name(conqueror.name).set_enemy_conqueror_fight_point(conqueror.power);
    return data;
}

void subdue(Account& account, const MadeUpPlayer& enemy) {
    Relations& own = relations(account);
    // Makes room by letting the oldest subordinate go, since new ones are added at the end.
    if (own.subordinates.size() >= Relations::mostSubordinates)
        own.subordinates.erase(own.subordinates.begin());
    own.subordinates.push_back(enemy.id);
    // Subduing one's own conqueror also ends their rule; otherwise the two would rule each other.
    if (own.conqueror == enemy.id)
        own.conqueror = 0;
    notify(account, Notice::wasConquered, enemy);
}

// Leaves out players with a special trait and those who already have a conqueror, then lets
// rival_for choose by the player's power.
const MadeUpPlayer& find_rival(const Account& account) {
    std::vector<const MadeUpPlayer*> free;
    for (const MadeUpPlayer& other : roster())
        if (other.trait == Trait::none && conqueror_of(other, account).id == 0)
            free.push_back(&other);
    return rival_for(account.power(), free);
}

/// The first win is noticed: somebody whom the player can shake off again conquers them.
void attract_conqueror(Account& account) {
    // Sets the mark and reads its old value in one step, so this happens once in the life of an
    // account.
    if (std::exchange(account.record<Attacks>().hasWon, true))
        return;

    const MadeUpPlayer& conqueror = find_rival(account);
    relations(account).conqueror = conqueror.id;
    account.holdBack("sync_conqueror");
    // The conqueror's id also names the replay, which lets tells_of_conquest find this notice.
    notify(account, Notice::conqueredYou, conqueror, conqueror.id);
}

// Takes no payment: the caller has either just paid or comes from a wait that was paid when it
// began.
ResponseChallengePlayer fight_out(Account& account, const MadeUpPlayer& enemy) {
    Attacks& attacks = account.record<Attacks>();
    // Ends the wait first, so no outcome leaves the player tied to this enemy.
    attacks.waitingFor = 0;

    ResponseChallengePlayer reply;
    ResponseChallengePlayerData data = describe_challenge(enemy, account);
    // Read before the fight, because subdue can clear the player's conqueror and attract_conqueror
    // can set a new one.
    const Conqueror own = conqueror_of(account);
    const bool won = duel(account, enemy, reply, data);
    const bool breaksFree = won && own.id == enemy.id;
    // A player who has a conqueror pays tribute on a win: of the 12 power that duel added, 3 go
    // again and 9 remain. A loss costs none, and neither does a win over the conqueror themselves.
    if (own.id != 0 && !breaksFree) {
        data.set_self_conqueror_name(own.name).set_sacral_point(won ? tribute : 0);
        relations(account).powerWon -= data.get_sacral_point();
    }
    // An enemy who has a conqueror isn't subdued yet. Their id is kept, and conquer looks for it
    // before it allows the second fight.
    if (won && conqueror_of(enemy, account).id != 0)
        attacks.beaten.insert(enemy.id);
    else if (won)
        subdue(account, enemy);
    // Comes after subdue, so a conqueror who arrives now isn't cleared by it.
    if (won)
        attract_conqueror(account);
    return reply.set_challenge(data.set_wait_time(0));
}

/// For an enemy who was beaten before. The game offers the fight against the conqueror by itself.
ResponseChallengePlayer offer_second_fight(const Account& account, const MadeUpPlayer& enemy) {
    ResponseChallengePlayerData data = describe_challenge(enemy, account);
    if (const Conqueror own = conqueror_of(account); own.id != 0)
        data.set_self_conqueror_name(own.name);
    // The same values as after a win without a fight. Nothing is paid, and the right to the second
    // fight stays until conquer takes it.
    data.set_wait_time(0).set_ret(Ret::enemyHasNoPet);
    return ResponseChallengePlayer().set_challenge(data);
}

ResponseChallengePlayer refuse_challenge(Ret ret) {
    ResponseChallengePlayerData data;
    data.set_ret(ret);
    return ResponseChallengePlayer().set_challenge(data);
}

ResponseChallengePlayer tell_wait(const Account& account, const MadeUpPlayer& enemy, Ret ret) {
    ResponseChallengePlayerData data;
    // At least 1, so a reply that tells of a wait never shows it as over.
    data.set_wait_time(std::max(account.record<Attacks>().secondsLeft(), 1)).set_ret(ret);
    data.set_enemy_id(enemy.id).set_enemy_name(enemy.name);
    if (const Conqueror own = conqueror_of(account); own.id != 0)
        data.set_self_conqueror_name(own.name);
    return ResponseChallengePlayer().set_challenge(data);
}

ResponseChallengePlayer challenge(Account& account, const RequestChallengePlayer& request) {
    Attacks& attacks = account.record<Attacks>();
    const MadeUpPlayer* enemy = made_up_player(request.get_enemy_id());
    // An open wait goes before everything else. Another enemy is refused with the name of the
    // awaited one; the same enemy gets the remaining seconds or, once they are over, the fight,
    // without a second payment.
    if (const MadeUpPlayer* awaited = made_up_player(attacks.waitingFor)) {
        if (awaited != enemy)
            return tell_wait(account, *awaited, Ret::otherChallenge);
        return attacks.secondsLeft() > 0 ? tell_wait(account, *enemy, Ret::ok) : fight_out(account, *enemy);
    }

    if (!enemy)
        return refuse_challenge(Ret::unknownEnemy);
    if (relations(account).rules(enemy->id))
        return refuse_challenge(Ret::alreadyMine);
    if (enemy->trait == Trait::isProtected)
        return refuse_challenge(Ret::isProtected);
    if (attacks.beaten.contains(enemy->id))
        return offer_second_fight(account, *enemy);
    // The last check, so none of the refusals above costs a point.
    if (const Ret ret = pay_for_attack(account); ret != Ret::ok)
        return refuse_challenge(ret);
    if (enemy->trait != Trait::makesWait)
        return fight_out(account, *enemy);

    // Stored only after the payment, as a waiting enemy counts as paid for wherever the record is
    // read.
    attacks.waitingFor = enemy->id;
    attacks.waitEnd = now() + waitSeconds;
    return tell_wait(account, *enemy, Ret::ok);
}

ResponseCancelChallenge cancel_challenge(Account& account, const RequestCancelChallenge&) {
    // Clears the wait and learns whether there was one. The point paid for the challenge isn't
    // given back.
    const bool waited = std::exchange(account.record<Attacks>().waitingFor, 0) != 0;
    return ResponseCancelChallenge().set_ret(
        waited ? ResponseCancelChallenge::ok : ResponseCancelChallenge::nothingToCancel);
}

// Fights at once, however many seconds are left. The wait itself is cleared in fight_out.
ResponseRemoveChallengeCD end_wait(Account& account, const RequestRemoveChallengeCD&) {
    const MadeUpPlayer* awaited = made_up_player(account.record<Attacks>().waitingFor);
    if (!awaited)
        return ResponseRemoveChallengeCD().set_ret(ResponseRemoveChallengeCD::nothingWaits);
    return ResponseRemoveChallengeCD()
        .set_ret(ResponseRemoveChallengeCD::ok)
        .set_challenge_info(fight_out(account, *awaited));
}

ResponseConquerPlayer refuse_conquest(Ret ret) {
    return ResponseConquerPlayer().set_conquer(ResponseConquerPlayerData().set_ret(ret));
}

/// The second fight of a challenge, which has paid for it.
ResponseConquerPlayer conquer(Account& account, const RequestConquerPlayer& request) {
    const MadeUpPlayer* enemy = made_up_player(request.get_enemy_id());
    if (enemy && relations(account).rules(enemy->id))
        return refuse_conquest(Ret::alreadyMine);
    // Comes before the right is used up, so a player without a team can set one up and try again.
    if (!has_team(account))
        return refuse_conquest(Ret::noOwnPet);
    // Erasing is both the check and the payment: it finds nothing if the enemy wasn't beaten
    // before, and otherwise the right is gone whether this fight is won or lost.
    if (!enemy || account.record<Attacks>().beaten.erase(enemy->id) == 0)
        return refuse_conquest(Ret::unknownEnemy);
    const MadeUpPlayer* conqueror = made_up_player(conqueror_of(*enemy, account).id);
    if (!conqueror)
        return refuse_conquest(Ret::noConqueror);

    ResponseConquerPlayer reply;
    ResponseConquerPlayerData data;
    describe(*enemy, account, data);
    // The fight is against the conqueror, but the prize is the enemy whom the player beat first.
    if (duel(account, *conqueror, reply, data))
        subdue(account, *enemy);
    return reply.set_conquer(data.set_fight_name(conqueror->name));
}

// Allowed only against the player's present conqueror. Unlike conquer it costs a point, and a win
// frees the player without making the other one a subordinate.
ResponseConquerPlayer counterattack(Account& account, const RequestConquerPlayer& request) {
    const MadeUpPlayer* enemy = made_up_player(request.get_enemy_id());
    if (!enemy || enemy->id != relations(account).conqueror)
        return refuse_conquest(Ret::unknownEnemy);
    if (const Ret ret = pay_for_attack(account); ret != Ret::ok)
        return refuse_conquest(ret);

    ResponseConquerPlayer reply;
    ResponseConquerPlayerData data;
    describe(*enemy, account, data);
    if (duel(account, *enemy, reply, data)) {
        relations(account).conqueror = 0;
        notify(account, Notice::wasShakenOff, *enemy);
    }
    return reply.set_conquer(data.set_fight_name(enemy->name));
}

// Gives the game back its state after a restart: the points, the conqueror and any open wait,
// which is saved with the account.
void add_to_login(Account& account, ResponsePlayer& player) {
    const Attacks& attacks = account.record<Attacks>();
    const Conqueror own = conqueror_of(account);
    auto data =
        ResponseConquerData().set_cp(account.cp).set_conqueror_id(own.id).set_conqueror_name(own.name);
    data.set_enemy_id(attacks.waitingFor);
    // A wait that ran out while the player was away lasts a second more, so that the game asks for the end.
    if (const MadeUpPlayer* awaited = made_up_player(attacks.waitingFor))
        data.set_conquer_trip_ret(Ret::ok)
            .set_wait_time(std::max(attacks.secondsLeft(), 1))
            .set_enemy_name(awaited->name);
    player.set_conquer(data);
}

} // namespace

void add_conquest(World& world) {
    world.answer("/world/challenge", challenge);
    world.answer("/world/cancel_challenge", cancel_challenge);
    world.answer("/world/remove_challenge_cd", end_wait);
    world.answer("/world/conquer", conquer);
    world.answer("/world/counterattack", counterattack);

    world.loggingIn += add_to_login;
    world.tell("sync_conquer_cp", [](Account& account) {
        return ResponseNotificationSyncConquerCP().set_cp(account.cp).set_max_cp(account.mostCp);
    });
}

} // namespace qelvo::desktop
