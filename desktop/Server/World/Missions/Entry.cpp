// Fights for common, activity and ticket missions.

#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Mission/ExpressPayManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Carnival/Souls.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/Missions/Missions.h"
#include "desktop/Server/World/Tasks/Tasks.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

/// Takes vitality, entry and tickets, or diamonds for the first two. Nothing is taken unless all is there.
MissionRet pay_entry(Account& account, const MissionRule& mission, bool useDiamond) {
    MissionRecord& record = account.record<MissionRecord>();
    MissionRecord::Today& today = record.today;
    const ExpressPayManager& prices = client().expressPayManager;
    const bool activity = mission.type == MissionType::activity;

    // Indexing makes an entry for a ticket type never held, so such a type counts as 0 tickets.
    if (mission.type == MissionType::ticket && record.tickets[mission.ticketType].count < mission.ticketCost)
        return MissionRet::noTicket;

    int entryPrice = 0;
    // With 3 daily entries, the fourth has to be bought once 3 are counted; enter counts a fight
    // only when it is won.
    const bool buysEntry = activity && today.entries[mission.id] >= mission.dailyEntries;
    if (buysEntry && (!useDiamond ||
                         prices.getEnterActiveMissionLimitExpressPay(today.paidActivityEntries, entryPrice) !=
                             ExpressPayManager::priced ||
                         account.diamond < entryPrice))
        return MissionRet::noTimes;

    int vpPrice = 0;
    int& vpPayments = activity ? today.paidActivityVp : today.paidNormalVp;
    // Vitality is bought whole or not at all: with 3 left and 5 needed, the price is asked for 5,
    // and the 3 stay with the player.
    const bool buysVp = account.vp < mission.vitality;
    if (buysVp) {
        const int answer =
            activity ? prices.getEnterActiveMissionVPExpressPay(vpPayments, mission.vitality, vpPrice)
                     : prices.getEnterCommonMissionExpressPay(vpPayments, mission.vitality, vpPrice);
        // Both prices have to be met together. With 10 diamonds, an entry at 6 and vitality at 5
        // could each be paid alone, but 11 is too much, so the answer is noVP.
        if (!useDiamond || answer != ExpressPayManager::priced || account.diamond < entryPrice + vpPrice)
            return MissionRet::noVP;
    }

    // No test follows from here on, which is what keeps a refusal from costing anything. A price
    // that was not needed is still 0, and the two flags add 1 or nothing to the day's payments.
    account.diamond -= entryPrice + vpPrice;
    account.vp -= buysVp ? 0 : mission.vitality;
    vpPayments += buysVp;
    today.paidActivityEntries += buysEntry;
    if (mission.type == MissionType::ticket)
        record.tickets[mission.ticketType].count -= mission.ticketCost;
    return MissionRet::success;
}

FightSetup setup_of(const Account& account, const MissionRule& mission) {
    FightTeam team = offense_of(account, mission);
    const int ability = static_cast<int>(MissionBuffType::petAbility);
    // The buff is only looked up here. Its fights are counted down in grant_fight_extras, which
    // enter calls after a win, so a lost fight uses none.
    if (mission.canUseBuff && account.record<MissionRecord>().buffs.contains(ability))
        for (int* bonus : {&team.bonus.hp, &team.bonus.attack, &team.bonus.speed})
            *bonus += buff_percent(ability);

    FightSetup setup{.offense = {team}};
    if (mission.reserveTeam != 0) {
        FightTeam& reserves = setup.offense.emplace_back(enemy_team(mission.reserveTeam));
        reserves.character = team.character;
    }

    // Enemies set by a task replace the mission's own stages altogether; the two lists are not
    // mixed.
    const std::vector<int> taskTeams = task_enemies(account, mission.id);
    setup.stages = enemies_of(mission, taskTeams.empty() ? mission.teams : taskTeams);
    return setup;
}

/// Also writes into the script why a star was missed.
int judge_stars(const MissionRule& mission, FightOutcome& outcome) {
    // Meant for a won fight. A fallen pet is looked at first, so a fight that was also too slow
    // gets 1 star, and the script names only the pet.
    if (outcome.petsFallen > 0) {
        outcome.script.set_fight_fail_reason(missedStarPetFell);
        return 1;
    }
    // The limit stands in the row of the third star. With 10 as the most, 10 rounds still earn 3
    // stars and 11 earn 2.
    if (const int most = star_rule(mission.id, 3).mostRounds; most > 0 && outcome.rounds > most) {
        outcome.script.set_fight_fail_reason(missedStarTooSlow);
        return 2;
    }
    return 3;
}

// Checks, takes the price, fights, then rewards. The price is taken before the fight and is not
// given back after a defeat. Endless missions are refused as unknown, since check_entry would let
// them through without their being open.
ResponseEnterMission enter(Account& account, const RequestEnterMission& request) {
    const MissionRule* mission = mission_rule(request.get_mission_id());
    MissionRet ret = mission && mission->type != MissionType::endless ? check_entry(account, *mission)
                                                                      : MissionRet::unknownMission;
    if (ret == MissionRet::success)
        ret = pay_entry(account, *mission, request.get_use_diamond() != 0);

    ResponseEnterMission reply;
    reply.set_mission(ResponseMissionData().set_ret(ret).set_mission_id(request.get_mission_id()));
    if (ret != MissionRet::success)
        return reply;

    FightOutcome outcome = fight_mission(account, *mission, setup_of(account, *mission));
    ResponseMissionReward reward = no_reward(account);
    int& entries = account.record<MissionRecord>().today.entries[mission->id];
    if (outcome.won) {
        ++entries;
        // This has to come before grant_stars: it takes a mission without stars for a first win,
        // and grant_stars is what writes the first star.
        grant_fight_extras(account, *mission, reward);
        grant_stars(account, *mission, judge_stars(*mission, outcome), reward);
        grant_win(account, *mission, reward);
    }

    // The game takes the stars from the reward once the fight has been shown. News must not give them away.
    for (const char* key : {"mission_list", "activity_mission_list", "ticket_mission"})
        account.holdBack(key);
    // The full ticket news is held back because of its stars, so the ticket count that pay_entry
    // changed is told by itself, without the missions.
    if (mission->type == MissionType::ticket)
        account.tellOnce("ticket_mission", ticket_news(account, false));

    return reply.set_reward(reward.set_complete(entries)).set_fight(outcome.script);
}

JsonObject submit_souls(Account& account, const RequestSubmitSoul& request) {
    MissionRecord& record = account.record<MissionRecord>();
    // With 8 dropped, a request for 10 counts as 8 and one for -2 as 0, so soulsDropped cannot
    // fall below 0 here.
    const int souls = std::clamp(request.get_count(), 0, record.soulsDropped);
    record.soulsDropped -= souls;

    // What comes is the gain on balance, never below 0: with a gain, all that was spent is in it.
    const int spent = std::exchange(record.soulsSpent, 0);
    // Handing in 5 after spending 3 adds 5; handing in none takes the 3 off. The exchange has
    // already set soulsSpent to 0, so a repeated request does not take them twice.
    gain_souls(account, souls > 0 ? souls : -spent);

    // After a lost floor of the tower, the game still counts that floor.
    account.tellAgain("endless_mission");
    return {};
}

} // namespace

MissionRet check_entry(const Account& account, const MissionRule& mission) {
    const bool open = mission.type == MissionType::endless ||
                      (is_mission_open(account, mission.id) && has_opened(account, mission));
    const auto underWay = [&account](int task) { return is_task_under_way(account, task); };

    if (!open)
        return MissionRet::notOpen;
    if (account.character->getLevel() < mission.levelLimit)
        return MissionRet::levelLow;
    // none_of is true for an empty list, so without the first test a mission that needs no task
    // would be closed to everybody.
    if (!mission.tasks.empty() && std::none_of(mission.tasks.begin(), mission.tasks.end(), underWay))
        return MissionRet::taskNotAccepted;
    if (std::ssize(account.pets) > account.mostPets)
        return MissionRet::tooManyPets;
    if (team_of(account).pets.empty())
        return MissionRet::noTeam;
    return MissionRet::success;
}

// The chapter yields the difficulty and the mission's type the kind of fight, and team_of gets
// both as numbers, the difficulty one higher than in the enum. The area comes along with the
// difficulty and is not used.
FightTeam offense_of(const Account& account, const MissionRule& mission) {
    int areaId = 0;
    MissionDifficulty difficulty{};
    MissionManager::getChapterOffsetAndDifficulty(mission.chapterId, areaId, difficulty);
    const DesigFightType kind =
        client().designationManager.getDesigFightTypeByMissionType(static_cast<int>(mission.type));
    return team_of(account, static_cast<int>(kind), static_cast<int>(difficulty) + 1);
}

FightOutcome fight_mission(Account& account, const MissionRule& mission, FightSetup setup) {
    if (mission.hasSouls)
        setup.souls = FightSouls{account.record<Souls>().current, Souls::most};

    FightOutcome outcome = compute_fight(setup);
    MissionRecord& record = account.record<MissionRecord>();
    // Drops add up over several fights until submit_souls takes them, while the spent souls are
    // those of the last fight alone.
    record.soulsDropped += outcome.soulsDropped;
    record.soulsSpent = outcome.soulsSpent;
    return outcome;
}

void add_mission_entry(World& world) {
    world.answer("/mission/request_enter_mission", enter);
    world.answer("/mission/submit_soul", submit_souls);
}

} // namespace qelvo::desktop
