// Sweeps, and buying more of them.

#include "Core/Protocols/Messages/PlayerNews.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/Missions/Missions.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

// Only purchases and uses are stored, and the allowance is asked for anew each time, so a changed
// VIP level counts at once. With an allowance of 3, 5 bought and 4 used, 4 are left.
int sweeps_left(const Account& account) {
    const MissionRecord::Today& today = account.record<MissionRecord>().today;
    return daily_sweeps(account.vipLevel) + today.sweepsBought - today.sweepsUsed;
}

/// `swept`, or why not.
int check_sweep(const Account& account, const MissionRule* mission) {
    // Has to come first, because the checks below dereference the mission.
    if (!mission || mission->type != MissionType::common)
        return MissionRet::unknownMission;
    if (const MissionRet ret = check_entry(account, *mission); ret != MissionRet::success)
        return ret;
    if (stars_of(account, mission->id) < 1)
        return MissionRet::notOpen; // before its first win
    if (sweeps_left(account) < 1)
        return ResponseSweepMission::noSweepsLeft;
    // Enough for a single sweep will do; the caller lowers the number to what the vitality covers.
    if (account.vp < mission->vitality)
        return MissionRet::noVP;
    return ResponseSweepMission::swept;
}

/// As many of the sweeps asked for as the player can pay.
ResponseSweepMission sweep(Account& account, const RequestSweepMission& request) {
    const MissionRule* mission = mission_rule(request.get_mission_id());
    ResponseSweepMission reply;
    if (const int ret = check_sweep(account, mission); ret != reply.swept)
        return reply.set_ret(ret);

    // Dividing by at least 1 keeps a mission without a cost from dividing by zero. With 5 sweeps
    // left, 23 vitality and a cost of 6, the result is min(5, 3) = 3.
    const int possible = std::min(sweeps_left(account), account.vp / std::max(mission->vitality, 1));
    // A count of 0 or less asks for as many as possible.
    const int times = request.get_time() > 0 ? std::min(request.get_time(), possible) : possible;
    account.vp -= times * mission->vitality;
    account.record<MissionRecord>().today.sweepsUsed += times;

    // The same reward goes through all the wins, so the reply carries one for all the sweeps
    // together.
    ResponseMissionReward reward = no_reward(account);
    for (int i = 0; i < times; ++i)
        grant_win(account, *mission, reward);
    return reply.set_ret(reply.swept).set_reward(reward);
}

ResponseBuySweepTimes buy_sweeps(Account& account, const RequestBuySweepTimes&) {
    using enum ResponseBuySweepTimes::Ret;
    MissionRecord::Today& today = account.record<MissionRecord>().today;
    const BuySweepTimesTableRow offer = client().missionManager.getBuySweepTimesTableRow(account.vipLevel);
    // The list of prices also sets the daily limit: with three prices the fourth purchase is
    // refused. This must stay ahead of the indexing below.
    if (today.purchases >= std::ssize(offer.spend))
        return ResponseBuySweepTimes().set_ret(soldOut);
    if (account.diamond < offer.spend[today.purchases])
        return ResponseBuySweepTimes().set_ret(tooFewDiamonds);

    // Takes the price that was just checked, and only then moves on to the next one.
    account.diamond -= offer.spend[today.purchases++];
    today.sweepsBought += offer.num;
    return ResponseBuySweepTimes().set_ret(bought);
}

} // namespace

void add_sweeps(World& world) {
    world.answer("/mission/slaughter_mission", sweep);
    world.answer("/mission/buy_slaughter_time", buy_sweeps);
    // Despite its name, the first amount is what is left now, not the total of the day.
    world.tell("slaughter", [](const Account& account) {
        return ResponseNotificationNewSweep()
            .set_total_slaughter_time(sweeps_left(account))
            .set_cur_buy_time(account.record<MissionRecord>().today.purchases);
    });
}

} // namespace qelvo::desktop
