#include "Logic/NearbyPlayer/Conquest.h"

#include "Core/Protocols/Messages/Login.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/ServerFight.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/NearbyPlayer/ConquerorNotifications.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "NearbyPlayerManager";
constexpr int fightWon = 0, fightLost = 1;

constexpr RetText refusalTexts[] = {
    {conquestNothingToCancel, "NEARBY_NOT_CANCEL_CONQUER"},
    {conquestOwnLevelLow, "NEARBY_YOUR_LEVEL_LOW"},
    {conquestEnemyLevelLow, "NEARBY_ENEMY_LEVEL_LOW"},
    {conquestNoOwnPet, "NEARBY_NO_PET_NOT_CONQUER"},
    {conquestRankForbids, "NEARBY_RANK_NOT_CONQUER"},
    {conquestUnknownEnemy, "NEARBY_INVALID_PLAYER_ID"},
    {conquestNoConqueror, "NEARBY_ENEMY_NO_CONQUEROR"},
};

/// Whether there is an outcome to process. A refusal is explained to the player.
bool accept_ret(int ret) {
    switch (ret) {
    case conquestOk:
    case conquestOtherChallenge:
    case conquestEnemyHasNoPet:
    case 5: // the server's own kinds of success
    case 6:
        return true;
    case conquestNoPoints:
        client().getVipManager()->askBuyGoods(
            text("NOT_ENOUGH_CP"), text("MSG_BUY_CP"), GoodsType::conquerPoints);
        return false;
    case conquestAlreadyMine:
        inform(text("NEARBY_NOT_CONQUER_AGAIN"));
        return false;
    case conquestProtected:
        inform(text("NEARBY_PROTECT_NOT_CONQUER"));
        return false;
    default:
        toast_ret(ret, refusalTexts);
        return false;
    }
}

/// An attack that the player began at the end of a fight has brought no new one.
void leave_early() {
    if (is_in_fight_scene())
        client().getWorldBroadcast()->onBattleResultClosed();
}

bool refuse_self(long long enemyId, const char* key) {
    const bool self = enemyId == static_cast<long long>(client().player.getPlayerId());
    if (self)
        toast(key);
    return self;
}

} // namespace

void Conquest::init() {
    addNotificationProcessors();
    subscriptions.listen(client().getWorldBroadcast()->onSceneExit, [this](Scene& scene) {
        if (scene.getName() == "fight")
            fightOnScreen = false;
    });
}

Conquest::~Conquest() {
    stopWaitTimers();
}

std::string conquest_line(const std::string& words) {
    return cut_utf8(words, 255);
}

// What the server tells by itself

void Conquest::addNotificationProcessors() {
    const auto conqueror = std::make_shared<SyncConquerorProcessor>();
    subscriptions.listen(conqueror->onNews, [this](ResponseNotificationSyncConqueror& news) {
        conquerorId = news.get_conqueror_id();
        conquerorName = news.get_conqueror_name();
        // The card of the conqueror before keeps its relationship until it is fetched again.
        if (const auto card = manager.characterInfos.find(conquerorId); card != manager.characterInfos.end())
            card->second.relationship = SuperiorSubordinateRelationship::superior;
        manager.onConquerorChanged(conquerorId);
    });

    const auto points = std::make_shared<SyncConquerPointsProcessor>();
    points->onNews += [](ResponseNotificationSyncConquerCP& news) {
        client().player.getCP().setMaxValue(static_cast<unsigned>(news.get_max_cp()));
        client().player.getCP().setValue(static_cast<unsigned>(news.get_cp()));
    };

    client().notificationManager.addNotificationProcessor(conqueror);
    client().notificationManager.addNotificationProcessor(points);
}

void Conquest::restore(const ResponseConquerData& data) {
    client().player.getCP().setValue(static_cast<unsigned>(data.get_cp()));
    conquerorId = data.get_conqueror_id();
    conquerorName = data.get_conqueror_name();
    manager.onConquerorChanged(conquerorId);

    curEnemyId = data.get_enemy_id();
    if (curEnemyId == 0)
        return;
    if (!accept_ret(data.get_conquer_trip_ret()))
        return leave_early();

    // Without commands, so no fight is entered.
    ResponseChallengePlayerData pending;
    pending.set_wait_time(data.get_wait_time()).set_ret(data.get_conquer_trip_ret()).set_power(0);
    pending.set_enemy_id(curEnemyId).set_enemy_name(data.get_enemy_name());
    processChallengeOutcome(ResponseChallengePlayer().set_challenge(pending).set_fight(
        ResponseFightBody().set_fight_result(data.get_fight_result())));
}

// Requests

template<class Reply>
void Conquest::attack(
    const char* path, const JsonObject& request, const char* key, std::function<void(Reply&)> onReply) {
    const auto onEnd = alive.only([this](bool) {
        if (!std::exchange(fightEntered, false))
            release_title_news();
    });
    post<Reply>(path, request, LogPlace(logFile), std::move(onReply), {key}, {.onEnd = onEnd});
}

bool Conquest::challenge(long long enemyId) {
    if (refuse_self(enemyId, "NEARBY_CAN_NOT_CONQUER_SELF"))
        return false;

    hold_title_news();
    beginChallenge(enemyId);
    attack<ResponseChallengePlayer>("/world/challenge", RequestChallengePlayer().set_enemy_id(enemyId),
        "challenge", [this](ResponseChallengePlayer& reply) {
            if (!processChallengeReply(reply))
                leave_early();
        });
    return true;
}

/// The player may be in the middle of any other fight by now, which has to go on undisturbed.
void Conquest::askForOutcome(long long enemyId) {
    beginChallenge(enemyId);
    post<ResponseChallengePlayer>("/world/challenge", RequestChallengePlayer().set_enemy_id(enemyId),
        LogPlace(logFile),
        [this](ResponseChallengePlayer& reply) {
            waitingForResult = true;
            processChallengeReply(reply);
        },
        {"challenge"});
}

void Conquest::beginChallenge(long long enemyId) {
    fightMapIndex = 0;
    powerDelta = 0;
    curEnemyId = enemyId;
    manager.restartFightHandler = [this, enemyId] { challenge(enemyId); };
}

bool Conquest::conquer(long long enemyId) {
    if (refuse_self(enemyId, "NEARBY_CAN_NOT_CONQUER_SELF"))
        return false;

    curEnemyId = enemyId;
    attack<ResponseConquerPlayer>("/world/conquer", RequestConquerPlayer().set_enemy_id(enemyId), "conquer",
        [this](ResponseConquerPlayer& reply) {
            client().uiSystem.closeWnd("fight_enemy_conqueror");
            client().uiSystem.closeWnd("fight_scene");
            if (!accept_ret(reply.get_conquer().get_ret())) {
                forgetEnemy();
                return leave_early();
            }
            isCounterattack = false;
            processConquestOutcome(reply);
        });
    return true;
}

bool Conquest::counterattack(long long enemyId) {
    if (refuse_self(enemyId, "NEARBY_CAN_NOT_BACK_SELF"))
        return false;

    powerDelta = creditDelta = 0;
    hold_title_news();
    curEnemyId = enemyId;
    attack<ResponseConquerPlayer>("/world/counterattack", RequestConquerPlayer().set_enemy_id(enemyId),
        "conquer", [this](ResponseConquerPlayer& reply) {
            const ResponseConquerPlayerData data = reply.get_conquer();
            if (!accept_ret(data.get_ret())) {
                forgetEnemy();
                return leave_early();
            }
            isCounterattack = true;
            powerDelta = data.get_power();
            creditDelta = data.get_delta_credit();
            sacralPoint = 0;
            processConquestOutcome(reply);
        });
    manager.restartFightHandler = [this, enemyId] { counterattack(enemyId); };
    return true;
}

void Conquest::cancelChallenge() {
    post<ResponseCancelChallenge>("/world/cancel_challenge", RequestCancelChallenge(), LogPlace(logFile),
        [this](ResponseCancelChallenge& reply) {
            if (!accept_ret(reply.get_ret()))
                return leave_early();
            stopWaitTimers();
            forgetEnemy();
        });
}

void Conquest::removeChallengeCD() {
    attack<ResponseRemoveChallengeCD>("/world/remove_challenge_cd", RequestRemoveChallengeCD(), "ret",
        [this](ResponseRemoveChallengeCD& reply) {
            if (reply.get_ret() != 0)
                return;
            waitingForResult = false;
            stopWaitTimers();
            if (!processChallengeReply(reply.get_challenge_info()))
                leave_early();
        });
}

void Conquest::forgetEnemy() {
    curEnemyId = 0;
    waitingForResult = false;
    manager.onConquestChanged();
}

// Outcomes

void Conquest::processConquestOutcome(const ResponseConquerPlayer& reply) {
    const ResponseConquerPlayerData data = reply.get_conquer();
    enemyName = as_typed(data.get_enemy_name());
    fightName = as_typed(data.get_fight_name());
    if (powerDelta == 0)
        powerDelta = data.get_power();

    if (data.get_ret() == conquestEnemyHasNoPet) {
        inform(conquest_line(text("NEARBY_ENEMY_NO_PET_SUCCESS", enemyName)));
        processConquerSuccess(data);
        manager.onConquestChanged();
        leave_early();
    } else {
        fightBody = reply.get_fight();
        if (!enterFight())
            leave_early();
        manager.onConquestChanged();
        if (fightBody.get_fight_result() == fightWon)
            processConquerSuccess(data);
    }

    curEnemyId = 0;
    waitingForResult = false;
}

bool Conquest::processChallengeReply(const ResponseChallengePlayer& reply) {
    const bool accepted = accept_ret(reply.get_challenge().get_ret());
    if (accepted)
        processChallengeOutcome(reply);
    else
        forgetEnemy();
    return accepted;
}

void Conquest::processChallengeOutcome(const ResponseChallengePlayer& reply) {
    const ResponseChallengePlayerData data = reply.get_challenge();
    isCounterattack = false;
    waitTime = data.get_wait_time();
    fightName = enemyName = as_typed(data.get_enemy_name());
    powerDelta = data.get_power();
    creditDelta = data.get_delta_credit();

    conquerorName = data.get_self_conqueror_name();
    if (data.___exist("self_conqueror_name"))
        sacralPoint = data.get_sacral_point();
    enemyConquerorName = as_typed(data.get_enemy_conqueror_name());
    if (data.___exist("enemy_conqueror_fight_point"))
        enemyConquerorFightPoint = data.get_enemy_conqueror_fight_point();

    if (data.get_ret() == conquestOtherChallenge)
        return correctEnemy(data);
    if (waitTime >= 1)
        return startWaiting();

    if (data.get_ret() == conquestEnemyHasNoPet)
        processEnemyWithoutPets(data);
    else
        processEnemyWithPets(reply);
    waitingForResult = false;
}

void Conquest::correctEnemy(const ResponseChallengePlayerData& data) {
    curEnemyId = data.get_enemy_id();

    std::function<void()> onClick;
    if (waitTime < 1) {
        stopWaitTimers();
    } else if (timeoutHandle == 0) {
        onClick = [this] { startWaiting(); };
    }
    inform(conquest_line(text("NEARBY_NOT_CONQUER_TWO", enemyName)), std::move(onClick));
}

void Conquest::processEnemyWithPets(const ResponseChallengePlayer& reply) {
    fightBody = reply.get_fight();
    if (fightBody.___exist("cmds") && waitingForResult) {
        manager.onEnemyHasPet();
    } else if (fightBody.___exist("cmds")) {
        if (!enterFight())
            leave_early();
        manager.onConquestChanged();
    }

    const int result = fightBody.get_fight_result();
    if (waitingForResult && (result == fightWon || result == fightLost))
        toast_text(conquest_line(
            text(result == fightWon ? "NEARBY_WIN_PLAYER" : "NEARBY_CONQUER_FAILED", enemyName)));
    if (result == fightWon)
        processChallengeSuccess(reply.get_challenge());
}

void Conquest::processEnemyWithoutPets(const ResponseChallengePlayerData& data) {
    const auto onAnswer = [this](int answer) {
        if (answer == 0)
            conquer(curEnemyId);
        return answer != 0;
    };
    std::function<void()> onClick;
    if (!enemyConquerorName.empty()) {
        onClick = [this, offer = conquerorOffer(), onAnswer] { offerConqueror(offer, onAnswer); };
    }
    inform(conquest_line(text("NEARBY_ENEMY_NO_PET_YOU_WIN", enemyName)), std::move(onClick));

    processChallengeSuccess(data);
    manager.onConquestChanged();
}

void Conquest::processChallengeSuccess(const ResponseChallengePlayerData& data) {
    if (enemyConquerorName.empty())
        processConquerSuccess(data);
}

void Conquest::processConquerSuccess(const ResponseConquerPlayerData& data) {
    if (isCounterattack)
        return;

    manager.onConquerSuccess(data);
    if (data.get_enemy_level() != 0 && !manager.isMySubordinate(curEnemyId))
        manager.addSubordinate(curEnemyId, data);
    manager.markConquered(curEnemyId);
}

// Waiting

void Conquest::startWaiting() {
    waitingForResult = true;
    stopWaitTimers();

    askForOutcomeAfter(std::min(waitTime, INT_MAX - 1) + 1, curEnemyId);
    countdownHandle = Application::getSingleton().setInterval(Seconds(1), [this] {
        if (waitTime-- < 1) {
            countdownHandle = 0;
            return true;
        }
        manager.onConquerTimeChanged(waitTime);
        return false;
    });
    manager.onChallengeWaiting();
}

/// The timer remembers the enemy itself: another attack meanwhile clears the present one.
void Conquest::askForOutcomeAfter(int seconds, long long enemyId) {
    timeoutHandle = Application::getSingleton().setTimeout(Seconds(seconds), [this, enemyId] {
        timeoutHandle = 0;
        // The outcome would take the place of the one that is being shown, and a defeat might end as a win.
        if (fightOnScreen)
            askForOutcomeAfter(1, enemyId);
        else
            askForOutcome(enemyId);
    });
}

void Conquest::stopWaitTimers() {
    for (unsigned* handle : {&timeoutHandle, &countdownHandle})
        if (*handle != 0)
            Application::getSingleton().cancelByHandle(std::exchange(*handle, 0));
}

} // namespace qelvo
