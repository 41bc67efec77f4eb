// What windows show of missions. Nothing here asks the server.

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Foundation/Strings.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

namespace {

/// Null for a type that the tables don't know.
const NpcType* find_pet_type(int typeId) {
    // The module marks an unknown type by the id -1 and not by null. Turning that into a null
    // pointer lets callers test the result directly.
    const NpcType& type = client().npcModule.getNpcTypeById(typeId);
    return type.type_id == -1 ? nullptr : &type;
}

} // namespace

bool MissionManager::isChapterOpen(int chapterId) const {
    const auto chapter = impl->chapters.getMissionChapter(chapterId);
    // A chapter that the tables don't have counts as closed.
    return chapter && chapter->isChapterOpen();
}

bool MissionManager::isCanEnterChapter(int chapterId) const {
    if (isChapterOpen(chapterId))
        return true;
    toast_text(getAreaNotic(chapterId));
    return false;
}

std::string MissionManager::getAreaNotic(int chapterId) const {
    const TabRow row = impl->tables.areaNotic.getRow(chapterId);
    // The general text stands in only for a missing row. A row whose notic is empty gives an empty
    // text.
    return row.isNullRow() ? text("MISSION_LOCKED") : row.getString("notic", "");
}

std::string MissionManager::getMissionChapterLevel(int chapterId) const {
    return impl->tables.chapter.getRow(chapterId).getString("chapter_level", "");
}

void MissionManager::getMissionSummaryInChapter(std::map<int, MissionSummary>& summaries, int chapterId) {
    const auto chapter = impl->chapters.getMissionChapter(chapterId);
    if (!chapter) {
        LOG_LINE(ERROR, Impl::at(1997), "assert null");
        return;
    }

    // The dereference relies on the overload with two ids, which returns an address in every case.
    // Entries already in the map under the same section id are overwritten, others stay, so
    // summaries of two chapters in one map would mix.
    for (const auto& [sectionId, section] : chapter->getAllMissionSection())
        summaries.insert_or_assign(sectionId, *getMissionSummary(chapterId, sectionId));
}

std::shared_ptr<MissionSection> MissionManager::getMissionSection(int chapterId, int sectionId) const {
    auto section = impl->chapters.getMissionSection(chapterId, sectionId);
    // The check only reports; a null section is still returned, so callers have to test it.
    check(section != nullptr, Impl::at(162));
    return section;
}

bool MissionManager::isMissionOpen(int chapterId, int sectionId) const {
    // This and the getters below name the member to read, and valueOf does the lookup and supplies
    // the fallback for a missing section.
    return impl->valueOf(chapterId, sectionId, &MissionSection::isOpen);
}

int MissionManager::getStarLevel(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::starLevel);
}

MissionType MissionManager::getMissionType(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::type);
}

int MissionManager::getMissionLevelLimit(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::levelLimit);
}

int MissionManager::getSoulValid(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::soulValid);
}

int MissionManager::getMissionRemainTime(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::remainTime);
}

int MissionManager::getMissionCompleteNum(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::completeNum);
}

int MissionManager::getMissionTotalNum(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::totalNum);
}

int MissionManager::getSweepFightPointLimit(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::sweepFightPointLimit);
}

int MissionManager::getTicketCost(int chapterId, int sectionId) const {
    // The fallback is -1 because 0 is what a section without any ticket news holds.
    return impl->valueOf(chapterId, sectionId, &MissionSection::ticketCost, -1);
}

int MissionManager::getMissionTicketType(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::ticketType, -1);
}

// Builds the part that comes from the tables once for each mission id and refreshes the rest on
// each call. Callers get the address of the kept entry, so a later call for the same mission also
// changes what earlier callers see.
const MissionSummary* MissionManager::getMissionSummary(int chapterId, int sectionId) {
    const auto section = impl->chapters.getMissionSection(chapterId, sectionId);
    // Sections that don't exist all share the entry under id 0.
    const int missionId = section ? section->missionId : 0;

    // try_emplace leaves an existing entry as it is and reports through isNew whether the tables
    // still have to be read.
    const auto [entry, isNew] = impl->summaries.try_emplace(missionId);
    MissionSummary& summary = entry->second;
    if (isNew)
        summary = impl->createSummary(missionId, chapterId, sectionId);

    // These follow the server's news, so they can't be left as they were when the entry was made.
    summary.achievedStars = section ? section->starLevel : 0;
    summary.isOpen = section && section->isOpen;
    if (section) {
        // processEndlessMission stores the cost in the endless object and not in the section, so
        // that is where it has to be read for this type.
        summary.vpCost = section->type == MissionType::endless ? impl->endless.getCostVP() : section->vpCost;
        summary.canUseBuff = section->canUseBuff;
    }
    return &summary;
}

const MissionSummary* MissionManager::getMissionSummary(int missionId) {
    const TabRow row = impl->tables.mission.getRow(missionId);
    if (!check(!row.isNullRow(), Impl::at(1422)))
        return nullptr;
    // The summary belongs to the section at these ids. If two rows name the same chapter and
    // section, only the first became a section, and both mission ids lead to its summary.
    return getMissionSummary(row.getInt("chapter_id", 0), row.getInt("section_id", 0));
}

MissionSummary MissionManager::Impl::createSummary(int missionId, int chapterId, int sectionId) const {
    const TabRow row = tables.mission.getRow(missionId);
    if (row.isNullRow())
        return {};

    MissionSummary summary;
    summary.chapterId = chapterId;
    summary.sectionId = sectionId;
    summary.missionType = MissionType{row.getInt("mission_type", 0)};
    summary.description = row.getString("mission_des", "");
    summary.tips = row.getString("mission_tips", "");

    // The difficulties of an area share its names and places.
    int areaId = 0;
    MissionDifficulty difficulty{};
    // Only the area is used below. With hard numbered 2, chapter 203 gives 203 - 200 = area 3, so
    // it shows the same images and position as chapter 3.
    getChapterOffsetAndDifficulty(chapterId, areaId, difficulty);

    const ImagePathConfig& images = client().imagePathConfig;
    summary.nameImage = text_format(images.getImageSrcPath("MISSION_NAME_IMG_FORMAT"), areaId, sectionId);
    summary.smallNameImage =
        text_format(images.getImageSrcPath("MISSION_NAME_SMALL_IMG_FORMAT"), areaId, sectionId);

    const TabRow place = tables.sectionPos.getRow(areaId, sectionId);
    summary.position = {place.getFloat("pos_x", 0), place.getFloat("pos_y", 0)};
    summary.offset = {place.getFloat("offset_x", 0), place.getFloat("offset_y", 0)};
    summary.areaSize = {place.getFloat("rect_width", 0), place.getFloat("rect_height", 0)};
    return summary;
}

// Texts and awards are read once for each mission and kept; only the achieved marks are worked out
// anew. The reference leads to the kept list, so the next call for this mission may change it.
const std::vector<MissionStarCondition>& MissionManager::getMissionStarCondition(
    int chapterId, int sectionId) {
    const int missionId = getMissionID(chapterId, sectionId);
    std::vector<MissionStarCondition>& conditions = impl->starConditions[missionId];
    // createStarCondition returns a record even when the table has no row, so the list is full
    // after the first call and emptiness can stand for "not built yet".
    if (conditions.empty())
        for (int star = 1; star <= Impl::starsPerMission; ++star)
            conditions.push_back(impl->createStarCondition(missionId, star));

    const int stars = getStarLevel(chapterId, sectionId);
    // The stars count upwards: with 2 stars, conditions 1 and 2 are achieved and 3 is not.
    for (MissionStarCondition& condition : conditions)
        condition.achieved = stars >= condition.star;
    return conditions;
}

MissionStarCondition MissionManager::Impl::createStarCondition(int missionId, int star) const {
    MissionStarCondition condition;
    condition.star = star;

    // The star number is set before this lookup, so a condition without a row can still be marked
    // as achieved.
    const TabRow row = tables.star.getRow(missionId, star);
    if (row.isNullRow())
        return condition;

    condition.requirement = row.getString("require_desc", "");
    condition.willOpen = willOpenText(row);
    readStarAward(condition, row.getInt("star_reward", 0));
    return condition;
}

// Each name is followed by a space, so missions A and B give the heading, a colon and "A B " with
// a space at the end. Without names the heading is left out too.
std::string MissionManager::Impl::willOpenText(const TabRow& starRow) const {
    std::string names;
    for (const int missionId : starRow.getInts("next_mission_id")) {
        // A mission may lack its row or, having one, its section. Either is reported and skipped,
        // and the remaining missions are still named.
        if (!check(!tables.mission.getRow(missionId).isNullRow(), at(1273)))
            continue;
        if (const auto section = sectionOf(missionId); check(section != nullptr, at(1278)))
            names += section->name + " ";
    }
    return names.empty() ? "" : text("MISSION_OPEN") + ":" + names;
}

// Fills the condition step by step, so an early return keeps what was set before it and leaves the
// rest at its defaults.
void MissionManager::Impl::readStarAward(MissionStarCondition& condition, int rewardId) {
    if (!check(rewardId >= 1, at(1330)))
        return;
    // Only the row with 1 as its second key is read, so one loot stands for the whole reward.
    const TabRow loot = client().awardsManager.getRewardTable().getRow(rewardId, 1);
    if (!check(!loot.isNullRow(), at(1332)))
        return;

    // Type and count are set before the pet is looked up; a pet that can't be found still has
    // both, but no icon, name or star level.
    condition.lootType = MissionLoot{loot.getInt("loot_type", 0)};
    condition.lootCount = loot.getInt("loot_count", 0);
    const int lootId = loot.getInt("loot_id", 0);

    // Loot of other kinds gets neither an icon nor a name here.
    if (condition.lootType == MissionLoot::desigExp) {
        condition.awardIcon = lootId == 1 ? "DESIG_EXP_PVE" : lootId == 2 ? "DESIG_EXP_PVP" : "";
    } else if (condition.lootType == MissionLoot::pet) {
        const NpcType* type = find_pet_type(lootId);
        if (!check(type, at(1339)) || !check(type->figure, at(1340)))
            return;
        condition.awardIcon = type->figure->icon;
        condition.petStarLevel = type->star_level;
        condition.awardName = type->name;
    }
}

void MissionManager::getMissionPreviewDatas(
    std::vector<MissionPreviewData>& enemies, int chapterId, int sectionId) const {
    // The teams of a task go first, and the section's own phases count only when getTeamId says
    // there are none. Task teams are numbered by their place in the list, so teams 7 and 9 become
    // waves 1 and 2, while a phase brings its own number.
    if (std::vector<int> teams; client().taskManager.getTeamId(getMissionID(chapterId, sectionId), teams)) {
        int wave = 0;
        for (const int teamId : teams)
            impl->appendTeam(enemies, teamId, ++wave);
    } else if (const auto section = impl->chapters.getMissionSection(chapterId, sectionId)) {
        for (const MissionPhase& phase : section->getAllMissionPhases())
            impl->appendTeam(enemies, phase.teamId, phase.phaseId);
    }
}

void MissionManager::Impl::appendTeam(std::vector<MissionPreviewData>& enemies, int teamId, int wave) const {
    // A team without a row adds no enemies, but its wave number is used up: if the first of two
    // task teams is unknown, the second is still wave 2.
    const TabRow team = tables.team.getRow(teamId);
    if (!check(!team.isNullRow(), at(1185)))
        return;

    for (int slot = 0; slot < MissionTabFiles::teamSlots; ++slot) {
        // Slots count from 0 and the columns from 1, so slot 0 reads enemy1_id. With only enemy1
        // and enemy3 filled, the list gets slots 0 and 2, which keeps their places in the team.
        const int typeId = team.getInt(text_format("enemy%d_id", slot + 1), 0);
        // 0 is an empty place and is passed over without a report, unlike a type that can't be
        // found.
        if (typeId == 0)
            continue;
        const NpcType* type = find_pet_type(typeId);
        if (!check(type, at(1174)))
            continue;

        // An enemy without a figure is still listed, with an empty portrait.
        enemies.push_back({wave, slot, typeId, type->figure ? type->figure->portrait : "",
            team.getInt(text_format("enemy%d_level", slot + 1), 0), type->star_level, type->name});
    }
}

void MissionManager::getEndlessMissionAward(
    std::vector<EndlessMissionAwardInfo>& awards, int chapterId, int sectionId) const {
    const TabRow row = impl->tables.endlessAward.getRow(getMissionID(chapterId, sectionId));
    if (row.isNullRow())
        return;

    // Nothing is appended when the pet is unknown or has no figure, so callers can't count on an
    // entry.
    if (const NpcType* type = find_pet_type(row.getInt("pet_id_1", 0)); type && type->figure)
        awards.push_back({type->name, type->figure->icon});
}

std::string MissionManager::getMissionStory(int chapterId, int sectionId) const {
    const TabRow row = impl->tables.missionStory.getRow(chapterId, sectionId);
    if (row.isNullRow())
        return "";

    const std::string indent(8, ' ');
    // The first paragraph has no mark of its own in the table and gets its indent here. "a[t]b"
    // becomes eight spaces, a, eight spaces, b.
    std::string story = indent + row.getString("story", "");
    return strings::str_replace_all(story, "[t]", indent);
}

MissionMapInfo MissionManager::getMissionMapInfo(int missionId) const {
    const TabRow row = impl->tables.mission.getRow(missionId);
    if (row.isNullRow())
        return {};

    MissionMapInfo map{row.getInt("map_id", 0), row.getBool("map_mask", false)};
    // The map of the table goes in first and stays unless the task manager puts another in its
    // place. The mask comes from the table in both cases.
    client().taskManager.getMapId(missionId, map.mapId);
    return map;
}

} // namespace qelvo
