#pragma once

#include "Foundation/FinalClass.h"

namespace qelvo {

/// The prices, in diamonds, for entering a mission without the vitality or the entries for it. A script of
/// the content knows them; when it fails, the price reads 0.
class ExpressPayManager : private virtual FinalClass<ExpressPayManager, true> {
public:
    /// What the three questions below answer.
    static constexpr int priced = 0, usedUp = -1, notForSale = -2;

    bool init();

    // `paidTimes` is the matching counter of the player's ExpressPayInfo.
    int getEnterCommonMissionExpressPay(int paidTimes, int vpCost, int& diamonds) const;
    int getEnterActiveMissionVPExpressPay(int paidTimes, int vpCost, int& diamonds) const;
    int getEnterActiveMissionLimitExpressPay(int paidTimes, int& diamonds) const;
};

} // namespace qelvo
