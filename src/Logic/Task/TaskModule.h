#pragma once

#include "Logic/Task/TaskRecords.h"
#include "Logic/Task/TaskState.h"

#include <unordered_map>

namespace qelvo {

/// The tables of the tasks; `client().taskManager.getTaskModule()` is the one in use. An unknown id gives a
/// record whose id is -1.
class TaskModule {
public:
    /// False when a table is missing; it works on with those before that one. Needs the image table.
    bool init();

    const TaskInfo& getTaskInfoById(int id) const;
    const TaskType& getTaskTypeById(int id) const;
    const TaskProgress& getTaskProgressById(int id) const;
    const TaskReward& getTaskRewardById(int id) const;
    const AcceptCondition& getAcceptConditionById(int id) const;
    const PetLimits& getPetLimitsById(int id) const;
    const TimeLimits& getTimeLimitsById(int id) const;
    const MissionBuffReward& getMissionBuff(int buffId) const;
    const TaskBook& getTaskBook(int bookId) const;
    const TaskDifficulty& getTaskDifficulty(int difficultyId) const;
    const Ticket& getTickInfo(int ticketTypeId) const;

    // False, with `out` unchanged, for an unknown row and for one that has nothing to give.
    bool getTaskChapter(int chapterId, TaskChapter& out) const;
    bool getChangedPetTeams(int changeFightId, std::vector<int>& out) const;
    bool getChangedMapId(int changeFightId, int& out) const;
    bool getSeekPersonMission(int seekPersonId, std::vector<int>& out) const;

    /// The key of a state's picture; empty for a state without one.
    static const char* getStatePathId(TaskState state);

    /// For those who go through all tasks, as a server does.
    const std::unordered_map<int, TaskInfo>& getAllTaskInfo() const { return tasks; }

private:
    template<class Record> using Table = std::unordered_map<int, Record>;

    bool loadMissionBuffDefinitions();

    Table<TaskInfo> tasks;
    Table<TaskType> types;
    Table<TaskProgress> steps;
    Table<TaskReward> rewards;
    Table<TaskChapter> chapters;
    Table<AcceptCondition> conditions;
    Table<PetLimits> petLimits;
    Table<TimeLimits> timeLimits;
    Table<ChangeFight> changeFights;
    Table<SeekPerson> seekPersons;
    Table<MissionBuffReward> missionBuffs;
    Table<TaskBook> books;
    Table<TaskDifficulty> difficulties;
    Table<Ticket> tickets;
};

} // namespace qelvo
