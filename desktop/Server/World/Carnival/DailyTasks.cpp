/*
 * Counts the player's deeds of the day towards a set of tasks, and opens boxes for the credit that
 * finished tasks bring. The tasks and boxes come from two tables, while the account keeps a
 * DailyTasks record of raw counts and opened box types. Deeds raise the counts, news and
 * claim_daily_box both work out the credit from them afresh, and the start of a day empties the
 * record. Credit isn't spent: a box only needs it to be reached.
 */
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Carnival/CarnivalDaily.h"
#include "desktop/Server/World/Arena/Arena.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

// Rows of the box table with another daily_carnival_box_id are dropped by read_rules.
constexpr int boxGroup = 1;
// The news leave this task out while the account isn't in season. It has to match the number of
// legionFought in taskOfDeed.
constexpr int legionTask = 8;

/// What each task of daily_carnival.txt counts.
const std::map<Deed::Kind, int> taskOfDeed = {{Deed::signedIn, 1}, {Deed::missionWon, 2},
    {Deed::cardsDrawn, 3}, {Deed::petUpgraded, 4}, {Deed::currencyBought, 5}, {Deed::soulSent, 6},
    {Deed::arenaFought, 7}, {Deed::legionFought, 8}};

/// Of today.
struct DailyTasks {
    static constexpr char key[] = "daily_tasks";

    // Raw counts, which may run past the goal; progress_of cuts them.
    std::map<int, int> progress; // by task
    std::set<int> openedBoxes;

    void keep(Archive& archive) { archive("progress", progress)("opened_boxes", openedBoxes); }
};

struct DailyTask {
    int id = 0;
    int credit = 0;
    int goal = 0;
};

struct Rules {
    std::vector<DailyTask> tasks;
    std::vector<CarnivalBox> boxes;
};

Rules read_rules() {
    const auto taskFields = RowFields<DailyTask>()
                                .col("daily_carnival_id", &DailyTask::id)
                                .col("award_box_credit", &DailyTask::credit)
                                .col("dest", &DailyTask::goal);
    const auto boxFields = RowFields<CarnivalBox>()
                               .col("daily_carnival_box_id", &CarnivalBox::daily_carnival_box_id)
                               .col("box_type", &CarnivalBox::box_type)
                               .col("box_credit", &CarnivalBox::box_credit)
                               .col("carnival_award_id", &CarnivalBox::carnival_award_id);

    Rules rules;
    read_rows(
        "common/settings/carnival/daily_carnival/daily_carnival.txt", taskFields,
        [&rules](DailyTask& task) { rules.tasks.push_back(task); }, LogPlace("DailyTasks"));
    read_rows(
        "common/settings/carnival/daily_carnival/daily_carnival_box.txt", boxFields,
        [&rules](CarnivalBox& box) { rules.boxes.push_back(box); }, LogPlace("DailyTasks"));
    std::erase_if(rules.boxes, [](const CarnivalBox& box) { return box.daily_carnival_box_id != boxGroup; });
    return rules;
}

// The tables are read at the first call and then kept, so a changed file shows only after a
// restart.
const Rules& rules() {
    static const Rules read = read_rules();
    return read;
}

// With a goal of 3 and 5 deeds counted this is 3, so a finished task equals its goal in credit_of.
// A task without a deed yet gets an entry of 0 in the record.
int progress_of(const Account& account, const DailyTask& task) {
    return std::min(account.record<DailyTasks>().progress[task.id], task.goal);
}

// A task pays its whole credit or nothing: 2 of 3 brings none.
int credit_of(const Account& account) {
    int credit = 0;
    for (const DailyTask& task : rules().tasks)
        if (progress_of(account, task) == task.goal)
            credit += task.credit;
    return credit;
}

// Deeds that no task counts are passed over.
void count(Account& account, const Deed& deed) {
    if (const auto task = taskOfDeed.find(deed.kind); task != taskOfDeed.end())
        account.record<DailyTasks>().progress[task->second] += deed.count;
}

DailyCarnivalNotification news(const Account& account) {
    DailyCarnivalNotification news;
    news.set_daily_carnival_box_id(boxGroup)
        .set_daily_carnival_box_credit(credit_of(account))
        .set_unreceived({});

    // Names the boxes not yet opened, whether or not the credit reaches them.
    for (const CarnivalBox& box : rules().boxes)
        if (!account.record<DailyTasks>().openedBoxes.contains(box.box_type))
            news.add_unreceived(box.box_type);
    for (const DailyTask& task : rules().tasks)
        if (task.id != legionTask || is_in_season(account))
            news.add_daily_carnivals(
                DailyCarnivalInfo().set_daily_carnival_id(task.id).set_progress(progress_of(account, task)));
    return news;
}

} // namespace

Claim claim_daily_box(Account& account, int boxType) {
    const std::vector<CarnivalBox>& boxes = rules().boxes;
    const auto box = std::find_if(
        boxes.begin(), boxes.end(), [boxType](const CarnivalBox& each) { return each.box_type == boxType; });
    if (box == boxes.end())
        return {ResponseCarnivalAward::unknownAward};
    if (credit_of(account) < box->box_credit)
        return {ResponseCarnivalAward::notReached};
    // The insert both checks and marks. It comes after the credit check, since a box marked too
    // early would count as opened for the rest of the day.
    if (!account.record<DailyTasks>().openedBoxes.insert(boxType).second)
        return {ResponseCarnivalAward::claimedBefore};

    return {.prize = prize_of_box(box->carnival_award_id)};
}

void add_daily_tasks(World& world) {
    world.deedDone += count;
    world.dayBegan += [](Account& account) { account.record<DailyTasks>() = {}; };
    world.tell("daily_carnival", news);
}

} // namespace qelvo::desktop
