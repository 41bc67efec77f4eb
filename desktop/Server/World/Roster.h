#pragma once

#include "Core/Map/LocationCoordinate.h"

#include <array>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace qelvo {
class Npc;
}

/// The other players: the same hundred in the streets, the arena, the ranks and the chat. They never change;
/// what has happened between one of them and the player is kept with the player's account.
namespace qelvo::desktop {

struct Account;

struct MadeUpPlayer {
    /// Each of these is had by one player, who lives near.
    enum class Trait { none, weak, strong, petless, conqueredByAnother, isProtected, makesWait };

    long long id = 0;
    std::string name;
    int gender = 0;     // 0 is male
    std::string avatar; // its key; "" for some
    std::shared_ptr<Npc> character;
    std::vector<std::shared_ptr<Npc>> team;  // up to three, with ids that no pet of the player has
    int power = 0;                           // the team's fight points
    std::vector<std::pair<int, int>> skills; // in the character's grooves: id and level
    int designation = 0;                     // the one worn; 0 for none
    Trait trait = Trait::none;
    /// Degrees from wherever the player is: nobody is ever alone. Forty share one spot.
    LocationCoordinate offset;

    LocationCoordinate placeNear(LocationCoordinate player) const {
        return {player.latitude + offset.latitude, player.longitude + offset.longitude};
    }
};

/// Strongest first. Needs the game's tables.
const std::vector<MadeUpPlayer>& roster();
/// Null for an unknown id.
const MadeUpPlayer* made_up_player(long long id);
const MadeUpPlayer& made_up_player(MadeUpPlayer::Trait trait);
/// The strongest of these who is a little weaker than that power; for a beginner the weakest. They come
/// strongest first, and there has to be one.
const MadeUpPlayer& rival_for(int power, const std::vector<const MadeUpPlayer*>& players);

/// How many places each of the eight rank titles has, the highest first.
constexpr std::array<int, 8> placesOfTitles = {10, 10, 10, 30, 10, 10, 10, 10};

/// The team's fight points and what conquests have won. Made-up players have only the former.
int ranking_power(const Account& account);
// Places by that power, from 1, among the roster and this player.
int rank_of(const Account& account);
int rank_of(const MadeUpPlayer& other, const Account& account);
/// 1 to 8.
int title_of(int rank);

} // namespace qelvo::desktop
