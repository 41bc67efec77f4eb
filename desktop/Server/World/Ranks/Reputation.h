#pragma once

namespace qelvo::desktop {

struct Account;

/// For whoever's reply tells of a reputation reward: missions, tasks, incidents. The type is the number of
/// the chapter. The game hears of the new state by itself.
void gain_reputation(Account& account, int type, int amount);

} // namespace qelvo::desktop
