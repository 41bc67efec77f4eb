#include "Content.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/TabFile/TabFileUnionKey.h"
#include "Foundation/TextFormat.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionRecords.h"

using namespace qelvo;

class MissionContent : public ContentTest {
protected:
    /// A table whose rows are found by their first two cells.
    struct Pairs : TabFileUnionKey {
        explicit Pairs(const char* path) { EXPECT_TRUE(open(path, 0, 1)) << path; }
        bool has(int first, int second) const { return !getRow(first, second).isNullRow(); }
    };
};

// Nothing else tells what is missing. Without phases a mission is won at once.
TEST_F(MissionContent, every_mission_has_what_the_maps_and_its_fight_need) {
    const Pairs phases("common/settings/mission/phase.txt"), stars("common/settings/mission/star.txt"),
        places("client/settings/mission/section_pos.txt"),
        stories("client/settings/mission/mission_story.txt");
    std::set<std::pair<int, int>> sections;

    open("mission/mission").forEach([&](const TabRow& row) {
        const int mission = row.getInt("mission_id", 0), chapter = row.getInt("chapter_id", 0),
                  section = row.getInt("section_id", 0);
        const auto expect = [&row](bool good, const std::string& fault) {
            if (!good)
                report("mission/mission", row, fault);
        };
        int area = 0;
        MissionDifficulty difficulty{};
        MissionManager::getChapterOffsetAndDifficulty(chapter, area, difficulty);

        expect(row.getString("name", "")[0] == ' ', "the name has to begin with a blank");
        expect(sections.insert({chapter, section}).second, "another row has its section");
        expect(places.has(area, section), "section_pos.txt has no place for it");
        expect(stories.has(chapter, section), "mission_story.txt has no story for it");
        for (const char* picture : {"section_%d_%d", "name_%d_%d"}) {
            const std::string name = text_format(picture, area, section);
            expect(engine::Files::instance().exists("client/images/missions/" + name + ".png"),
                "art/missions/sections.svg has no symbol " + name);
        }

        // The tower makes up its floors, and gives no stars.
        if (MissionType{row.getInt("mission_type", 0)} == MissionType::endless)
            return;
        expect(phases.has(mission, 1), "phase.txt has no first phase of it");
        for (int star = 1; star <= 3; ++star)
            expect(stars.has(mission, star), text_format("star.txt has no star %d of it", star));
    });
}
