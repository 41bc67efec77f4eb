/*
 * Turns the rows of the game's tables into the rules and enemy teams that the mission code works
 * with. Missions and floors are read on first use and then kept for the whole run, so references
 * and pointers to them stay valid and nobody has to free them. Buff and privilege tables are
 * likewise opened once, by the function that needs them. Stages, stars and teams come from the
 * client's own mission tables; the stages are copied into the rules during that first read, while
 * stars and teams are looked up at each call.
 */
#include "desktop/Server/World/Missions/MissionRules.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Missions/Missions.h"

namespace qelvo::desktop {

namespace {

const MissionTabFiles& tables() {
    return client().missionManager.getMissionTabFiles();
}

// Opens the file anew at each call, so callers keep the result in a static.
TabFileDictionary open_table(const char* path) {
    TabFileDictionary table;
    check(table.open(path, 0, 1), LogPlace("MissionRules"));
    return table;
}

std::map<int, MissionRule> read_missions() {
    using R = MissionRule;
    // The rule's teams have no column here; they are filled in below from the phase table.
    const auto fields = RowFields<R>()
                            .col("mission_id", &R::id)
                            .col("chapter_id", &R::chapterId)
                            .col("mission_type", &R::type)
                            .col("level_limit", &R::levelLimit)
                            .col("vitality", &R::vitality)
                            .col("rely_on_task_ongoing", &R::tasks)
                            .col("daily_entries", &R::dailyEntries)
                            .col("opens_in", &R::opensIn)
                            .col("ticket_type", &R::ticketType)
                            .col("ticket_cost", &R::ticketCost)
                            .col("enemy_strength", &R::enemyStrength)
                            .col("reserve_team_id", &R::reserveTeam)
                            .col("can_use_buff", &R::canUseBuff)
                            .col("soul_valid", &R::hasSouls)
                            .col("xp", &R::xp)
                            .col("coin", &R::coin)
                            .col("reputation", &R::reputation)
                            .col("drop_out_pet_id", &R::drops)
                            .col("drop_chance", &R::dropChance)
                            .col("material", &R::material)
                            .col("food", &R::food)
                            .col("buff_id", &R::buffId);

    std::map<int, R> rules;
    // emplace keeps the first row of an id, and a later row with the same id changes nothing.
    read_rows(
        "common/settings/mission/mission.txt", fields, [&rules](R& rule) { rules.emplace(rule.id, rule); },
        LogPlace("MissionRules"));

    // Needs the rules to be there already, as a phase of an unknown mission is passed over. Row
    // order becomes stage order: rows for teams 7 and 9 of one mission make it a fight against 7,
    // then 9.
    for (unsigned i = 0; i < tables().phase.getRowSize(); ++i) {
        const TabRow phase = tables().phase.getRowByIndex(i);
        if (const auto rule = rules.find(phase.getInt("mission_id", 0)); rule != rules.end())
            rule->second.teams.push_back(phase.getInt("team_id", 0));
    }
    return rules;
}

std::vector<FloorRule> read_floors() {
    const auto fields = RowFields<FloorRule>()
                            .col("floor", &FloorRule::floor)
                            .col("level", &FloorRule::level)
                            .col("strength", &FloorRule::strength)
                            .col("enemies", &FloorRule::enemies)
                            .col("coin", &FloorRule::coin)
                            .col("diamond", &FloorRule::diamond)
                            .col("pet_id", &FloorRule::petType)
                            .col("pet_count", &FloorRule::petCount);

    // Floors stay in the order of the file; nothing here sorts them by number.
    std::vector<FloorRule> floors;
    read_rows(
        "common/settings/mission/endless_floor.txt", fields,
        [&floors](FloorRule& floor) { floors.push_back(floor); }, LogPlace("MissionRules"));
    return floors;
}

} // namespace

const std::map<int, MissionRule>& mission_rules() {
    static const std::map<int, MissionRule> rules = read_missions();
    return rules;
}

const MissionRule* mission_rule(int missionId) {
    return find_in(mission_rules(), missionId);
}

// Goes through the missions by rising id, so if there were several of this type, the lowest id
// would be taken.
const MissionRule* endless_rule() {
    for (const auto& [id, mission] : mission_rules())
        if (mission.type == MissionType::endless)
            return &mission;
    return nullptr;
}

StarRule star_rule(int missionId, int star) {
    const TabRow row = tables().star.getRow(missionId, star);
    // The values are matched to StarRule by position, so a field added or moved there has to be
    // followed here.
    return {row.getInts("next_mission_id"), row.getInt("star_reward", 0), row.getInt("most_rounds", 0)};
}

const std::vector<FloorRule>& floor_rules() {
    static const std::vector<FloorRule> floors = read_floors();
    return floors;
}

BuffRule buff_rule(int buffId) {
    // Missions without a buff have id 0. The type 0 that this gives tells callers that there is
    // nothing to hand out.
    if (buffId == 0)
        return {};

    static const TabFileDictionary buffs = open_table("common/settings/mission/mission_buff.txt");
    const TabRow row = buffs.getRow(buffId);
    return {row.getInt("buff_type", 0), row.getInt("count", 0)};
}

// Takes the type of a buff, not its id, so two buffs of one type are equally strong and differ
// only in their number of fights.
int buff_percent(int buffType) {
    static const TabFileDictionary types = open_table("common/settings/mission/mission_buff_definition.txt");
    return types.getRow(buffType).getInt("percentage", 0);
}

int daily_sweeps(int vipLevel) {
    static const TabFileDictionary levels = open_table("common/settings/character/privilege.txt");
    return levels.getRow(vipLevel).getInt("slaughter_time", 0);
}

FightTeam enemy_team(int teamId) {
    const TabRow row = tables().team.getRow(teamId);
    FightTeam team;
    // Columns count from 1 and slots from 0. An empty place is skipped but keeps its slot: ids 12,
    // 0 and 15 put pets in slots 0 and 2.
    for (int slot = 0; slot < MissionTabFiles::teamSlots; ++slot)
        if (const int typeId = row.getInt(text_format("enemy%d_id", slot + 1), 0); typeId != 0)
            team.pets.push_back({typeId, row.getInt(text_format("enemy%d_level", slot + 1), 1), slot});
    return team;
}

std::vector<FightTeam> enemies_of(const MissionRule& mission, const std::vector<int>& teamIds) {
    std::vector<FightTeam> stages;
    for (const int teamId : teamIds) {
        FightTeam& team = stages.emplace_back(enemy_team(teamId));
        // A bonus is what comes on top of the full 100 percent, so a strength of 130 gives 30, and
        // 80 gives -20. Speed is left alone.
        team.bonus.hp = team.bonus.attack = mission.enemyStrength - 100;
    }
    return stages;
}

FightTeam guards_of(const FloorRule& floor) {
    FightTeam guards;
    for (const int typeId : floor.enemies)
        guards.add(typeId, floor.level);
    // The same sum as for mission enemies, with the strength taken from the floor.
    guards.bonus.hp = guards.bonus.attack = floor.strength - 100;
    return guards;
}

} // namespace qelvo::desktop
