// The missions that exist, and how they are numbered.

#include "Foundation/Device/Device.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

// Chapter ids carry the difficulty: up to 100 is normal, 101 to 200 medium, and above that hard.
constexpr int chaptersPerDifficulty = 100;

using SyncMissionList = NotificationHandler<ResponseNotificationMissionList>;
using SyncActivityMissionList = NotificationHandler<ResponseActivityMissionList>;
using SyncEndlessMission = NotificationHandler<ResponseNotificationEndlessMission>;
using SyncMissionBuffList = NotificationHandler<ResponseNotificationMissionBuffList>;

} // namespace

MissionManager::MissionManager() : impl(std::make_unique<Impl>(*this)) {}
// Defined here because destroying the unique_ptr needs the complete Impl, which the header only
// declares.
MissionManager::~MissionManager() = default;

bool MissionManager::init() {
    // The tables come before the handlers, since news about a mission without a row or section is
    // dropped. A failed load doesn't stop the handlers from being set up; it only shows in the
    // result.
    const bool loaded = impl->loadMissionData();

    on_notification<SyncMissionList>("mission_list", {"SyncMissionList", 22, "processNotificationValue"},
        [this](auto& news) { processMissionList(news); });
    on_notification<SyncActivityMissionList>("activity_mission_list",
        {"SyncActivityMissionList", 23, "processNotificationValue"},
        [this](auto& news) { processActivityMissionList(news); });
    on_notification<SyncEndlessMission>(
        "endless_mission", {"SyncEndlessMission", 22, "processNotificationValue"}, [this](auto& news) {
            processEndlessMission(news);
            // Raised here and not in processEndlessMission, so a direct call of that method
            // changes the data without telling listeners.
            endlessMissionEvent();
        });
    on_notification<SyncMissionBuffList>("mission_buff",
        {"SyncMissionBuffList", 22, "processNotificationValue"},
        [this](auto& news) { processMissionBuffList(news); });

    // Without this the type of the last fight would remain after leaving it, and getCurMissionType
    // promises none while no mission is being fought.
    impl->subscriptions.listen(
        client().getWorldBroadcast()->onFightExit, [this] { impl->curMissionType = MissionType::none; });
    impl->subscriptions.listen(Device::getCurrentDevice()->onEnterForeground, [this] { impl->checkClimb(); });
    return loaded;
}

bool MissionManager::Impl::loadMissionData() {
    const auto readSection = [this](TabRow& row) { onReadSectionRow(row); };
    const auto readPhase = [this](TabRow& row) { onReadPhaseRow(row); };

    // The order matters, and the chain stops at the first table that fails. The mission table has
    // to come before the phases, because onReadPhaseRow finds its section through the mission rows
    // and the chapters that onReadSectionRow built from them.
    return tables.mission.open("common/settings/mission/mission.txt", 0, 1, readSection) &&
           tables.star.open("common/settings/mission/star.txt", 0, 1) &&
           tables.team.open("common/settings/mission/team.txt", 0, 1) &&
           tables.phase.open("common/settings/mission/phase.txt", 0, 1, readPhase) &&
           tables.chapter.open("client/settings/mission/chapter.txt", 0, 1) &&
           tables.sectionPos.open("client/settings/mission/section_pos.txt", 0, 1) &&
           check(tables.missionStory.open("client/settings/mission/mission_story.txt", 0, 1), at(110)) &&
           tables.endlessAward.open("client/settings/mission/endless_mission_ui_reward.txt", 0, 1) &&
           tables.areaNotic.open("client/settings/mission/area_notic.txt", 0, 1) &&
           tables.buySweepTimes.open("common/settings/mission/buy_slaughter_time.txt") &&
           parseBuySweepTabFile();
}

// Chapters have no list of their own here: one comes into being with the first row that names it.
void MissionManager::Impl::onReadSectionRow(const TabRow& row) {
    const int chapterId = row.getInt("chapter_id", 0);
    const int sectionId = row.getInt("section_id", 0);

    auto chapter = chapters.getMissionChapter(chapterId);
    if (!chapter) {
        chapter = std::make_shared<MissionChapter>();
        chapter->init(chapterId);
        chapters.addMissionChapter(chapter);
    }
    // The first row for a chapter and section wins. Without this test addMissionSection would put
    // the later one in its place.
    if (chapter->getMissionSection(sectionId))
        return;

    auto section = std::make_shared<MissionSection>();
    section->init(row.getInt("mission_id", 0), sectionId, row.getString("name", ""));
    section->type = MissionType{row.getInt("mission_type", 0)};
    section->levelLimit = row.getInt("level_limit", 0);
    section->canUseBuff = row.getBool("can_use_buff", false);
    section->sweepFightPointLimit = row.getInt("slaughter_fight_power_limit", 0);
    section->soulValid = row.getInt("soul_valid", 0);
    section->dropOutPets = row.getInts("drop_out_pet_id");
    // Ids of 0 or less name no pet, so a cell with 12, 0 and -1 leaves only 12.
    std::erase_if(section->dropOutPets, [](int typeId) { return typeId <= 0; });

    // No list of the server names the endless mission.
    section->isOpen = section->type == MissionType::endless;
    chapter->addMissionSection(std::move(section));
}

void MissionManager::Impl::onReadPhaseRow(const TabRow& row) {
    const auto section = sectionOf(row.getInt("mission_id", 0));
    // A phase of an unknown mission is reported and skipped, and reading goes on. The others are
    // appended in table order, which is also the order in which the preview shows them.
    if (check(section != nullptr, at(179)))
        section->addMissionPhase(
            {row.getInt("phase_id", 0), row.getInt("team_id", 0), row.getString("name", "unknow")});
}

bool MissionManager::Impl::parseBuySweepTabFile() {
    static const auto fields = RowFields<BuySweepTimesTableRow>()
                                   .col("vip", &BuySweepTimesTableRow::vip)
                                   .col("buy_time", &BuySweepTimesTableRow::buyTime)
                                   .col("num", &BuySweepTimesTableRow::num)
                                   .col("spend", &BuySweepTimesTableRow::spend);
    // Rows are appended below, so a second load would otherwise double the table.
    buySweepRows.clear();
    read_rows(tables.buySweepTimes, fields,
        [this](BuySweepTimesTableRow& row) { buySweepRows.push_back(std::move(row)); });
    // True in every case, so that it can close the chain in loadMissionData.
    return true;
}

// Goes from the mission's row to its chapter and section ids, and from those to the shared object,
// so changes through the result reach everyone. Null means either an unknown mission or ids
// without a section.
std::shared_ptr<MissionSection> MissionManager::Impl::sectionOf(int missionId) const {
    const TabRow row = tables.mission.getRow(missionId);
    if (row.isNullRow())
        return nullptr;
    return chapters.getMissionSection(row.getInt("chapter_id", 0), row.getInt("section_id", 0));
}

bool MissionManager::getChapterAndSectionID(int missionId, int& chapterId, int& sectionId) const {
    const TabRow row = impl->tables.mission.getRow(missionId);
    if (row.isNullRow())
        return false;

    // The fallback is -1 and not 0, so that a missing id can be told from a 0 in the table. Both
    // outputs have been written by then, even if the answer is false.
    chapterId = row.getInt("chapter_id", -1);
    sectionId = row.getInt("section_id", -1);
    return chapterId != -1 && sectionId != -1;
}

int MissionManager::getMissionID(int chapterId, int sectionId) const {
    return impl->valueOf(chapterId, sectionId, &MissionSection::missionId);
}

int MissionManager::getChapterOfMission(int missionId) const {
    const TabRow row = impl->tables.mission.getRow(missionId);
    // Two different failures: -1 for no row, 0 for a row without a chapter.
    return row.isNullRow() ? -1 : row.getInt("chapter_id", 0);
}

int MissionManager::getDifficultyChapterId(int areaId, MissionDifficulty difficulty) {
    // With hard numbered 2, area 3 gives 3 + 2 * 100 = 203.
    return areaId + static_cast<int>(difficulty) * chaptersPerDifficulty;
}

void MissionManager::getChapterOffsetAndDifficulty(
    int chapterId, int& areaId, MissionDifficulty& difficulty) {
    // The highest limit is tested first, because a chapter above 200 is also above 100. The limits
    // themselves belong to the lower difficulty: 100 is still normal and 200 still medium.
    difficulty = chapterId > 2 * chaptersPerDifficulty ? MissionDifficulty::hard
                 : chapterId > chaptersPerDifficulty   ? MissionDifficulty::medium
                                                       : MissionDifficulty::normal;
    // Area 0 yields the bare offset of the difficulty, which keeps this the exact reverse of
    // getDifficultyChapterId.
    areaId = chapterId - getDifficultyChapterId(0, difficulty);
}

const MissionTabFiles& MissionManager::getMissionTabFiles() const {
    return impl->tables;
}

} // namespace qelvo
