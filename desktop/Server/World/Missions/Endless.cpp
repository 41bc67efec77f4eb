// The endless tower. A climb costs one of the day's entries and its vitality once, and lasts until a floor
// is lost or the day is over. The game has no request for leaving, so who leaves it, or the game, may come
// back to it.

#include "Foundation/Values.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

// May not exceed the seven types in make_offers, which draws without putting back.
constexpr int offersPerFloor = 3;

/// What each blessing raises, from 1, and by how much: the more it raises, the less.
constexpr FightBonus gains[] = {
    {15, 0, 0}, {0, 15, 0}, {0, 0, 15}, {8, 8, 0}, {8, 0, 8}, {0, 8, 8}, {5, 5, 5}};

/// By "enemy_type", from 1.
constexpr FightBonus enemyTypes[] = {{30, -20, 0}, {-20, 30, 0}, {0, 0, 0}};

void add_bonus(FightBonus& sum, const FightBonus& more) {
    sum.hp += more.hp;
    sum.attack += more.attack;
    sum.speed += more.speed;
}

int entries_left(const Account& account, const MissionRule& tower) {
    return tower.dailyEntries - account.record<MissionRecord>().today.entries[tower.id];
}

/// The top floor is always fought.
int floors_to_sweep(const MissionRecord& record) {
    // With 50 floors, a best of 12 sweeps 12, but a best of 50 sweeps 49. Zero means that there is
    // nothing to sweep.
    return std::min(record.highestFloor, static_cast<int>(floor_rules().size()) - 1);
}

bool has_reached_top(const MissionRecord& record) {
    // The run counts the floors cleared, so it equals the size of the tower once the last is won.
    // Without a climb the answer is no.
    return record.run && record.run->floors >= std::ssize(floor_rules());
}

std::optional<JsonObject> endless_news(const Account& account) {
    const MissionRule* tower = endless_rule();
    if (!tower)
        return std::nullopt;

    // With three entries a day and the first climb under way, two are left and the climb adds one:
    // the game is told three.
    const MissionRecord& record = account.record<MissionRecord>();
    // The game lets nobody in without an entry, so that of a climb counts until the climb is over.
    return ResponseNotificationEndlessMission()
        .set_vp(tower->vitality)
        .set_remain_times(entries_left(account, *tower) + (record.run ? 1 : 0))
        .set_mission_count(record.run ? record.run->floors : 0)
        .set_can_slaughter(floors_to_sweep(record) > 0)
        .set_slaughter_max(floors_to_sweep(record))
        .set_max(record.highestFloor);
}

MissionRet begin_run(Account& account, const MissionRule& tower) {
    // Both refusals come before anything is paid, so a failed start costs neither entry nor
    // vitality.
    if (entries_left(account, tower) < 1)
        return MissionRet::noTimes;
    if (account.vp < tower.vitality)
        return MissionRet::noVP;

    MissionRecord& record = account.record<MissionRecord>();
    account.vp -= tower.vitality;
    ++record.today.entries[tower.id];
    record.run.emplace();
    // "Swept" makes enter clear the known floors without a fight.
    return floors_to_sweep(record) > 0 ? MissionRet::swept : MissionRet::success;
}

void make_offers(TowerRun& run) {
    // These must be the numbers of the gains, from 1 to 7. Each one drawn is taken out, so the
    // offers of a floor differ from each other.
    std::vector<int> types{1, 2, 3, 4, 5, 6, 7};
    run.offers.clear();
    while (run.offers.size() < offersPerFloor) {
        const auto drawn = types.begin() + dice().between(0, static_cast<int>(types.size()) - 1);
        // Has to come before the erase, which makes the iterator invalid.
        run.offers.push_back(*drawn);
        types.erase(drawn);
    }
}

/// Only what is on offer counts, and only once. Who has chosen nothing of it gets the first: the game was
/// closed, or has not heard of this offer.
void take_offer(TowerRun& run, int type) {
    // The offers are emptied as they are read, so a repeated request finds none. Of 4, 2 and 7,
    // asking for 2 gives 2, and asking for 9 gives 4. A climb that begins without a sweep has no
    // offers yet, so its first floor is fought without a blessing.
    if (const std::vector<int> offers = std::exchange(run.offers, {}); !offers.empty())
        run.blessings.push_back(contains(offers, type) ? type : offers.front());
}

FightBonus gains_of(const TowerRun& run) {
    // Blessings add up and don't multiply: types 1 and 4 make 23 for hp, 8 for attack and 0 for
    // speed.
    FightBonus sum;
    for (const int type : run.blessings)
        add_bonus(sum, gains[type - 1]);
    return sum;
}

void clear_floor(Account& account, const MissionRule& tower, ResponseMissionReward& told) {
    MissionRecord& record = account.record<MissionRecord>();
    // The count before the increment is the index of the floor being cleared. There must be a
    // climb, and it must not have reached the top, or this reads past the rules.
    const FloorRule& floor = floor_rules()[record.run->floors++];
    record.highestFloor = std::max(record.highestFloor, floor.floor);

    grant_base(account,
        {.xp = tower.xp,
            .coin = floor.coin,
            .diamond = floor.diamond,
            .pets = {{floor.petType, 1, floor.petCount}}},
        told);
    // Swept floors are reported as won too, since they come through here like those that were
    // fought.
    did(account, {Deed::floorWon, floor.floor});
}

FightOutcome fight_floor(Account& account, const MissionRule& tower, int enemyType) {
    const TowerRun& run = *account.record<MissionRecord>().run;
    FightTeam team = offense_of(account, tower);
    add_bonus(team.bonus, gains_of(run));

    FightTeam guards = guards_of(floor_rules()[run.floors]);
    // The type comes from the request. A number out of range leaves the guards as they are, just
    // as type 3 does, while type 1 gives them 30 more hp and 20 less attack.
    if (enemyType >= 1 && enemyType <= std::ssize(enemyTypes))
        add_bonus(guards.bonus, enemyTypes[enemyType - 1]);

    return fight_mission(account, tower, {.offense = {team}, .stages = {guards}});
}

// The floor is passed separately because a win has already raised the run's own count by the time
// this is called after a fight.
ResponseEndlessMissionData run_data(
    MissionRet ret, const MissionRule& tower, const TowerRun& run, int floor) {
    const FightBonus own = gains_of(run);
    std::vector<ResponseAdditionOption> offers;
    for (const int type : run.offers) {
        // The game is told one percentage for each offer, the largest of the three: type 5 raises
        // hp and speed by 8 and is shown as 8.
        const FightBonus& gain = gains[type - 1];
        offers.push_back(ResponseAdditionOption().set_addition_type(type).set_addition_percentage(
            std::max({gain.hp, gain.attack, gain.speed})));
    }
    return ResponseEndlessMissionData()
        .set_ret(ret)
        .set_mission_id(tower.id)
        .set_mission_count(floor)
        .set_have_next(floor < std::ssize(floor_rules()))
        .set_self_addition(
            ResponseAdditionProperty().set_hp(own.hp).set_attack(own.attack).set_speed(own.speed))
        .set_self_addition_option_list(offers);
}

ResponseEnterEndlessMission enter(Account& account, const RequestEnterEndlessMission& request) {
    MissionRecord& record = account.record<MissionRecord>();
    const MissionRule* tower = endless_rule();

    MissionRet ret = tower ? check_entry(account, *tower) : MissionRet::unknownMission;
    // A climb under way goes on without paying again; begin_run is for a new one.
    if (ret == MissionRet::success && !record.run)
        ret = begin_run(account, *tower);
    // Winning the top floor leaves the climb in place. The next request is told that there is no
    // further floor and ends it, so the one after that can start anew.
    if (ret == MissionRet::success && has_reached_top(record)) {
        ret = MissionRet::noNextMission;
        record.run.reset();
    }

    ResponseEnterEndlessMission reply;
    if (ret != MissionRet::success && ret != MissionRet::swept)
        return reply.set_mission(ResponseEndlessMissionData().set_ret(ret));

    TowerRun& run = *record.run;
    ResponseMissionReward reward = no_reward(account);
    if (ret == MissionRet::swept) {
        // Sweeping can't move its own goal: the floors cleared here are no higher than the record.
        // The rewards add up in one message, and offers are made once, after the last swept floor.
        // The first fight waits for the next request.
        while (run.floors < floors_to_sweep(record))
            clear_floor(account, *tower, reward);
        make_offers(run);
        return reply.set_mission(run_data(ret, *tower, run, run.floors)).set_reward(reward);
    }

    // Taken before the fight, so that the blessing already counts in it.
    take_offer(run, request.get_self_addition_type());
    const int floor = run.floors + 1;
    const FightOutcome outcome = fight_floor(account, *tower, request.get_enemy_type());
    if (outcome.won) {
        clear_floor(account, *tower, reward);
        reward.set_star(outcome.petsFallen == 0 ? 3 : 1);
        make_offers(run);
    }
    // Must be written before the climb is reset below, because run refers into it. After a loss
    // the offers are empty, as take_offer has used them up.
    reply.set_mission(run_data(ret, *tower, run, floor)).set_reward(reward).set_fight(outcome.script);

    if (!outcome.won)
        record.run.reset();
    return reply;
}

ResponseMissionEndlessAward list_awards(Account&, const RequestMissionEndlessAward&) {
    ResponseMissionEndlessAward reply;
    // Coins, diamonds and pets come from the same rules that clear_floor pays by, so the list and
    // the rewards agree. The xp for a floor is not listed.
    for (const FloorRule& floor : floor_rules())
        reply.add_endless_mission_award_settings(ResponseMissionEndlessAwardSettings()
                                                     .set_count(floor.floor)
                                                     .set_coin(floor.coin)
                                                     .set_diamond(floor.diamond)
                                                     .set_pet(ResponseMissionEndlessAwardPet()
                                                                  .set_type_id(floor.petType)
                                                                  .set_count(floor.petCount)
                                                                  .set_level(1)));
    return reply;
}

} // namespace

void TowerRun::keep(Archive& archive) {
    // The upper bound is the number of floors itself, not one less, because a climb that has won
    // the top is still kept.
    archive("floors", floors, 0, std::ssize(floor_rules()))("blessings", blessings)("offers", offers);
    // gains_of and run_data use these numbers as an index without a check, so any that match no
    // blessing are dropped here.
    for (std::vector<int>* types : {&blessings, &offers})
        std::erase_if(*types, [](int type) { return type < 1 || type > std::ssize(gains); });
}

void add_endless(World& world) {
    const auto endClimb = [](Account& account) { account.record<MissionRecord>().run.reset(); };
    // A new day ends every climb, finished or not, while a login ends only one that has reached
    // the top; others can be resumed.
    world.dayBegan += endClimb;
    world.loggingIn += [endClimb](Account& account, ResponsePlayer&) {
        if (has_reached_top(account.record<MissionRecord>()))
            endClimb(account);
    };

    world.tell("endless_mission", endless_news);
    world.answer("/mission/request_enter_endless_mission", enter);
    world.answer("/mission/request_endless_mission_award_setting", list_awards);
}

} // namespace qelvo::desktop
