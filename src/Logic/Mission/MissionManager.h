#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Logic/Mission/MissionRecords.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

class EndlessMission;
class MissionSection;
struct MissionTabFiles;
struct ResponseActivityMissionList;
struct ResponseMissionReward;
struct ResponseNotificationEndlessMission;
struct ResponseNotificationMissionBuffList;
struct ResponseNotificationMissionList;
struct TicketMissionNotification;

/// The missions: which there are, how far the player has come, entering them and taking their rewards.
///
/// A mission has an id of its own, and is also a section of a chapter. The tables say what exists; the server
/// says what is open and what it costs.
class MissionManager : private virtual FinalClass<MissionManager, true> {
public:
    /// Gets the index of the chosen option. True asks the window to close at once.
    using Choice = std::function<bool(int)>;

    MissionManager();
    ~MissionManager();

    /// False when a table is missing; those after it stay empty.
    bool init();

    /// Common or activity missions have changed, and both kinds are known by now.
    Event<> missionListEvent;
    Event<> activityMissionListEvent;
    Event<> ticketMissionEvent;
    Event<> endlessMissionEvent;
    /// By `openMission`.
    Event<const MissionSummary&> missionOpenEvent;
    /// The endless run wants a choice: title, where the answer goes, options.
    Event<const std::string&, const Choice&, const std::vector<std::string>&> selectOptionEvent;
    Event<> missionBuffEvent;
    /// By the chapter window: true when it hides, false once it covers the island map.
    Event<bool> chapterWndHideEvent;
    /// What a sweep brought is in the player's hands.
    Event<> sweepRewardEvent;
    Event<> endlessAwardSettingsEvent;
    /// By the Player: the number of sweeps has changed.
    Event<> sweepTimesEvent;

    // Ids.

    /// False, with both left alone, for an unknown mission. An id that its row lacks is -1, and false too.
    bool getChapterAndSectionID(int missionId, int& chapterId, int& sectionId) const;
    /// 0 when there is no such section.
    int getMissionID(int chapterId, int sectionId) const;
    /// -1 for an unknown mission.
    int getChapterOfMission(int missionId) const;
    static int getDifficultyChapterId(int areaId, MissionDifficulty difficulty);
    static void getChapterOffsetAndDifficulty(int chapterId, int& areaId, MissionDifficulty& difficulty);
    const MissionTabFiles& getMissionTabFiles() const;

    // Chapters.

    bool isChapterOpen(int chapterId) const;
    /// Tells the player why, when it is closed.
    bool isCanEnterChapter(int chapterId) const;
    /// What a closed chapter says.
    std::string getAreaNotic(int chapterId) const;
    /// The levels for which it is meant, as a text.
    std::string getMissionChapterLevel(int chapterId) const;
    /// Adds the summaries of its sections, by section id.
    void getMissionSummaryInChapter(std::map<int, MissionSummary>& summaries, int chapterId);

    // Sections. For one that doesn't exist: false, 0 or nothing, unless said otherwise.

    /// Logs when there is none.
    std::shared_ptr<MissionSection> getMissionSection(int chapterId, int sectionId) const;
    bool isMissionOpen(int chapterId, int sectionId) const;
    int getStarLevel(int chapterId, int sectionId) const;
    MissionType getMissionType(int chapterId, int sectionId) const;
    int getMissionLevelLimit(int chapterId, int sectionId) const;
    int getSoulValid(int chapterId, int sectionId) const;
    /// Seconds until an activity mission closes or opens, as the server last said.
    int getMissionRemainTime(int chapterId, int sectionId) const;
    int getMissionCompleteNum(int chapterId, int sectionId) const;
    int getMissionTotalNum(int chapterId, int sectionId) const;
    int getSweepFightPointLimit(int chapterId, int sectionId) const;
    /// Both are -1 when there is no such section.
    int getTicketCost(int chapterId, int sectionId) const;
    int getMissionTicketType(int chapterId, int sectionId) const;

    /// Never null. It lives as long as the game, and each call brings it up to date.
    const MissionSummary* getMissionSummary(int chapterId, int sectionId);
    /// Null for an unknown mission.
    const MissionSummary* getMissionSummary(int missionId);
    /// One for each of the three stars.
    const std::vector<MissionStarCondition>& getMissionStarCondition(int chapterId, int sectionId);
    /// Appends the enemies, wave after wave; those of a task, where one replaces them.
    void getMissionPreviewDatas(std::vector<MissionPreviewData>& enemies, int chapterId, int sectionId) const;
    std::string getMissionStory(int chapterId, int sectionId) const;
    /// Where it is fought; a task may have changed that.
    MissionMapInfo getMissionMapInfo(int missionId) const;

    // What the server tells.

    void processMissionList(const ResponseNotificationMissionList& list);
    void processActivityMissionList(const ResponseActivityMissionList& list);
    void processEndlessMission(const ResponseNotificationEndlessMission& news);
    void processTicketMissionData(const TicketMissionNotification& news);
    /// For a mission that a task's reward opens.
    void openMission(int missionId, int vpCost);
    bool requestActivityMissionList();

    // Fighting.

    /// Asks the server for the fight and plays it, or tells the player why not. `useDiamond` pays for missing
    /// vitality or entries.
    void enterMission(int chapterId, int sectionId, bool useDiamond);
    /// Of the last fight.
    const ResponseMissionReward& getMissionReward() const;
    /// `none` while no mission is being fought.
    MissionType getCurMissionType() const;

    // The endless mission.

    /// Begins a run, or goes on with one: the choices first, then the floor.
    void enterEndlessMission();
    /// The player stands on the stairs of the tower, one floor won and the next to be chosen.
    bool isBetweenFloors() const;
    EndlessMission& getEndlessMissionInfo();
    /// Ends with `endlessAwardSettingsEvent`.
    void requestMissionEndlessAward();
    std::vector<EndlessMissionAward> getEndlessMissionAward() const;
    /// Appends the pet that the section's card shows, if there is one.
    void getEndlessMissionAward(
        std::vector<EndlessMissionAwardInfo>& awards, int chapterId, int sectionId) const;

    // Sweeps: the rewards without the fight.

    /// 0 times is as often as possible.
    void sweepMission(int chapterId, int sectionId, int times);
    const ResponseMissionReward& getSweepMissionReward() const;
    void requestBuySweepTimes();
    /// By VIP level. An empty row beyond the table.
    BuySweepTimesTableRow getBuySweepTimesTableRow(int index) const;
    int getbuySweepTimesTableListSize() const;

    // Buffs.

    /// Only keeps the news, so that a fight goes on showing the buffs that it uses up.
    void processMissionBuffList(const ResponseNotificationMissionBuffList& list);
    /// Makes the kept news count.
    void updateMissionBuffData();
    const std::vector<MissionBuff>& getAllMissionBuffs() const;
    /// The first of this type. False, with `buff` unchanged, when there is none.
    bool getMissionBuffsByType(MissionBuffType type, MissionBuff& buff) const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

} // namespace qelvo
