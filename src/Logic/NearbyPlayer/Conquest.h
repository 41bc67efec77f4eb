#pragma once

#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Foundation/Alive.h"
#include "Foundation/Subscriptions.h"

#include <string>

namespace qelvo {

class NearbyPlayerManager;
class ServerFight;
struct ResponseConquerData;

/// Cuts a text to the length that a line about a conquest may have.
std::string conquest_line(const std::string& words);

/// The attacks of the NearbyPlayerManager, which alone uses this and whose events it raises.
///
/// A challenge is fought at once, or after a wait; then only its outcome is told. A beaten enemy who is free
/// becomes a subordinate. One who has a conqueror does so when that one is beaten too, in a second fight.
class Conquest {
public:
    explicit Conquest(NearbyPlayerManager& manager) : manager(manager) {}
    ~Conquest();

    /// Begins to follow the server's news and the scenes.
    void init();
    void restore(const ResponseConquerData& data);

    bool challenge(long long enemyId);
    bool conquer(long long enemyId);
    bool counterattack(long long enemyId);
    void cancelChallenge();
    void removeChallengeCD();

    long long conquerorId = 0; // the player's own
    std::string conquerorName;
    long long curEnemyId = 0;
    int waitTime = 0; // seconds

    // What the battle result shows of the latest fight.
    bool lastResultWin = false;
    std::string lastResultText;
    long long lastResultEnemyId = 0;
    int powerDelta = 0, creditDelta = 0;
    int sacralPoint = 0; // what the player's conqueror got of it

private:
    // Conquest.cpp: requests and their outcomes.

    void addNotificationProcessors();

    /// Title news that were held back for the fight are let go when none comes of it.
    template<class Reply>
    void attack(
        const char* path, const JsonObject& request, const char* key, std::function<void(Reply&)> onReply);
    void beginChallenge(long long enemyId);
    void forgetEnemy();

    void processConquestOutcome(const ResponseConquerPlayer& reply);
    /// False for a refusal.
    bool processChallengeReply(const ResponseChallengePlayer& reply);
    void processChallengeOutcome(const ResponseChallengePlayer& reply);
    void correctEnemy(const ResponseChallengePlayerData& data);
    void processEnemyWithPets(const ResponseChallengePlayer& reply);
    void processEnemyWithoutPets(const ResponseChallengePlayerData& data);
    void processChallengeSuccess(const ResponseChallengePlayerData& data);
    void processConquerSuccess(const ResponseConquerPlayerData& data);

    void startWaiting();
    void stopWaitTimers();
    void askForOutcomeAfter(int seconds, long long enemyId);
    void askForOutcome(long long enemyId);

    // ConquestFight.cpp: the fight and its result.

    /// False when the script can't be played.
    bool enterFight();
    std::string fightTitle() const;
    void reopenWindowsOnReturn(ServerFight& fight);
    void onFightEnd();
    std::string conquerorOffer() const;
    void offerConqueror(const std::string& offer, std::function<bool(int answer)> onAnswer);
    void showResult(bool win, const std::string& resultText, long long enemyId);

    NearbyPlayerManager& manager;

    // Names are only shown, and kept `as_typed`.
    std::string enemyName;
    std::string fightName;          // who is really fought
    std::string enemyConquerorName; // empty for a free enemy
    int enemyConquerorFightPoint = 0;
    bool isCounterattack = false;

    bool waitingForResult = false;
    unsigned timeoutHandle = 0, countdownHandle = 0;

    ResponseFightBody fightBody;
    int fightMapIndex = 0;      // stays for the fights that follow from one challenge; 0 draws anew
    bool fightEntered = false;  // by the reply that is being handled
    bool fightOnScreen = false; // one of these fights, or its result

    Subscriptions subscriptions;
    Alive alive;
};

} // namespace qelvo
