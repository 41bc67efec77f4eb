#pragma once

#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"
#include "desktop/Server/World/Archive.h"

#include <string>
#include <vector>

/// Whom the player follows, who has conquered whom, and how other players are described.
namespace qelvo::desktop {

struct Account;
struct FightTeam;
struct MadeUpPlayer;

struct Relations {
    static constexpr char key[] = "relations";
    // As the login tells them.
    static constexpr size_t mostFollowed = 50, mostSubordinates = 10;

    // Ids of the roster, the oldest first.
    std::vector<long long> followed, subordinates;
    long long conqueror = 0; // the player's own; 0 is nobody
    int powerWon = 0;        // in conquests, less the conquerors' tribute

    bool follows(long long id) const;
    bool rules(long long id) const;

    void keep(Archive& archive);
};

/// The game hears of a new conqueror by itself.
Relations& relations(const Account& account);

struct Conqueror {
    long long id = 0; // 0: the player in question is free
    std::string name = {};
    int level = 0;
    int power = 0;
};
/// Who rules this one: the player, one of the roster, or nobody.
Conqueror conqueror_of(const MadeUpPlayer& other, const Account& account);
Conqueror conqueror_of(const Account& account);

/// From the player, such as "12 km".
std::string distance_text(const MadeUpPlayer& other, const Account& account);

/// The card of one of the roster or of the player. For any other id it holds a refusal.
ResponseNearbyPlayerDetail card_of(long long playerId, const Account& account);

} // namespace qelvo::desktop
