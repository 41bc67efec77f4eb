/*
 * Takes the player's attacks on others from request to outcome, and keeps who has conquered the
 * player. An attack stores its enemy in curEnemyId and posts; the reply passes accept_ret and then
 * processConquest or processChallenge, which fill the fields that the fight and its texts read. A
 * challenge may come back with a wait instead of an outcome: one timer then counts down, another
 * asks the server again, and that second reply goes through processChallenge with waited set.
 * Callbacks run later than the calls that make them, so they carry the enemy's id wherever the
 * shared field may have changed.
 */
#include "Logic/NearbyPlayer/Conquest.h"

#include "Core/Protocols/Messages/Login.h"
#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr char logFile[] = "NearbyPlayerManager";
constexpr size_t longestLine = 255;

using Ret = ResponseConquerPlayerData::Ret;
using SyncConquerorProcessor = NotificationHandler<ResponseNotificationSyncConqueror>;
using SyncConquerPointsProcessor = NotificationHandler<ResponseNotificationSyncConquerCP>;

// Refusals that need no more than a text. Codes of two replies share the table, because
// requestCancelChallenge passes its code through accept_ret too. A code that is neither here nor
// in the switch is refused without a message.
constexpr RetText refusalTexts[] = {
    {ResponseCancelChallenge::nothingToCancel, "NEARBY_NOT_CANCEL_CONQUER"},
    {Ret::ownLevelLow, "NEARBY_YOUR_LEVEL_LOW"},
    {Ret::enemyLevelLow, "NEARBY_ENEMY_LEVEL_LOW"},
    {Ret::noOwnPet, "NEARBY_NO_PET_NOT_CONQUER"},
    {Ret::rankForbids, "NEARBY_RANK_NOT_CONQUER"},
    {Ret::unknownEnemy, "NEARBY_INVALID_PLAYER_ID"},
    {Ret::noConqueror, "NEARBY_ENEMY_NO_CONQUEROR"},
};

/// Whether there is an outcome to process. A refusal is explained to the player.
bool accept_ret(int ret) {
    // The accepted codes aren't equal: processChallenge still tells otherChallenge and
    // enemyHasNoPet apart from the rest.
    switch (ret) {
    case Ret::ok:
    case Ret::otherChallenge:
    case Ret::enemyHasNoPet:
    case Ret::alsoOk:
    case Ret::okToo:
        return true;
    case Ret::noPoints:
        if (is_in_fight_scene()) { // the shop would go with the scene
            refuse_fight(text("NOT_ENOUGH_CP"));
            return false;
        }
        client().getVipManager()->askBuyGoods(
            text("NOT_ENOUGH_CP"), text("MSG_BUY_CP"), GoodsType::conquerPoints);
        return false;
    case Ret::alreadyMine:
        inform(text("NEARBY_NOT_CONQUER_AGAIN"), leave_finished_fight);
        return false;
    case Ret::isProtected:
        inform(text("NEARBY_PROTECT_NOT_CONQUER"), leave_finished_fight);
        return false;
    default:
        if (const RetText* known = find_by(refusalTexts, ret, &RetText::ret))
            refuse_fight(text(known->key));
        return false;
    }
}

// The name goes in before the cut, so the limit holds for the whole line and not just for the text
// around the name.
std::string told_of(const char* key, const std::string& enemyName) {
    return cut_utf8(text(key, enemyName), longestLine);
}

// True means refused. The attacks ask this before they touch any field, so an attack that is
// already under way keeps its enemy.
bool refuse_self(long long enemyId, const char* key) {
    const bool self = enemyId == static_cast<long long>(client().player.getPlayerId());
    if (self)
        toast(key);
    return self;
}

/// What came of an attack whose reply was lost, only its enemy's card and the follow list tell.
std::function<void(bool answered)> ask_after_loss() {
    // False goes past the cached follow list, which may be fresh by its age and yet older than the
    // lost attack.
    return after_loss([] {
        client().nearbyPlayerManager.onConquestChanged();
        client().nearbyPlayerManager.requestFollowList(false);
    });
}

/// An attack that the player began at the end of a fight, and that brings no new one, leads out of the scene:
/// at once, or by the box that tells what came of it.
template<class Reply>
void attack(const char* path, const JsonObject& request, const char* key, std::function<bool(Reply&)> onReply,
    PostRules rules = {.onEnd = ask_after_loss()}) {
    // The reply can come after attack has returned, so the lambda owns the handler and captures
    // nothing by reference.
    const auto begin = [onReply = std::move(onReply)](Reply& reply) {
        const bool begun = onReply(reply);
        // With a box open, leaving is up to the box. Without one, as when a challenge only starts
        // to wait, this is what leads out of the scene.
        if (!begun && !client().uiSystem.isWndOpening("msg_box"))
            leave_finished_fight();
        return begun;
    };
    request_fight<Reply>(path, request, LogPlace(logFile), begin, {key}, std::move(rules));
}

} // namespace

// What the server tells by itself

void Conquest::init() {
    on_notification<SyncConquerorProcessor>(
        "sync_conqueror", LogPlace("SyncConquerorProcessor"), [this](auto& news) {
            // Both fields are set before the event, so a listener that asks for the name gets the
            // one that belongs to the new id.
            conquerorId = news.get_conqueror_id();
            conquerorName = news.get_conqueror_name();
            onConquerorChanged(conquerorId);
        });
    on_notification<SyncConquerPointsProcessor>(
        "sync_conquer_cp", LogPlace("SyncConquerPointsProcessor"), [](auto& news) {
            client().player.getCP().setMaxValue(static_cast<unsigned>(news.get_max_cp()));
            client().player.getCP().setValue(static_cast<unsigned>(news.get_cp()));
        });
}

// Rebuilds the state after a login. For a stored enemy it puts a challenge reply together from the
// login data and runs it through processChallenge, so that waiting and success take the same path
// as after a request.
bool Conquest::loadLastConquerInfo(const ResponsePlayer& player) {
    const ResponseConquerData data = player.get_conquer();
    client().player.getCP().setValue(static_cast<unsigned>(data.get_cp()));
    conquerorId = data.get_conqueror_id();
    conquerorName = data.get_conqueror_name();
    onConquerorChanged(conquerorId);

    curEnemyId = data.get_enemy_id();
    if (curEnemyId == 0 || !accept_ret(data.get_conquer_trip_ret()))
        return true;

    // Without commands, so no fight is entered.
    ResponseChallengePlayerData pending;
    // A wait of 30 starts the timers again with 30 seconds left. A wait of 0 goes on to the
    // outcome at once, and a win is still announced although no fight is shown.
    pending.set_wait_time(data.get_wait_time()).set_ret(data.get_conquer_trip_ret()).set_power(0);
    pending.set_enemy_id(curEnemyId).set_enemy_name(data.get_enemy_name());
    processChallenge(ResponseChallengePlayer().set_challenge(pending).set_fight(
                         ResponseFightBody().set_fight_result(data.get_fight_result())),
        false);
    return true;
}

// Requests

bool Conquest::requestChallengePlayer(long long enemyId) {
    if (refuse_self(enemyId, "NEARBY_CAN_NOT_CONQUER_SELF"))
        return false;

    // Set before sending, because processChallenge takes an enemy's id from the reply only when
    // the server answers about another challenge.
    curEnemyId = enemyId;
    fightMapIndex = 0;
    // Keeps its own copy of the id, since curEnemyId may be 0 or another enemy by the time the
    // player repeats the fight.
    restartFightHandler = [this, enemyId] { requestChallengePlayer(enemyId); };
    attack<ResponseChallengePlayer>("/world/challenge", RequestChallengePlayer().set_enemy_id(enemyId),
        "challenge", [this](ResponseChallengePlayer& reply) { return processChallenge(reply, false); });
    return true;
}

// The second fight, after an enemy with a conqueror has been beaten. It leaves restartFightHandler
// alone, so repeating goes back to the attack that set it.
bool Conquest::requestConquerPlayer(long long enemyId) {
    if (refuse_self(enemyId, "NEARBY_CAN_NOT_CONQUER_SELF"))
        return false;

    // The id comes with the offer; curEnemyId may have been cleared or replaced while the dialog
    // was open.
    curEnemyId = enemyId;
    attack<ResponseConquerPlayer>("/world/conquer", RequestConquerPlayer().set_enemy_id(enemyId), "conquer",
        [this](ResponseConquerPlayer& reply) {
            // Comes before the code is looked at, so a refusal closes the dialog too.
            client().uiSystem.closeWnd("fight_enemy_conqueror");
            isCounterattack = false;
            return processConquest(reply);
        });
    return true;
}

bool Conquest::requestCounterattackPlayer(long long enemyId) {
    if (refuse_self(enemyId, "NEARBY_CAN_NOT_BACK_SELF"))
        return false;

    curEnemyId = enemyId;
    restartFightHandler = [this, enemyId] { requestCounterattackPlayer(enemyId); };
    attack<ResponseConquerPlayer>("/world/counterattack", RequestConquerPlayer().set_enemy_id(enemyId),
        "conquer", [this](ResponseConquerPlayer& reply) {
            // Decides two things later on: processConquerSuccess announces no subordinate, and
            // resultLine picks the text for a counterattack.
            isCounterattack = true;
            // An earlier challenge may have left values here. processConquest takes the reply's
            // power only while powerDelta is 0, so without this the old number would be shown.
            powerDelta = sacralPoint = 0;
            creditDelta = reply.get_conquer().get_delta_credit();
            return processConquest(reply);
        });
    return true;
}

bool Conquest::requestCancelChallenge() {
    post<ResponseCancelChallenge>(
        "/world/cancel_challenge", RequestCancelChallenge(), LogPlace(logFile),
        [this](ResponseCancelChallenge& reply) {
            if (!accept_ret(reply.get_ret()))
                return;
            // A timeout left running would post to the challenge path again, and so could begin
            // the very challenge that was just called off.
            stopWaitTimers();
            forgetEnemy();
        },
        {"ret"}, stopWaitingAfterLoss());
    return true;
}

bool Conquest::requestRemoveChallengeCD() {
    attack<ResponseRemoveChallengeCD>(
        "/world/remove_challenge_cd", RequestRemoveChallengeCD(), "ret",
        [this](ResponseRemoveChallengeCD& reply) {
            if (reply.get_ret() != ResponseRemoveChallengeCD::ok)
                return false;
            stopWaitTimers(); // whatever the outcome, nothing waits any more
            // Not as waited: the player has asked for the outcome now, so a fight in the reply is
            // entered and not just told of.
            return processChallenge(reply.get_challenge_info(), false);
        },
        stopWaitingAfterLoss());
    return true;
}

// Clears the id before the event, so listeners already find nobody under attack.
void Conquest::forgetEnemy() {
    curEnemyId = 0;
    onConquestChanged();
}

// Outcomes

bool Conquest::processConquest(const ResponseConquerPlayer& reply) {
    // Whichever way this ends, refused, won without a fight or fought, forgetEnemy runs last and
    // listeners hear of it.
    const ResponseConquerPlayerData data = reply.get_conquer();
    if (!accept_ret(data.get_ret())) {
        forgetEnemy();
        return false;
    }

    enemyName = as_typed(data.get_enemy_name());
    // The two names can differ: enemyName is the player to be taken, fightName the one who is
    // fought for them. fightTitle compares them.
    fightName = as_typed(data.get_fight_name());
    // Has to be empty before enterFight, which would otherwise offer the conqueror again after a
    // win.
    enemyConquerorName.clear();
    // Fills in only what is still 0: if a challenge left 40, a 60 in this reply is not taken over.
    if (powerDelta == 0)
        powerDelta = data.get_power();
    if (creditDelta == 0)
        creditDelta = data.get_delta_credit();

    const bool withoutFight = data.get_ret() == Ret::enemyHasNoPet;
    if (withoutFight)
        inform(told_of("NEARBY_ENEMY_NO_PET_SUCCESS", enemyName), leave_finished_fight);
    // enterFight copies the enemy's id and the changes into its result, so it must run before
    // forgetEnemy clears the id.
    const bool begun = !withoutFight && enterFight(reply.get_fight());
    // The script already holds the result, so success is announced when the fight begins and not
    // when it has been watched. Listeners need curEnemyId, which is still set here.
    if (withoutFight || reply.get_fight().isWon())
        processConquerSuccess(data);
    forgetEnemy();
    return begun;
}

// Serves direct replies, the login, a removed wait and the outcome after a wait. The order of the
// checks matters: a refusal first, then another enemy than the one asked for, then a wait, and
// only then an outcome.
bool Conquest::processChallenge(const ResponseChallengePlayer& reply, bool waited) {
    const ResponseChallengePlayerData data = reply.get_challenge();
    if (!accept_ret(data.get_ret())) {
        forgetEnemy();
        return false;
    }

    isCounterattack = false;
    waitTime = data.get_wait_time();
    // A challenge is fought against the enemy in person, so both names are equal and fightTitle
    // gives the plain title.
    fightName = enemyName = as_typed(data.get_enemy_name());
    powerDelta = data.get_power();
    creditDelta = data.get_delta_credit();

    conquerorName = data.get_self_conqueror_name();
    sacralPoint = data.get_sacral_point();
    enemyConquerorName = as_typed(data.get_enemy_conqueror_name());
    if (data.___exist("enemy_conqueror_fight_point"))
        enemyConquerorFightPoint = data.get_enemy_conqueror_fight_point();

    // The reply is about a challenge to someone else, so its wait or outcome must not be processed
    // for the enemy just asked for.
    if (data.get_ret() == Ret::otherChallenge) {
        correctEnemy(data);
        return false;
    }
    if (waitTime >= 1) {
        startWaiting();
        return false;
    }

    // The outcome is here; a timeout still running would ask for it a second time.
    stopWaitTimers();
    const bool withoutFight = data.get_ret() == Ret::enemyHasNoPet;
    if (withoutFight)
        processEnemyWithoutPets(waited);
    const bool begun = !withoutFight && processEnemyWithPets(reply, waited);
    // An enemy with a conqueror isn't won yet, so success is announced only when that name is
    // empty. The script is asked only if there was something to fight.
    if (enemyConquerorName.empty() && (withoutFight || reply.get_fight().isWon()))
        processConquerSuccess(data);
    // Raises the event but keeps curEnemyId, unlike forgetEnemy. When a fight was entered, its end
    // handler clears the id if no offer follows.
    onConquestChanged();
    return begun;
}

void Conquest::correctEnemy(const ResponseChallengePlayerData& data) {
    curEnemyId = data.get_enemy_id();

    if (waitTime < 1)
        stopWaitTimers();
    // A timer that already runs is kept and not started anew. With a wait of 20 and no timer,
    // waiting begins once the box calls back.
    const bool waits = waitTime >= 1 && timeoutHandle == 0;
    inform(told_of("NEARBY_NOT_CONQUER_TWO", enemyName), [this, waits] {
        if (waits)
            startWaiting();
        leave_finished_fight();
    });
}

bool Conquest::processEnemyWithPets(const ResponseChallengePlayer& reply, bool waited) {
    const ResponseFightBody script = reply.get_fight();
    // A script without commands has only a result and can't be played, as with the reply made up
    // at login.
    const bool hasFight = script.___exist("cmds");
    if (!waited)
        return hasFight && enterFight(script);

    // After a wait the fight is never entered. Listeners learn that the wait is over, and a toast
    // names the result; a script that is neither won nor lost gives no toast.
    if (hasFight)
        onEnemyHasPet();
    if (script.isWon())
        toast_text(told_of("NEARBY_WIN_PLAYER", enemyName));
    else if (script.get_fight_result() == script.lost)
        toast_text(told_of("NEARBY_CONQUER_FAILED", enemyName));
    return false;
}

void Conquest::processEnemyWithoutPets(bool waited) {
    const std::string message = told_of("NEARBY_ENEMY_NO_PET_YOU_WIN", enemyName);
    if (waited && is_in_fight_scene())
        return toast_text(message); // that fight has nothing to do with it

    // The box just leads out of the scene, unless the enemy has a conqueror. Then the offer comes
    // first, and declining it leads out.
    std::function<void()> onClick = leave_finished_fight;
    if (const std::string offer = conquerorOffer(); !offer.empty())
        onClick = [this, offer, enemyId = curEnemyId] {
            offerConqueror(offer, enemyId, leave_finished_fight);
        };
    inform(message, std::move(onClick));
}

// A counterattack is aimed at the player's own conqueror, and its win makes no new subordinate to
// announce.
void Conquest::processConquerSuccess(const ResponseConquerPlayerData& data) {
    if (!isCounterattack)
        onConquerSuccess(data);
}

// Waiting

void Conquest::startWaiting() {
    // Old timers go first; the new handles would overwrite theirs, and then nothing could cancel
    // them.
    stopWaitTimers();

    // Asks one second after the countdown is due to reach 0: a wait of 10 asks after 11. The cap
    // keeps the addition from overflowing.
    askForOutcomeAfter(std::min(waitTime, INT_MAX - 1) + 1, curEnemyId);
    countdownHandle = Application::getSingleton().setInterval(Seconds(1), [this] {
        // Compares before it subtracts. From 2, the first two ticks report 1 and 0, and the third
        // ends the countdown.
        if (waitTime-- < 1) {
            countdownHandle = 0;
            return true;
        }
        onConquerTimeChanged(waitTime);
        return false;
    });
    onChallengeWaiting();
}

/// The timer remembers the enemy itself: another attack meanwhile clears the present one.
void Conquest::askForOutcomeAfter(int seconds, long long enemyId) {
    timeoutHandle = Application::getSingleton().setTimeout(Seconds(seconds), [this, enemyId] {
        // This timer has fired, so its handle is dropped. A retry stores a new one, which
        // stopWaitTimers can still cancel.
        timeoutHandle = 0;
        // What the outcome offers has no place in another fight.
        if (is_in_fight_scene())
            askForOutcomeAfter(1, enemyId);
        else
            askForOutcome(enemyId);
    });
}

// Posts directly and not through attack, since the outcome is only told and no scene is to be
// entered or left.
void Conquest::askForOutcome(long long enemyId) {
    curEnemyId = enemyId;
    post<ResponseChallengePlayer>(
        "/world/challenge", RequestChallengePlayer().set_enemy_id(enemyId), LogPlace(logFile),
        [this](ResponseChallengePlayer& reply) { processChallenge(reply, true); }, {"challenge"},
        stopWaitingAfterLoss());
}

// On a lost reply the timers stop and listeners are told that the wait is over, before the usual
// questions after a loss are asked.
PostRules Conquest::stopWaitingAfterLoss() {
    return {.onEnd = [this, ask = ask_after_loss()](bool answered) {
        if (!answered) {
            stopWaitTimers();
            onEnemyHasPet();
        }
        ask(answered);
    }};
}

// A handle of 0 means that no timer runs. Each is set to 0 as it is cancelled, so calling this
// twice, or from the destructor with nothing waiting, does no harm.
void Conquest::stopWaitTimers() {
    for (unsigned* handle : {&timeoutHandle, &countdownHandle})
        if (*handle != 0)
            Application::getSingleton().cancelByHandle(std::exchange(*handle, 0));
}

} // namespace qelvo
