#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"

#include <vector>

namespace qelvo {

/// The player's run up the endless tower, floor after floor.
class EndlessMission {
public:
    /// Of the present floor.
    int getMissionID() const { return missionId; }
    void setMissionID(int id) { missionId = id; }
    /// Floors cleared in this run.
    int getMissionCount() const { return missionCount; }
    void setMissionCount(int count) { missionCount = count; }
    /// From the first cleared floor until one is lost or the day is over.
    bool isClimbing() const { return missionCount > 0; }
    bool isHaveNextMission() const { return haveNext; }
    void setNextMission(bool have) { haveNext = have; }
    /// The highest floor ever cleared.
    int getHistoricalMax() const { return historicalMax; }
    void setHistoricalMax(int floor) { historicalMax = floor; }

    /// Runs that the player may still begin, and what one costs.
    int getRemainTimes() const { return remainTimes; }
    void setRemainTimes(int times) { remainTimes = times; }
    int getCostVP() const { return costVP; }
    void setCostVP(int cost) { costVP = cost; }

    // What the player has chosen for the next floor; 0 is nothing yet.
    int getEnemyType() const { return enemyType; }
    void setEnemyType(int type) { enemyType = type; }
    int getSelfAdditionType() const { return selfAdditionType; }
    void setSelfAdditionType(int type) { selfAdditionType = type; }

    /// The gains on offer, and the sum of those chosen so far.
    std::vector<ResponseAdditionOption>& getSelfAdditionOptions() { return options; }
    const std::vector<ResponseAdditionOption>& getSelfAdditionOptions() const { return options; }
    ResponseAdditionProperty& getSelfAdditionProperty() { return property; }
    const ResponseAdditionProperty& getSelfAdditionProperty() const { return property; }

    // A run may begin with a sweep of the floors up to the slaughter maximum.
    bool getCanSlaughter() const { return canSlaughter; }
    void setCanSlaughter(bool can) { canSlaughter = can; }
    int getSlaughtMax() const { return slaughtMax; }
    void setSlaughtMax(int floor) { slaughtMax = floor; }
    bool canEnterSlaughterMissionEndless() const { return canSlaughter && !isClimbing() && remainTimes > 0; }

private:
    int missionId = 0;
    int remainTimes = 0;
    int costVP = 0;
    int enemyType = 0;
    int selfAdditionType = 0;
    int missionCount = 0;
    bool haveNext = false;
    bool canSlaughter = false;
    int historicalMax = 0;
    int slaughtMax = 0;
    std::vector<ResponseAdditionOption> options;
    ResponseAdditionProperty property;
};

} // namespace qelvo
