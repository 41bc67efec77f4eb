#pragma once

#include "Core/Protocols/Messages/Ranks/Designations.h"

/// Titles count deeds by themselves, and give the usual experience for them.
namespace qelvo::desktop {

struct Account;
struct FightBonus;
struct MadeUpPlayer;

/// For rewards that hold experience of a series: 1 exploring, 2 duelling. The game is told by itself.
void gain_series_exp(Account& account, int series, int exp);

// The title worn, as cards, teams and fights tell of it. Its id is 0 when there is none.
ResponseArenaNearbyPutOnDesig worn_designation(const Account& account);
ResponseArenaNearbyPutOnDesig worn_designation(const MadeUpPlayer& player);

/// What the title worn adds to the fight points of a team of so many pets.
int fight_points_of_designation(const Account& account, int pets, int petPoints);

/// What the worn title adds to the health and the attack of the player's pets.
/// `fightType` is a DesigFightType. Nothing when the title doesn't count in such a fight.
FightBonus designation_boost(const Account& account, int fightType, int difficulty = -1);

} // namespace qelvo::desktop
