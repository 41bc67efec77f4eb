#pragma once

namespace qelvo::desktop {

struct Account;
struct Reward;

/// A row of award_desc.txt, which has the words for it. Some types put the number into their text.
struct AwardReason {
    int type = 0;
    int param = 0;
};

/// Puts a reward into the player's inbox: an entry each for its pets, diamonds, coins and vitality. The inbox
/// has no room for the rest.
void post_award(Account& account, AwardReason reason, const Reward& reward);

} // namespace qelvo::desktop
