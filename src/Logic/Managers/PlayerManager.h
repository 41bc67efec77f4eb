#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"

#include <functional>

namespace qelvo {

struct CharacterInfo;
struct ResponseNpc;
struct ResponseSyncDataContent;

/// Brings the player's data up to date with the server's.
class PlayerManager : private virtual FinalClass<PlayerManager, true> {
public:
    void init();

    /// True once everything was synced, before the news that come along; false after the player's detail.
    Event<bool> onPlayerDataUpdated;
    /// Everything was synced, and the news that came along have been told: prices, amounts and limits are
    /// right.
    Event<> onCaughtUp;

    /// Fetches everything: character, pets, tasks, functions. All pets are new objects afterwards. During a
    /// fight it waits for the end.
    void syncData();
    /// What the game knows of the player may be wrong, as after each reply that was lost. A sync follows
    /// within seconds, or once the present fight is over, and is repeated until the server has answered.
    void markBadData();
    /// Runs once, when the game has next caught up. Failures of what it asks for show no popups.
    void afterSync(std::function<void()> run);
    /// For a request whose reply was lost and whose outcome no sync tells. It is sent again after the next
    /// sync, and once it has been `repeated` in vain, after pauses that grow from 5 seconds to ten minutes.
    void repeatLost(int repeated, std::function<void()> ask);
    /// Fetches power, credit, conqueror and subordinates, then opens the player's detail if asked to.
    bool requestMyDetail(bool openWindow);
    /// The player as the detail windows show one.
    void getCharacterInfo(CharacterInfo& info) const;

    /// Puts a pet of the server into the player's collection.
    static void addPet(const ResponseNpc& pet);

private:
    void requestSync(bool quiet);
    void apply(const ResponseSyncDataContent& content);
    void repairAfter(int seconds);
    void repair();
    /// For a loss that the player was told of. Whoever knows would go on by what the game still shows, so
    /// this sync goes out without delay, and the busy sign keeps touches off until all replies are in, or for
    /// a few seconds.
    void repairAtOnce();
    void keepWaiting();
    void stopWaiting();

    int repairPause = 0; // seconds; doubles with each repair, until a minute passes without one
    bool isRepairPlanned = false;
    bool isPutOff = false; // until the fight is over; its news have been told
    int syncsUnderWay = 0;
    bool isServerAway = false; // the last sync was lost
    bool isWaiting = false;    // behind the busy sign
    Subscriptions subscriptions, repairTimer, waitingTimer;
};

} // namespace qelvo
