/*
 * Keeps a total of reputation for each type and lets the player claim boxes once a total is high
 * enough. Other features raise the totals through gain_reputation; the news turns them into levels
 * and box states, and a claim pays out through grant. Levels are not stored but worked out from
 * the total each time, while claimed boxes are remembered so that none pays twice.
 */
#include "desktop/Server/World/Ranks/Reputation.h"

#include "Core/Protocols/Messages/Ranks/Reputation.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Ranks/Ranks.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

constexpr int typeCount = 4;
/// What each level holds, from the first on.
constexpr std::array levelSizes = {100, 200, 400, 800};

struct Reputations {
    static constexpr char key[] = "reputation";

    std::map<int, int> totals;             // by type
    std::set<std::pair<int, int>> claimed; // type and box

    void keep(Archive& archive) { archive("totals", totals)("claimed", claimed); }
};

// Takes full levels off the total until the rest fits. 350 loses 100 and 200, which leaves 50 of
// 400 on level 3.
ResponseReputationInfo describe(Reputations& own, int type) {
    int rest = own.totals[type];
    size_t level = 0;
    // Stops at the last level, so the index stays within levelSizes however large the total is.
    for (; level + 1 < levelSizes.size() && rest >= levelSizes[level]; ++level)
        rest -= levelSizes[level];

    ResponseReputationInfo info;
    info.set_type_id(type).set_total(own.totals[type]).set_level(static_cast<int>(level) + 1);
    // On the last level the rest can outgrow the size: a total of 2000 leaves 1300, shown as 800
    // of 800.
    info.set_current(std::min(rest, levelSizes[level])).set_max(levelSizes[level]);
    for (const ReputationBoxInfo& box : client().reputationManager.getBoxInfos())
        if (box.reputationId == type)
            info.add_boxes(ResponseReputationBoxInfo()
                               .set_box_type_id(box.boxTypeId)
                               .set_is_received(own.claimed.contains({type, box.boxTypeId})));
    return info;
}

Reward reward_of(const ReputationRewardInfo& row) {
    Reward reward{
        .coin = row.coin, .diamond = row.diamond, .vp = row.vp, .skillPoints = row.sp, .credit = row.credit};
    // The table's order is type, count, level, while a PetGift takes type, level, count.
    for (const std::vector<int>& pets : row.certainPets)
        reward.pets.push_back({pets[0], pets[2], pets[1]});
    return reward;
}

ResponseReputationAward claim(Account& account, const RequestReputationAward& request) {
    using Reply = ResponseReputationAward;
    const ReputationManager& tables = client().reputationManager;
    const auto box = std::ranges::find_if(tables.getBoxInfos(), [&request](const ReputationBoxInfo& each) {
        return each.reputationId == request.get_type_id() && each.boxTypeId == request.get_box_type_id();
    });
    const auto* row = box == tables.getBoxInfos().end() ? nullptr : tables.getRewardInfo(box->boxRewardId);
    Reputations& own = account.record<Reputations>();
    // Has to come before any use of the box, which may be the end of the list; the row is null
    // then too.
    if (!row)
        return Reply().set_ret(Reply::noSuchBox);
    if (own.totals[box->reputationId] < box->boxExp)
        return Reply().set_ret(Reply::notReached);
    // Marks the box and finds out in one step whether it was marked before. It comes after the
    // check of the total, so a claim made too early doesn't use the box up.
    if (!own.claimed.emplace(box->reputationId, box->boxTypeId).second)
        return Reply().set_ret(Reply::receivedBefore);

    const Granted granted = grant(account, reward_of(*row));
    Reply reply;
    reply.set_ret(Reply::claimed).set_diamond(row->diamond).set_sp(row->sp).set_material(granted.materials);
    if (!granted.pets.empty())
        reply.set_pet_list(granted.petsAs<ResponseTaskRewardPets>());
    return reply;
}

} // namespace

// Types outside 1 to 4 and amounts of 0 or less are dropped without a word, so callers needn't
// check theirs.
void gain_reputation(Account& account, int type, int amount) {
    if (type >= 1 && type <= typeCount && amount > 0)
        account.record<Reputations>().totals[type] += amount;
}

void add_reputation(World& world) {
    world.answer("/reputation/request_reputation_box_award", claim);

    // On the first island a veteran has an emptied box, one that waits, and a closed one.
    world.accountCreated += [](Account& account) {
        if (account.isVeteran())
            account.record<Reputations>() = {{{1, 350}, {2, 160}, {3, 40}}, {{1, 1}}};
    };
    world.tell("reputation", [](Account& account) {
        ResponseNotificationReputations news;
        // Types without any reputation yet are told too, with a total of 0 on level 1.
        for (int type = 1; type <= typeCount; ++type)
            news.add_reputations(describe(account.record<Reputations>(), type));
        return news;
    });
}

} // namespace qelvo::desktop
