/*
 * Checks the mission tables against one another and against the pictures, so that a gap shows up
 * here and not in play. forEachMission() hands each row to a visitor together with a function that
 * reports a fault in that row and carries on, so one run lists the faults of many rows. Pairs
 * answers whether a table has a row for two numbers.
 */
#include "Content.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/TabFile/TabFileUnionKey.h"
#include "Foundation/TextFormat.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionRecords.h"
#include "Logic/Mission/MissionTabFiles.h"

#include <map>

using namespace qelvo;

class MissionContent : public ContentTest {
protected:
    /// A table whose rows are found by their first two cells.
    struct Pairs : TabFileUnionKey {
        // Relies on the search path that the fixture's constructor has set, so it has to be made
        // inside a test.
        explicit Pairs(const char* path) { EXPECT_TRUE(open(path, 0, 1)) << path; }
        bool has(int first, int second) const { return !getRow(first, second).isNullRow(); }
    };

    using Expect = std::function<void(bool good, const std::string& fault)>;
    // The expect function refers to the current row and must not be kept after the visit.
    static void forEachMission(
        const std::function<void(const TabRow& mission, const Expect& expect)>& visit) {
        open("mission/mission").forEach([&visit](const TabRow& mission) {
            visit(mission, [&mission](bool good, const std::string& fault) {
                if (!good)
                    report("mission/mission", mission, fault);
            });
        });
    }
};

TEST_F(MissionContent, every_mission_has_a_section_with_a_place_a_story_and_pictures) {
    const Pairs places("client/settings/mission/section_pos.txt"),
        stories("client/settings/mission/mission_story.txt");
    std::set<std::pair<int, int>> sections;
    forEachMission([&](const TabRow& mission, const Expect& expect) {
        const int chapter = mission.getInt("chapter_id", 0), section = mission.getInt("section_id", 0);
        int area = 0;
        MissionDifficulty difficulty{};
        // Places and pictures go by the area, stories and sections by the chapter, so chapters
        // that lead to the same area share its pictures.
        MissionManager::getChapterOffsetAndDifficulty(chapter, area, difficulty);

        expect(mission.getString("name", "")[0] == ' ', "the name has to begin with a blank");
        // insert() tells whether the pair was new, so it is the later of two equal rows that is
        // reported.
        expect(sections.insert({chapter, section}).second, "another row has its section");
        expect(places.has(area, section), "section_pos.txt has no place for it");
        expect(stories.has(chapter, section), "mission_story.txt has no story for it");
        for (const char* picture : {"section_%d_%d", "name_%d_%d"}) {
            // Area 1 and section 2 need section_1_2 and name_1_2.
            const std::string name = text_format(picture, area, section);
            expect(engine::Files::instance().exists("client/images/missions/" + name + ".png"),
                "art/missions/sections.svg has no symbol " + name);
        }
    });
}

// Without waves a mission is won at once.
TEST_F(MissionContent, every_mission_opens_and_has_waves_and_stars) {
    const Pairs phases("common/settings/mission/phase.txt"), stars("common/settings/mission/star.txt");
    std::map<std::string, int> waves;
    // Counts the rows of each mission, which is also the number its last wave must have.
    for (const std::string& mission : cellsOf({"mission/phase", "mission_id"}))
        ++waves[mission];

    std::set<int> opened = {101}; // where everybody begins
    const Column keys[] = {{"mission/star", "next_mission_id"}, {"task/task_reward", "unlock_mission_id"}};
    for (const Column& key : keys)
        open(key.table).forEach([&](const TabRow& row) {
            // One cell can open several missions.
            for (const int mission : row.getInts(key.name))
                opened.insert(mission);
        });

    forEachMission([&](const TabRow& mission, const Expect& expect) {
        const MissionType type{mission.getInt("mission_type", 0)};
        expect(type >= MissionType::common && type <= MissionType::ticket, "mission_type is none of 1 to 4");
        if (type == MissionType::endless) // it is always open, makes up its floors, and gives no stars
            return;

        // A mission without waves isn't in the map yet, and looking it up gives 0.
        const int id = mission.getInt("mission_id", 0), last = waves[std::to_string(id)];
        expect(opened.contains(id), "neither a star nor a task opens it");
        expect(last > 0, "phase.txt has no waves of it");
        // With three rows there has to be a wave 3; numbered 0, 1, 2 they would fail. A mission
        // without waves was already reported above, so it is passed over here.
        expect(last == 0 || phases.has(id, last), "phase.txt doesn't count its waves from 1");
        for (int star = 1; star <= 3; ++star)
            expect(stars.has(id, star), text_format("star.txt has no star %d of it", star));
    });
}

TEST_F(MissionContent, somebody_stands_in_every_team) {
    open("mission/team").forEach([](const TabRow& row) {
        int enemies = 0;
        // A slot counts if its id is above 0, and a missing cell reads as 0.
        for (int slot = 1; slot <= MissionTabFiles::teamSlots; ++slot)
            enemies += row.getInt(text_format("enemy%d_id", slot), 0) > 0;
        if (enemies == 0)
            report("mission/team", row, "it is empty");
    });
}

TEST_F(MissionContent, pets_that_stars_bring_exist) {
    // Ids are compared as text, so both tables have to write them alike.
    const std::set<std::string> pets = valuesOf({"npc/npc", "type_id"});
    forEachCell({"reward/reward", "loot_id"}, [&pets](const std::string& id, const TabRow& row) {
        // loot_id names a pet only in rows of that loot type; in the others it is left alone.
        if (MissionLoot{row.getInt("loot_type", 0)} == MissionLoot::pet && !pets.contains(id))
            report("reward/reward", row, "there is no pet " + id);
    });
}
