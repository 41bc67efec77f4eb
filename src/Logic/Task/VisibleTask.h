#pragma once

#include "Logic/Task/TaskRecords.h"
#include "Logic/Task/TaskState.h"

#include <memory>

namespace qelvo {

class AcceptanceTest;

/// One task as the player sees it: what the tables say, its state, and its steps with their progress.
class VisibleTask {
public:
    /// False for a task that the tables don't know.
    bool init(int taskId);
    /// A task that only shows a state, as the line of a book does. Nobody hears of it.
    static std::shared_ptr<VisibleTask> forDisplay(int taskId, TaskState state);

    const TaskInfo& getInfo() const { return info; }
    int getId() const { return info.id; }
    const std::string& getName() const { return info.name; }
    const std::string& getDesc() const { return info.desc; }
    const std::string& getAcceptConditionDesc() const { return info.accept_condition_desc; }
    int getAcceptChapter() const { return info.accept_chapter_id; }
    int getAccomplishChapter() const { return info.accomplish_chapter_id; }
    int getBookId() const { return info.book_id; }
    const TaskBook& getBook() const;
    int getTypeId() const { return getBook().type; }
    const TaskType& getType() const;
    const TaskReward& getTaskReward() const;

    TaskState getState() const { return state; }
    /// A task under way whose steps are all done becomes completed at once.
    void setState(TaskState newState);
    /// Under way or completed.
    bool isAccepted() const { return state == TaskState::performed || state == TaskState::completed; }
    /// The state, or what the task asks of the player now; the task window's mode has a say.
    TaskState getDisplayState() const;
    const char* getStatePathId() const;

    /// 1 or more waives the conditions, though not the time of day.
    void setAcceptTime(int time) { acceptTime = time; }
    int getAcceptTime() const { return acceptTime; }
    /// Decides anew whether an offer can be accepted.
    void checkAcceptable();
    void checkAcceptable(AcceptanceTest& test);

    /// The steps, in the order of the table.
    const std::vector<TaskProgress>& getProgress() const { return steps; }
    /// One with id -1 for a step that the task doesn't have.
    const TaskProgress& getProgress(int stepId) const;
    /// `asRecord` takes the value as old news: nothing was gained, and the story doesn't react.
    void setProgress(int stepId, int value, bool asRecord);
    /// Whether a step has just reached the value that a story waits for; -1 is any.
    bool checkProgress(int stepId, int value) const;
    /// The story has reacted to the step's present progress.
    void recordProgress(int stepId);
    bool hasAddition() const;
    void clearAddition();

    /// What the task's button does: accept, commit, choose or hand in.
    void action();
    bool hasChoice() const { return findChoice() != nullptr; }
    void activeChoice();
    /// The first open step asks for coins, diamonds or pets.
    bool hasHandInProgress() const;
    void handIn();

    /// The chapter in which the task goes on; -1 when that is unknown.
    int gotoChapter() const;
    /// Whether an accepted task is listed in this chapter.
    bool showOnThisChapter(int chapterId) const;

private:
    TaskProgress* findStep(int stepId);
    const TaskProgress* findChoice() const;
    void checkCompleted();
    bool passes(AcceptanceTest& test) const;
    void handInResource(const TaskProgress& step) const;
    void handInPets(const TaskProgress& step) const;

    TaskInfo info;
    TaskState state = TaskState::performed;
    std::vector<TaskProgress> steps;
    std::vector<AcceptCondition> conditions;
    int acceptTime = 0;
};

} // namespace qelvo
