#pragma once

#include "Foundation/Event.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <string>

namespace qelvo {

struct PostRules;
struct ResponseChallengePlayer;
struct ResponseChallengePlayerData;
struct ResponseConquerPlayer;
struct ResponseConquerPlayerData;
struct ResponseFightBody;
struct ResponsePlayer;

/// Who has conquered the player, and the player's attacks on others; the NearbyPlayerManager adds what is
/// known of those. Requests show their own refusals; events tell of the results.
///
/// A challenge is fought at once, or after a wait; then only its outcome is told. A beaten enemy who is free
/// becomes a subordinate. One who has a conqueror does so when that one is beaten too, in a second fight.
class Conquest {
public:
    ~Conquest() { stopWaitTimers(); }

    // The three attacks are false, with nothing sent, for the player's own id.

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
    long long getConquerorID() const { return conquerorId; }
    const std::string& getConquerorName() const { return conquerorName; }
    bool isMyConqueror(long long playerId) const { return playerId == conquerorId; }
    /// Whom the player is attacking; 0 is nobody.
    long long getCurEnemyID() const { return curEnemyId; }
    /// Seconds until the outcome of a challenge.
    int getConquerTime() const { return waitTime; }
    /// Of the latest fight, for the battle result.
    bool getFightResult(bool& win, std::string& line, int& creditDelta, int& powerDelta, int& sacralPoint,
        long long& enemyId) const;

    /// Repeats the latest challenge or counterattack.
    std::function<void()> restartFightHandler;
    Event<> onChallengeWaiting;
    /// Once a second while a challenge waits: the seconds left.
    Event<int> onConquerTimeChanged;
    /// A challenge that waited is over; its fight isn't shown.
    Event<> onEnemyHasPet;
    /// The present enemy is a subordinate from now on.
    Event<const ResponseConquerPlayerData&> onConquerSuccess;
    /// An attack has been refused, called off or decided.
    Event<> onConquestChanged;
    Event<long long> onConquerorChanged;
    /// Whether the fight was won, and the line that says so.
    Event<bool, const std::string&> onConquestFightResult;
    /// Offers a fight against the beaten enemy's conqueror. The function takes the answer, 0 to fight and 1
    /// to decline, and tells whether the dialog is to close.
    Event<const std::string&, std::function<bool(int answer)>> onConquerorDialog;

protected:
    /// Begins to follow the server's news.
    void init();

private:
    /// What the battle result shows.
    struct Result {
        bool win = false;
        std::string line = {};
        long long enemyId = 0;
        int power = 0, credit = 0; // the changes
        int sacralPoint = 0;       // what the player's conqueror got of it
    };

    // Conquest.cpp: requests and their outcomes. Answers tell whether a fight has begun.

    void forgetEnemy();

    bool processConquest(const ResponseConquerPlayer& reply);
    /// `waited`: the player does something else by now, and is only told.
    bool processChallenge(const ResponseChallengePlayer& reply, bool waited);
    bool processEnemyWithPets(const ResponseChallengePlayer& reply, bool waited);
    void processEnemyWithoutPets(bool waited);
    void correctEnemy(const ResponseChallengePlayerData& data);
    void processConquerSuccess(const ResponseConquerPlayerData& data);

    void startWaiting();
    void stopWaitTimers();
    void askForOutcomeAfter(int seconds, long long enemyId);
    void askForOutcome(long long enemyId);
    /// For requests about a challenge that waits. When their reply is lost it may be over, and asking for its
    /// outcome would begin a new one.
    PostRules stopWaitingAfterLoss();

    // ConquestFight.cpp: the fight and its result.

    bool enterFight(const ResponseFightBody& script);
    std::string fightTitle() const;
    std::string resultLine(bool won) const;
    /// Empty when the enemy has no conqueror.
    std::string conquerorOffer() const;
    void offerConqueror(const std::string& offer, long long enemyId, std::function<void()> onDecline);

    long long conquerorId = 0;
    std::string conquerorName;

    // The present attack. Names are only shown, and kept `as_typed`.
    long long curEnemyId = 0;
    std::string enemyName;
    std::string fightName;          // who is really fought
    std::string enemyConquerorName; // empty for a free enemy
    int enemyConquerorFightPoint = 0;
    int powerDelta = 0, creditDelta = 0, sacralPoint = 0;
    bool isCounterattack = false;
    int fightMapIndex = 0; // stays for the fights that follow from one challenge; 0 draws anew

    int waitTime = 0;
    unsigned timeoutHandle = 0, countdownHandle = 0;

    Result lastResult;
    Subscriptions subscriptions;
};

} // namespace qelvo
