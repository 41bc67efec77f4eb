/*
 * Joins the table of awards by hero level with the server's list of levels still to be fetched.
 * The table is loaded by init, and setUnreceivedBox must have run before the two queries find
 * anything.
 */
#include "Logic/Carnival/CarnivalHeroLevel.h"

#include "Core/Npc/Npc.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

bool CarnivalHeroLevel::loadHeroLevelData() {
    static const auto fields = RowFields<CarnivalDataHeroLevel>()
                                   .col("hero_level", &CarnivalDataHeroLevel::hero_level)
                                   .col("carnival_award_id", &CarnivalDataHeroLevel::carnival_award_id)
                                   .col("desc", &CarnivalDataHeroLevel::desc);

    TabFile table;
    if (!check(table.open("common/settings/carnival/new_server_carnival/hero_level_carnival_award.txt"),
            {"CarnivalHeroLevel", 26}))
        return false;

    // Cleared only once the table is open, so a failed reload keeps the earlier awards.
    awards.clear();
    read_rows(table, fields, [this](CarnivalDataHeroLevel& row) { awards[row.hero_level] = row; });
    return true;
}

void CarnivalHeroLevel::setUnreceivedBox(std::vector<int> levels) {
    unreceived = std::move(levels);
    std::sort(unreceived.begin(), unreceived.end());
}

bool CarnivalHeroLevel::isHaveAnyAward() const {
    const std::shared_ptr<Npc>& hero = client().player.getCharacter().npc;
    // The list is sorted, so its front decides: with levels 5 and 10 left, a hero of level 7 has
    // an award and one of level 4 has none.
    return hero && !unreceived.empty() && unreceived.front() <= hero->getLevel();
}

std::vector<CarnivalDataHeroLevel> CarnivalHeroLevel::getHeroLevelAward() const {
    std::vector<CarnivalDataHeroLevel> open;
    // Levels above the hero's own are included; those without a row in the table are left out.
    for (const int level : unreceived)
        if (const auto* found = find_in(awards, level))
            open.push_back(*found);
    return open;
}

} // namespace qelvo
