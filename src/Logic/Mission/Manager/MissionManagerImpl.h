#pragma once

#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Foundation/Log.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionChapterSet.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"

#include <algorithm>
#include <climits>

namespace qelvo {

struct FightBaseInfo;
struct ResponseEndlessMissionData;
struct ResponseEnterEndlessMission;
struct ResponseEnterMission;
struct ResponseFightBody;

/// What the source files of this folder share. Each defines the operations of one idea, public and private.
struct MissionManager::Impl {
    explicit Impl(MissionManager& owner) : owner(owner) {}

    /// For log lines. The step is the function that asks.
    static LogPlace at(int line, const char* step = __builtin_FUNCTION()) {
        return {"Logic/Mission/MissionManager", line, step};
    }

    // For numbers from the server: windows draw that many stars, and calculate with the counts.
    static constexpr int starsPerMission = 3;
    static int checkedStars(int stars) { return std::clamp(stars, 0, starsPerMission); }
    static int checkedCount(int count) { return std::clamp(count, 0, INT_MAX - 1); }

    // Tables.cpp
    bool loadMissionData();
    void onReadSectionRow(const TabRow& row);
    void onReadPhaseRow(const TabRow& row);
    bool parseBuySweepTabFile();
    /// Null for a mission without a row or without a section.
    std::shared_ptr<MissionSection> sectionOf(int missionId) const;

    // Queries.cpp
    /// A member of the section, or `other` when there is none.
    template<class T> T valueOf(int chapterId, int sectionId, T MissionSection::*member, T other = {}) const {
        const auto section = chapters.getMissionSection(chapterId, sectionId);
        return section ? (*section).*member : other;
    }
    MissionSummary createSummary(int missionId, int chapterId, int sectionId) const;
    MissionStarCondition createStarCondition(int missionId, int star) const;
    std::string willOpenText(const TabRow& starRow) const;
    static void readStarAward(MissionStarCondition& condition, int rewardId);
    void appendTeam(std::vector<MissionPreviewData>& enemies, int teamId, int wave) const;

    // Entry.cpp
    /// After the client's own checks.
    void requestEnterMission(int chapterId, int sectionId, bool useDiamond);
    void requestEnterMission(int missionId, bool useDiamond);
    /// False when no fight has begun.
    bool processEnterMission(const ResponseEnterMission& reply);
    /// Tells the player of a failure, and then answers false.
    static bool processEnterMissionRetCode(int ret);
    static bool hasTooManyPets();

    // Fight.cpp
    // Both are false for a fight that can't be played.
    bool fightMission(int missionId, const ResponseFightBody& script);
    /// Gives the reward that was received last.
    bool startFight(int missionId, const ResponseFightBody& script, const MissionMapInfo& map);
    FightBaseInfo fightBaseInfo(int missionId, const TabRow& row) const;
    void leaveResult(int missionId, int chapterId, int sectionId, int starsBefore);
    void processMissionReward(const ResponseMissionReward& won, int missionId);
    static void submitSoulCollected(int count);
    /// For fights and sweeps alike.
    static void upgradeCharacter(const ResponseMissionReward& won);

    // Endless.cpp
    /// After a return from the background: a night ends the climb.
    void checkClimb();
    void selectSelfAddition();
    void selectEnemyType();
    void requestEnterEndlessMission();
    /// True when a floor will be fought.
    bool processEndlessReply(const ResponseEnterEndlessMission& reply);
    void updateEndlessRun(const ResponseEndlessMissionData& run);
    /// False for a floor that can't be played.
    bool processEnterEndlessMission(const ResponseEnterEndlessMission& reply);
    void processSlaughtEndlessMission(const ResponseEnterEndlessMission& reply);

    // Sweep.cpp
    static bool checkSweepRet(int ret);
    void processSweepMissionReward(const ResponseMissionReward& won);

    MissionManager& owner;

    MissionTabFiles tables;
    MissionChapterSet chapters;
    std::vector<BuySweepTimesTableRow> buySweepRows;
    bool missionListReceived = false;
    bool activityListReceived = false;

    // By mission, made when first asked for.
    std::map<int, MissionSummary> summaries;
    std::map<int, std::vector<MissionStarCondition>> starConditions;

    Subscriptions subscriptions;
    MissionType curMissionType = MissionType::none;
    ResponseMissionReward reward, sweepReward;

    EndlessMission endless;
    std::vector<EndlessMissionAward> endlessAwards;

    ResponseNotificationMissionBuffList buffNews;
    std::vector<MissionBuff> buffs;
};

} // namespace qelvo
