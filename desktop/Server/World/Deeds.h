#pragma once

namespace qelvo::desktop {

struct Account;

/// Something that the player has done. The feature where it happens says so with `did`; tasks, daily events,
/// titles and bulletins count it by listening to World::deedDone, and needn't know each other.
struct Deed {
    enum Kind {
        levelReached, // id: the character's level
        petGained,    // id: its type
        petUpgraded,  // id: its type
        petEvolved,   // id: its new type
        petFostered,  // id: its new type
        petsSold,
        skillLearned,   // id: the skill
        missionWon,     // id: the mission; also for each sweep
        floorWon,       // id: the floor of the endless mission
        taskDone,       // id: the task
        incidentDone,   // id: the incident
        playerBeaten,   // id: the player, in the streets
        playerFollowed, // id: the player
        shaken,
        arenaFought,
        arenaWon, // id: the seat's layer
        bossFought,
        bossBeaten, // id: the boss
        legionFought,
        signedIn,
        soulSent,
        cardsDrawn,
        currencyBought, // id: the type of exchange
        charged,        // count: diamonds
        avatarChanged,
    };

    Kind kind;
    long long id = 0;
    int count = 1;
};

void did(Account& account, const Deed& deed);

} // namespace qelvo::desktop
