#include "Engine/Files/Files.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"
#include "desktop/Server/World/Missions/MissionRules.h"
#include "desktop/Server/World/Missions/Missions.h"

#include <gtest/gtest.h>
#include <set>

using namespace qelvo;
using namespace qelvo::desktop;

namespace {

constexpr int unwinnable = 305;

/// Pets that any player has by then, at the level of the strongest enemy and evolved as early as they can.
FightTeam ordinary_team_for(const MissionRule& mission) {
    int level = 0;
    for (const int teamId : mission.teams)
        for (const FightPet& enemy : enemy_team(teamId).pets)
            level = std::max(level, enemy.level);

    FightTeam team{.character = FightCharacter{1, level}};
    if (mission.id <= 102)
        return team.add(301, 3);
    if (mission.id <= 104)
        return team.add(301, 3).add(101, 1).add(201, 1);

    const int evolved = level < 13 ? 0 : level < 30 ? 1 : 2;
    return team.add(301 + evolved, level).add(401 + evolved, level).add(501 + evolved, level);
}

} // namespace

TEST(MissionContent, ordinary_pets_of_the_right_level_win_every_mission_but_one) {
    constexpr int tries = 10;
    Game game;
    for (const auto& [id, mission] : mission_rules()) {
        if (mission.type == MissionType::endless)
            continue;

        int wins = 0;
        for (int seed = 0; seed < tries; ++seed)
            wins += compute_fight(
                {.offense = {ordinary_team_for(mission)}, .stages = enemies_of(mission, mission.teams)}, seed)
                        .won;
        if (id == unwinnable)
            EXPECT_EQ(wins, 0);
        else
            EXPECT_GE(wins, 7) << id;
    }
}

TEST(MissionContent, every_mission_can_be_reached_and_has_its_pictures_place_and_stars) {
    Game game;
    std::set<int> reached{101, endless_rule()->id};
    for (std::vector<int> waiting{101}; !waiting.empty();) {
        const int id = waiting.back();
        waiting.pop_back();
        for (const int next : star_rule(id, 1).opens)
            if (reached.insert(next).second)
                waiting.push_back(next);
    }

    for (const auto& [id, mission] : mission_rules()) {
        const MissionSummary& summary = *client().missionManager.getMissionSummary(id);
        EXPECT_TRUE(reached.contains(id)) << id;
        EXPECT_TRUE(engine::Files::instance().exists(summary.nameImage)) << id;
        EXPECT_TRUE(engine::Files::instance().exists(summary.smallNameImage)) << id;
        EXPECT_GT(summary.areaSize.width, 0) << id;
        if (mission.type == MissionType::endless)
            continue;

        for (const auto& star :
            client().missionManager.getMissionStarCondition(summary.chapterId, summary.sectionId))
            EXPECT_GT(star.lootCount, 0) << id;
    }
}
