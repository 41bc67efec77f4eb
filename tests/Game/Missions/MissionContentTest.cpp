/*
 * Holds the rules of the missions on the server against the data the client shows for them. One
 * test lets pets of different levels fight each mission and compares the share of wins with what
 * the advised level promises. The other follows the missions from the first one on and looks for
 * any that cannot be reached or lack pictures, a size or loot for their stars.
 */
#include "Engine/Files/Files.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Support/Balance.h"
#include "Support/Game.h"
#include "desktop/Server/World/Missions/MissionRules.h"
#include "desktop/Server/World/Missions/Missions.h"

#include <gtest/gtest.h>
#include <set>

using namespace qelvo;
using namespace qelvo::desktop;

namespace {

constexpr int unwinnable = 305;
constexpr int firstSteps[] = {101, 102}, levelOfTheFirstPet = 3;

} // namespace

// The goals are narrower: see bench/balance.cpp.
TEST(MissionContent, missions_are_won_with_pets_of_the_advised_level_and_hardly_with_much_weaker_ones) {
    // One fight in 40 weighs 2.5 percent, so the limits below mean at most 14 wins for weak pets,
    // at least 26 at the advised level and at least 38 for strong ones.
    constexpr int fights = 40;
    Game game;
    for (const auto& [id, mission] : mission_rules()) {
        if (mission.type == MissionType::endless)
            continue;
        // Adds the id to every failure reported in the rest of this pass, including those from the
        // shares of wins.
        SCOPED_TRACE(id);
        const int level = advised_level(mission), difference = clear_difference(level);
        const std::string tips = client().missionManager.getMissionSummary(id)->tips;
        // Tips that begin otherwise may say anything. One that names a level must match the
        // advised level word for word, as in "Meant for pets of level 12."
        if (tips.starts_with("Meant for"))
            EXPECT_EQ(tips, text_format("Meant for pets of level %d.", level));

        if (id == unwinnable) {
            EXPECT_EQ(share_of_wins(mission, level, fights), 0);
        } else if (contains(firstSteps, id)) {
            // Here the advised level does not count: the player has only the first pet, so level 3
            // must win every single fight.
            EXPECT_EQ(share_of_wins(mission, levelOfTheFirstPet, fights), 100);
        } else {
            EXPECT_LE(share_of_wins(mission, level - difference, fights), 35);
            EXPECT_GE(share_of_wins(mission, level, fights), 65);
            EXPECT_GE(share_of_wins(mission, level + difference, fights), 95);
        }
    }
}

TEST(MissionContent, every_mission_can_be_reached_and_has_its_pictures_place_and_stars) {
    Game game;
    // The endless mission is put in from the start, so it counts as reached without being opened
    // by another, and its own rule is not followed.
    std::set<int> reached{101, endless_rule()->id};
    // Walks from mission 101 along whatever a single star opens. insert reports true only for an
    // id not seen before, so a mission opened from two sides is queued once and a circle of
    // missions cannot keep the loop going.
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
        // The endless mission must have its pictures and its size, but its stars are not checked.
        if (mission.type == MissionType::endless)
            continue;

        for (const auto& star :
            client().missionManager.getMissionStarCondition(summary.chapterId, summary.sectionId))
            EXPECT_GT(star.lootCount, 0) << id;
    }
}
