// What missions give, and how a reply tells of it.

#include "Foundation/Values.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/Missions/Missions.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Ranks/Reputation.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

constexpr int vipPercent = 10; // for each VIP level: of experience and coins, and the chance of one more pet
// In percent, for a win on a mission that already has a star. The first win needs no luck.
constexpr int buffChance = 50;

/// The keys under which one share of a reward is told. Those that it never has are null.
struct Share {
    const char *xp, *coin, *pets, *material;
};
constexpr Share baseShare{"xp", "coin", "pets", "material"};
constexpr Share buffShare{"buff_xp", "buff_coin", "buff_pets", "material"};
constexpr Share vipShare{"vip_xp", "vip_coin", "vip_pets", "material"};
// Star awards carry no experience, so that key is null and add_to passes over it.
constexpr Share starShare{nullptr, "star_coin", "star_pets", "star_material"};

void add_to(ResponseMissionReward& told, const char* key, int amount) {
    if (key)
        told.___set(key, told.___get<int>(key) + amount);
}

/// Materials of one type share their entry.
void add_material(ResponseMissionReward& told, const char* key, const MaterialInfo& gained) {
    // Starts from what was gained and adds what the reply already lists: 3 of type 7 on top of a
    // listed 2 become one entry of 5.
    std::map<int, int> counts{{gained.get_type_id(), gained.get_count()}};
    for (const MaterialInfo& material : told.___getArray<MaterialInfo>(key))
        counts[material.get_type_id()] += material.get_count();

    // The list is emptied only after it has been counted, and has to be, or the old entries would
    // stand beside the new sums.
    told.___set(key, JsonNode::emptyArray());
    for (const auto& [typeId, count] : counts)
        told.___add(key, MaterialInfo().set_type_id(typeId).set_count(count));
}

// Gives the reward to the account first, then adds it to the reply under the keys of the share.
// Level and experience are overwritten by each further share, so the reply ends with the
// character's state after the last one. Diamonds go under the star key whatever the share.
void grant_share(Account& account, const Share& share, const Reward& reward, ResponseMissionReward& told) {
    const Granted granted = grant(account, reward);
    add_to(told, share.xp, reward.xp);
    add_to(told, share.coin, reward.coin);
    add_to(told, "star_diamond", reward.diamond);
    told.set_current_level(granted.level).set_current_xp(granted.xp);

    for (const auto& pet : granted.petsAs<ResponseMissionRewardPet>())
        told.___add(share.pets, pet);
    for (const MaterialInfo& material : granted.materials)
        add_material(told, share.material, material);
}

// One roll brings one pet at most. The test for an empty list comes first, so that one_of has
// something to pick from.
std::vector<PetGift> drop_by_chance(const MissionRule& mission, int percent) {
    if (mission.drops.empty() || !dice().event(percent))
        return {};
    return {{one_of(mission.drops)}};
}

void grant_star_award(Account& account, int rewardId, ResponseMissionReward& told) {
    const TabRow loot = client().awardsManager.getRewardTable().getRow(rewardId, 1);
    const int count = loot.getInt("loot_count", 0), id = loot.getInt("loot_id", 0);

    switch (MissionLoot{loot.getInt("loot_type", 0)}) {
    case MissionLoot::pet:
        return grant_share(account, starShare, {.pets = {{id, 1, count}}}, told);
    case MissionLoot::coin:
        return grant_share(account, starShare, {.coin = count}, told);
    case MissionLoot::diamond:
        return grant_share(account, starShare, {.diamond = count}, told);
    // This experience goes straight to the account, and the reward in the reply does not mention
    // it.
    case MissionLoot::desigExp:
        return gain_series_exp(account, id, count);
    case MissionLoot::vip: // no row gives days: here VIP levels are bought for good
    case MissionLoot::none:
        return;
    }
}

} // namespace

// Sums start at 0 and lists empty, so the reply carries these keys even after a lost fight. Level
// and experience are those of the moment of the call, until grant_share overwrites them.
ResponseMissionReward no_reward(const Account& account) {
    ResponseMissionReward reward;
    reward.set_xp(0).set_buff_xp(0).set_vip_xp(0);
    reward.set_coin(0).set_buff_coin(0).set_vip_coin(0);
    reward.set_star(0).set_star_coin(0).set_star_diamond(0).set_star_vip_day(0);
    reward.set_pets({})
        .set_buff_pets({})
        .set_vip_pets({})
        .set_star_pets({})
        .set_material({})
        .set_next_missions({});
    return reward.set_current_level(account.character->getLevel()).set_current_xp(account.character->getXP());
}

void grant_base(Account& account, const Reward& reward, ResponseMissionReward& told) {
    grant_share(account, baseShare, reward, told);
}

void grant_win(Account& account, const MissionRule& mission, ResponseMissionReward& told) {
    Reward reward{
        .xp = mission.xp, .coin = mission.coin, .pets = drop_by_chance(mission, mission.dropChance)};
    // Both lists hold a type and then a count, and are handed to grant as pets. Whatever it
    // returns as materials is told apart from the pets in grant_share.
    for (const std::vector<int>* gift : {&mission.material, &mission.food})
        if (!gift->empty())
            reward.pets.push_back({gift->front(), 1, value_at(*gift, 1, 1)});
    grant_base(account, reward, told);

    // Multiplying before dividing keeps small amounts alive: at VIP level 3, 55 experience give 55
    // * 30 / 100 = 16, the fraction being dropped. At level 0 the share is empty.
    const int percent = vipPercent * account.vipLevel;
    grant_share(
        account, vipShare, {.xp = mission.xp * percent / 100, .coin = mission.coin * percent / 100}, told);

    if (mission.reputation > 0) {
        int areaId = 0;
        MissionDifficulty difficulty{};
        MissionManager::getChapterOffsetAndDifficulty(mission.chapterId, areaId, difficulty);
        // Reputation belongs to the area of the mission's chapter. The reply has a single entry
        // for it that is replaced as a whole, so the value told before is added in: two wins of 5
        // into the same reply show 10.
        gain_reputation(account, areaId, mission.reputation);
        told.set_reputation(ResponseReputationReward().set_type_id(areaId).set_value(
            told.get_reputation().get_value() + mission.reputation));
    }
    did(account, {Deed::missionWon, mission.id});
}

void grant_fight_extras(Account& account, const MissionRule& mission, ResponseMissionReward& told) {
    std::map<int, int>& buffs = account.record<MissionRecord>().buffs;
    if (mission.canUseBuff) {
        const auto percent = [&buffs](MissionBuffType type) {
            return buffs.contains(static_cast<int>(type)) ? buff_percent(static_cast<int>(type)) : 0;
        };
        // The shares are worked out before the countdown below, so a buff in its last fight still
        // counts for this one. A buff that is not held gives 0 percent.
        grant_share(account, buffShare,
            {.xp = mission.xp * percent(MissionBuffType::characterExp) / 100,
                .coin = mission.coin * percent(MissionBuffType::coin) / 100,
                .pets = drop_by_chance(mission, percent(MissionBuffType::petDrop))},
            told);

        // Every held buff loses a fight, also one that had no effect on this reward.
        for (auto& [type, fights] : buffs)
            --fights;
        // Other code asks only whether a type is in the map, so a buff left there with 0 fights
        // would go on working.
        std::erase_if(buffs, [](const auto& buff) { return buff.second <= 0; });
    }

    // After a sweep the game would take no notice of this pet.
    grant_share(account, vipShare, {.pets = drop_by_chance(mission, vipPercent * account.vipLevel)}, told);

    // The first win always brings the mission's buff.
    const BuffRule buff = buff_rule(mission.buffId);
    // Relies on the stars being those from before this win. The new buff is given after the
    // countdown, so the fight that brought it does not use it up.
    if (buff.type != 0 && (stars_of(account, mission.id) == 0 || dice().event(buffChance))) {
        give_buff(account, mission.buffId);
        told.add_new_buff_list(ResponseMissionBuff()
                                   .set_buff_type(buff.type)
                                   .set_value(buff_percent(buff.type))
                                   .set_count(buff.fights));
    }
}

void grant_stars(Account& account, const MissionRule& mission, int stars, ResponseMissionReward& told) {
    told.set_star(stars);

    int& best = account.record<MissionRecord>().stars[mission.id];
    // Goes up one star at a time, so none is skipped or paid twice: a best of 1 and a fight with 3
    // pay for stars 2 and 3, while a best of 3 and a fight with 2 pay nothing.
    while (best < stars) {
        const StarRule star = star_rule(mission.id, ++best);
        grant_star_award(account, star.rewardId, told);

        for (const int nextId : star.opens) {
            const int vitality = open_mission(account, nextId);
            // A mission whose time has not come is opened all the same, but left out of this
            // reply.
            if (const MissionRule* next = mission_rule(nextId); next && has_opened(account, *next))
                told.add_next_missions(ResponseNextMissionInfo().set_mission_id(nextId).set_vp(vitality));
        }
    }
}

} // namespace qelvo::desktop
