#pragma once

#include "Foundation/Event.h"
#include "Logic/Carnival/CarnivalBase.h"
#include "Logic/Managers/JumpManager.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

struct DailyCarnivalInfo;

/// A task of the day.
class CarnivalDataDaily : public CarnivalDataBase {
public:
    int getID() const { return id; }
    void setID(int value) { id = value; }
    /// The credit that it brings.
    int getActivityValue() const { return activityValue; }
    void setActivityValue(int credit) { activityValue = credit; }
    int getCurrentProgress() const { return currentProgress; }
    void setCurrentProgress(int progress) { currentProgress = progress; }
    int getTotalProgress() const { return totalProgress; }
    void setTotalProgress(int progress) { totalProgress = progress; }
    /// Where it is done.
    const JumpData& getJumpData() const { return jumpData; }
    void setJumpData(const JumpData& jump) { jumpData = jump; }

    const std::string& getTitle() const { return title; }
    void setTitle(std::string words) { title = std::move(words); }
    const std::string& getDesc() const { return desc; }
    void setDesc(std::string words) { desc = std::move(words); }
    const std::string& getImagePath() const { return imagePath; }
    void setImagePath(std::string path) { imagePath = std::move(path); }

private:
    int id = -1;
    int activityValue = 0;
    int currentProgress = 0;
    int totalProgress = 0;
    JumpData jumpData;
    std::string title, desc, imagePath;
};

struct CarnivalBox {
    int daily_carnival_box_id = -1; // the group; one is in force each day
    int box_type = 0;               // the box within it
    int box_credit = 0;             // at which it opens
    int carnival_award_id = 0;
};

struct CarnivalBoxInfo {
    enum State { outOfReach, claimable, claimed };

    State state = outOfReach;
    CarnivalBox box;
};

struct CarnivalBoxInfoState {
    int currentCredit = 0;
    int totalCredit = 0;
    std::vector<CarnivalBoxInfo> boxes;
};

/// The tasks of the day. Each brings credit, and the credit opens boxes along a bar.
class CarnivalDaily : public CarnivalBase {
public:
    static constexpr CarnivalType type = CarnivalType::daily;

    /// The result is that of the box table alone.
    bool init() override;

    /// Today's tasks, all of them `CarnivalDataDaily`.
    CarnivalData getCarnivalData() const override { return todaysTasks; }
    /// Tasks that the table lacks are left out.
    void setCurrentDailys(const std::vector<DailyCarnivalInfo>& dailys);

    int getCurrentCredit() const { return currentCredit; }
    void setCurrentCredit(int credit) { currentCredit = credit; }
    /// That of today's last box.
    int getTotoalCredit() const { return totalCredit; }
    void setTotoalCredit(int credit) { totalCredit = credit; }

    /// Today's group of boxes.
    int getBoxID() const { return boxId; }
    void setBoxID(int id);
    /// By box type.
    const std::vector<int>& getUnreceivedBox() const { return unreceived; }
    void setUnreceivedBox(std::vector<int> boxTypes) { unreceived = std::move(boxTypes); }

    /// The cheapest box first.
    CarnivalBoxInfoState getBoxInfo() const;
    /// No box can be claimed at present.
    bool isFinishDailyCarnival() const;

    Event<> dataChanged;

private:
    bool loadCellImg();
    bool loadDailyData();
    bool loadDailyBoxData();

    std::map<int, std::string> taskImages;
    std::map<int, std::shared_ptr<CarnivalDataDaily>> tasks;
    std::vector<CarnivalBox> boxRows;

    CarnivalData todaysTasks;
    std::vector<CarnivalBox> todaysBoxes;
    std::vector<int> unreceived;
    int currentCredit = 0;
    int totalCredit = 0;
    int boxId = -1;
};

/// The order of the list: what is in progress, what is finished, the rest, and gaps last.
void sort_daily_tasks(CarnivalData& tasks);

} // namespace qelvo
