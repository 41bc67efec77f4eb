/*
 * Runs carnivals that each measure one number of the account and pay a prize at several targets.
 * The carnivals are a fixed table, and the list, the news and the claims all go over it, so they
 * agree on ids and targets. What changes is the Targets record: the cards drawn, raised by deeds,
 * and the targets claimed so far. Progress isn't stored with a carnival but measured anew for each
 * news and each claim.
 */
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

using Prize = CarnivalCommonReward;

struct Targets {
    static constexpr char key[] = "carnival_targets";

    // Adds up over all days; nothing here sets it back.
    int cardsDrawn = 0;
    // The key is the id without the type, so two carnivals must not share an id.
    std::map<long long, std::set<int>> claimed; // by carnival

    void keep(Archive& archive) { archive("cards_drawn", cardsDrawn)("claimed", claimed); }
};

/// A carnival that counts something, and pays at each target.
struct Counting {
    int typeId;
    long long id;
    std::string pictures; // what their names end with
    const char* timeKey;  // null for one that doesn't say when it runs
    const char* targetKey;
    // A plain function pointer, so the lambdas in carnivals can't capture anything.
    int (*progress)(const Account&);
    // Sorted by target, which is also the order in which settings and progress name them.
    std::map<int, Prize> prizes; // by target
};

CarnivalCommonRewardPet pets(int typeId, int count) {
    return CarnivalCommonRewardPet().set_type_id(typeId).set_count(count).set_level(1);
}

CarnivalCommonRewardDesigExp fame(int series, int exp) {
    return CarnivalCommonRewardDesigExp().set_series_id(series).set_exp(exp);
}

CarnivalCommonRewardBuff buff(int type, int percent) {
    constexpr int fights = 3;
    return CarnivalCommonRewardBuff().set_buff_type(type).set_value(percent).set_count(fights);
}

// Built at the first call and then shared, so iterators into it stay valid between calls. Saved
// claims hold the ids and target numbers from here: a target moved from 30 to 40 counts as not yet
// claimed.
const std::vector<Counting>& carnivals() {
    static const std::vector<Counting> all = {
        {5, 1, "hatch", "HATCH_TIME", "HATCH_TARGET",
            [](const Account& account) { return account.record<Targets>().cardsDrawn; },
            {
                {1, Prize().set_coin(3'000).add_pets(pets(2001, 2))},
                {10, Prize().set_diamond(50).add_buffs(buff(1, 20)).add_buffs(buff(2, 25))},
                {30, Prize().set_random_pet(1).add_buffs(buff(3, 30)).add_buffs(buff(4, 10))},
                {100, Prize().add_pets(pets(901, 1))},
            }},
        {6, 20'260'000'000'001, "trail", nullptr, "TRAIL_TARGET",
            [](const Account& account) { return account.character->getLevel(); },
            {
                {5, Prize().set_coin(5'000).set_diamond(30).add_pets(pets(601, 1))},
                {15, Prize().set_vp(20).set_sp(2).set_hero_exp(200)},
                {30, Prize().set_cp(5).set_credit(100).add_pets(pets(2032, 3))},
                {40, Prize().add_desig_exp(fame(1, 50)).add_desig_exp(fame(2, 50))},
                {60, Prize().set_diamond(500).set_vip(1)},
            }},
    };
    return all;
}

CarnivalCommonNotification settings(const Account&) {
    CarnivalCommonNotification news;
    for (const Counting& carnival : carnivals()) {
        auto described = CarnivalCommonSettings()
                             .set_type_id(carnival.typeId)
                             .set_id(carnival.id)
                             .set_left_pic("client/images/carnival/poster_" + carnival.pictures + ".png")
                             .set_title_pic("carnival_title_" + carnival.pictures +
                                            ".png,client/images/carnival/carnival.json");
        // Without a key the time isn't set at all, rather than set to an empty text.
        if (carnival.timeKey)
            described.set_time(text(carnival.timeKey));

        // The target goes into the text as well, so one text serves all targets of a carnival.
        for (const auto& [target, prize] : carnival.prizes)
            described.add_targets(CarnivalCommonTargets()
                                      .set_desc(text(carnival.targetKey, target))
                                      .set_target(target)
                                      .set_reward(prize));
        news.add_settings(described);
    }
    return news;
}

// With 12 cards drawn and target 1 claimed, the first carnival has progress 12 and names 10, 30
// and 100 as unreceived. Targets still out of reach are thus among them.
CarnivalProgressNotification progress(const Account& account) {
    CarnivalProgressNotification news;
    for (const Counting& carnival : carnivals()) {
        // Unreceived is set to an empty list first, so the field has a value even when each target
        // is claimed and nothing is added.
        auto reached = CarnivalProgress()
                           .set_type_id(carnival.typeId)
                           .set_id(carnival.id)
                           .set_progress(carnival.progress(account))
                           .set_unreceived({});
        for (const auto& [target, prize] : carnival.prizes)
            if (!account.record<Targets>().claimed[carnival.id].contains(target))
                reached.add_unreceived(target);
        news.add_progresses(reached);
    }
    return news;
}

} // namespace

// A carnival stays in this list after its last target is claimed.
std::vector<CarnivalList> target_carnivals() {
    std::vector<CarnivalList> list;
    for (const Counting& carnival : carnivals())
        list.push_back(CarnivalList()
                           .set_type_id(carnival.typeId)
                           .set_id(carnival.id)
                           .set_wnd_name("carnival_common")
                           .set_icon("client/images/carnival/icon_" + carnival.pictures + ".png"));
    return list;
}

// The checks go from the carnival to the target to the progress, and the target is marked only
// after these, so a claim that came too early can be made again. With 9 cards drawn, target 10 is
// notReached; with 10 it is granted.
Claim claim_target(Account& account, int typeId, long long id, int target) {
    const auto carnival = std::find_if(carnivals().begin(), carnivals().end(),
        [typeId, id](const Counting& each) { return each.typeId == typeId && each.id == id; });
    if (carnival == carnivals().end())
        return {ResponseCarnivalAward::unknownCarnival};
    if (!carnival->prizes.contains(target))
        return {ResponseCarnivalAward::unknownAward};
    if (carnival->progress(account) < target)
        return {ResponseCarnivalAward::notReached};

    std::set<int>& claimed = account.record<Targets>().claimed[id];
    // Only targets that this carnival has get this far, which is why comparing the sizes below is
    // enough to tell that all are claimed.
    if (!claimed.insert(target).second)
        return {ResponseCarnivalAward::claimedBefore};

    // After the last target, only a list takes the badge away.
    if (claimed.size() == carnival->prizes.size())
        tell_list_again(account);
    return {.prize = carnival->prizes.at(target)};
}

void add_targets(World& world) {
    // A deed can stand for several cards, hence its count. The other carnival needs no counting,
    // since it reads the level from the character.
    world.deedDone += [](Account& account, const Deed& deed) {
        if (deed.kind == Deed::cardsDrawn)
            account.record<Targets>().cardsDrawn += deed.count;
    };
    world.tell("carnival_settings", settings);
    world.tell("carnival_progress", progress);
}

} // namespace qelvo::desktop
