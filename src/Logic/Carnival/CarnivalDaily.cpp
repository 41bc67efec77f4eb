/*
 * Joins the daily tables with what the server says about today. `init` loads every task and box;
 * `setCurrentDailys` and `setBoxID` then pick out those in force, so the tables must be loaded
 * first. Today's list shares its task objects with the full table, and progress is written into
 * them. Box states aren't stored but worked out on request from the credit, today's boxes and the
 * unreceived box types. No setter raises `dataChanged` itself.
 */
#include "Logic/Carnival/CarnivalDaily.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

namespace {

CarnivalProceedState proceed_state(const CarnivalDataDaily& task) {
    // Comes first because a task without a goal would otherwise count as finished at 0 of 0. With
    // a goal of 5, a progress of 3 is in progress, and 5 or more is finished.
    if (task.getTotalProgress() < 1)
        return CarnivalProceedState::none;
    return task.getCurrentProgress() < task.getTotalProgress() ? CarnivalProceedState::inProgress
                                                               : CarnivalProceedState::finished;
}

int place_in_list(const std::shared_ptr<CarnivalDataBase>& task) {
    // A gap has no state to ask for, so it is handled before the pointer is used.
    if (!task)
        return 3;
    if (task->getProceedState() == CarnivalProceedState::none)
        return 2;
    return task->getProceedState() == CarnivalProceedState::finished ? 1 : 0;
}

} // namespace

bool CarnivalDaily::init() {
    // The pictures must come before the tasks, which copy their paths from `taskImages` while they
    // load.
    loadCellImg();
    loadDailyData();
    return loadDailyBoxData();
}

bool CarnivalDaily::loadCellImg() {
    taskImages.clear();
    TabFile table;
    if (!check(table.open("client/settings/carnival/daily_carnival_img.txt"), {"CarnivalDaily", 58}))
        return false;

    table.forEach(
        [this](const TabRow& row) { taskImages[row.getInt("pid", 0)] = row.getString("img_path", ""); });
    return true;
}

bool CarnivalDaily::loadDailyData() {
    static const auto jumpFields = RowFields<JumpData>()
                                       .col("jump_type", &JumpData::jump_type)
                                       .col("jump_data", &JumpData::jump_data)
                                       .col("lock_id", &JumpData::lock_id);

    TabFile table;
    if (!check(
            table.open("common/settings/carnival/daily_carnival/daily_carnival.txt"), {"CarnivalDaily", 72}))
        return false;

    table.forEach([this](const TabRow& row) {
        auto task = std::make_shared<CarnivalDataDaily>();
        task->setID(row.getInt("daily_carnival_id", -1));
        task->setActivityValue(row.getInt("award_box_credit", 0));
        task->setTotalProgress(row.getInt("dest", 0));
        task->setJumpData(read_row(row, jumpFields));
        task->setTitle(row.getString("title", ""));
        task->setDesc(row.getString("desc", ""));
        // An unknown picture number gives an empty path, and also leaves an empty entry in the
        // map.
        task->setImagePath(taskImages[row.getInt("img_id", 0)]);
        // If two rows have the same id, the later one replaces the earlier.
        tasks[task->getID()] = task;
    });
    return true;
}

bool CarnivalDaily::loadDailyBoxData() {
    static const auto fields = RowFields<CarnivalBox>()
                                   .col("daily_carnival_box_id", &CarnivalBox::daily_carnival_box_id)
                                   .col("box_type", &CarnivalBox::box_type)
                                   .col("box_credit", &CarnivalBox::box_credit)
                                   .col("carnival_award_id", &CarnivalBox::carnival_award_id);

    // Rows are appended, so a second load without this would double every box.
    boxRows.clear();
    return read_rows("common/settings/carnival/daily_carnival/daily_carnival_box.txt", fields,
        [this](CarnivalBox& box) { boxRows.push_back(box); }, {"CarnivalDaily", 42});
}

void CarnivalDaily::setCurrentDailys(const std::vector<DailyCarnivalInfo>& dailys) {
    // Today's list is rebuilt in the order of the server's list; the tasks themselves live on in
    // `tasks`.
    todaysTasks.clear();
    for (const DailyCarnivalInfo& daily : dailys) {
        const auto* found = find_in(tasks, daily.get_daily_carnival_id());
        if (!found || !daily.___exist("daily_carnival_id") || !daily.___exist("progress"))
            continue;

        CarnivalDataDaily& task = **found;
        // Must precede the next line, since `proceed_state` reads the progress from the task.
        task.setCurrentProgress(daily.get_progress());
        task.setProceedState(proceed_state(task));
        todaysTasks.push_back(*found);
    }
}

void CarnivalDaily::setBoxID(int id) {
    // The new id is stored even when the function returns here. An unchanged id rebuilds nothing,
    // and -1 leaves the boxes and the total as they were.
    if (std::exchange(boxId, id) == id || id == -1)
        return;

    todaysBoxes = boxRows;
    std::erase_if(todaysBoxes, [id](const CarnivalBox& box) { return box.daily_carnival_box_id != id; });
    // Cheapest first, which lets the total be read from the last box. Boxes of equal credit keep
    // their table order.
    std::stable_sort(todaysBoxes.begin(), todaysBoxes.end(),
        [](const CarnivalBox& a, const CarnivalBox& b) { return a.box_credit < b.box_credit; });
    // A group without rows leaves the total unchanged.
    if (!todaysBoxes.empty())
        totalCredit = todaysBoxes.back().box_credit;
}

CarnivalBoxInfoState CarnivalDaily::getBoxInfo() const {
    CarnivalBoxInfoState info{currentCredit, totalCredit, {}};
    for (const CarnivalBox& box : todaysBoxes) {
        // Matters only for boxes within reach. With a credit of 45, a box at 60 is out of reach
        // either way, while one at 40 is claimable if its type is listed as unreceived and claimed
        // if not.
        const bool waits = contains(unreceived, box.box_type);
        const auto reached = waits ? CarnivalBoxInfo::claimable : CarnivalBoxInfo::claimed;
        info.boxes.push_back({currentCredit < box.box_credit ? CarnivalBoxInfo::outOfReach : reached, box});
    }
    return info;
}

bool CarnivalDaily::isFinishDailyCarnival() const {
    // Rests on each box out of reach being unreceived as well, so that comparing counts is enough.
    // With boxes at 20, 40 and 60 and a credit of 45, one is out of reach: one unreceived box
    // means nothing to claim, two mean that one is waiting.
    const auto outOfReach = std::count_if(todaysBoxes.begin(), todaysBoxes.end(),
        [this](const CarnivalBox& box) { return box.box_credit > currentCredit; });
    return outOfReach >= std::ssize(unreceived);
}

void sort_daily_tasks(CarnivalData& tasks) {
    // Stable, so tasks in the same state keep their order.
    std::stable_sort(tasks.begin(), tasks.end(),
        [](const auto& a, const auto& b) { return place_in_list(a) < place_in_list(b); });
}

} // namespace qelvo
