#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"

namespace qelvo {

struct CharacterInfo;
struct ResponseNpc;
struct ResponseSyncDataContent;

/// Brings the player's data up to date with the server's.
class PlayerManager : private virtual FinalClass<PlayerManager, true> {
public:
    void init();

    /// True after everything was synced, false after the player's detail.
    Event<bool> onPlayerDataUpdated;

    /// Fetches everything: character, pets, tasks, functions. All pets are new objects afterwards.
    void syncData();
    /// The next reply of the server that comes through starts a sync.
    void markBadData() { badData = true; }
    /// Fetches power, credit, conqueror and subordinates, then opens the player's detail if asked to.
    bool requestMyDetail(bool openWindow);
    /// The player as the detail windows show one.
    void getCharacterInfo(CharacterInfo& info) const;

    /// Puts a pet of the server into the player's collection.
    static void addPet(const ResponseNpc& pet);

private:
    void apply(const ResponseSyncDataContent& content);

    bool badData = false;
    Subscriptions subscriptions;
};

} // namespace qelvo
