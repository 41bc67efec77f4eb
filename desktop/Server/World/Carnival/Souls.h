#pragma once

#include "desktop/Server/World/Archive.h"

namespace qelvo::desktop {

struct Account;

/// The player's souls: `account.record<Souls>()`. The game hears of changes by itself.
struct Souls {
    static constexpr char key[] = "souls";
    static constexpr int most = 100;

    int current = 0;

    void keep(Archive& archive) { archive("current", current); }
};

/// Negative for those that were spent. The count stays between 0 and the most.
void gain_souls(Account& account, int count);

} // namespace qelvo::desktop
