#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Time/Durations.h"
#include "Logic/Managers/Arena/LegionWarData.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace qelvo {

/// The legion war. The world is divided into legions, territories around fixed places, which the server sets
/// against each other in pairs. Players fight members of the enemy legion, and then its leader.
///
/// Nothing here is ever cleared: later replies and notifications overwrite it. Legion ids are -1 for none.
class LegionWarManager : private virtual FinalClass<LegionWarManager, true> {
public:
    Event<> awardsEvent;
    Event<> generalInfoEvent;
    /// The two sides of a war have arrived.
    Event<> detailEvent;
    /// The server has answered the wish for another legion, with yes or no.
    Event<> resetLegionEvent;

    /// Reads the legion table, which is placed on the star diagram: that one's `init` comes first.
    bool init();

    // The legions.

    /// In the order of the table.
    const std::vector<LegionInfo>& getLegionInfos() const { return legions; }
    /// Empty for an unknown id.
    std::string getLegionName(int legionId) const;

    /// Asks which legion the player belongs to at the last known place, and who fights whom.
    void requestLegionWarGeneralInfo();
    int getCurrentLegionId() const { return currentLegionId; }
    int getEnemyLegionId(int legionId) const;
    const std::vector<LegionRank>& getLegionRanks() const { return legionRanks; }
    bool getIsLegionWarBegins() const { return warBegun; }
    bool getIsFirstTime() const { return firstTime; }

    /// Offers the legion that the server proposed, or tells why there is no changing.
    void requestResetLegion();
    bool getCanChangeLocation() const { return canChangeLocation; }
    void setCanChangeLocation(bool can) { canChangeLocation = can; }
    void setFailToChangeReason(FailChangeReason reason) { failChangeReason = reason; }

    // The war that the player looks at.

    int getSelectedLegionId() const { return selectedLegionId; }
    void setSelectedLegionId(int legionId) { selectedLegionId = legionId; }
    /// Asks for the war of the selected legion. It arrives as a notification, unless the server refuses.
    void requestEnterLegionWar(const std::function<void()>& onRefused = {});
    /// When the window last asked for it, by the device's clock.
    MilliSeconds getLastRequestRefreshTime() const { return lastRequestRefreshTime; }
    void setLastRequestRefreshTime(MilliSeconds time) { lastRequestRefreshTime = time; }

    bool getOnGoing() const { return onGoing; }
    void setOnGoing(bool going) { onGoing = going; }
    /// The server's words about the war.
    const std::string& getLegionWarInfo() const { return warInfo; }
    void setLegionWarInfo(std::string info) { warInfo = std::move(info); }
    const std::vector<LegionWarDetail>& getLegionWarDetail() const { return details; }
    void setLegionWarDetail(std::vector<LegionWarDetail> sides) { details = std::move(sides); }
    const LegionWarSelf& getLegionWarSelfInfo() const { return self; }
    void setLegionWarSelfInfo(LegionWarSelf info) { self = std::move(info); }
    LegionFightType getLegionFightType() const { return fightType; }
    void setLegionFightType(LegionFightType type) { fightType = type; }

    void requestLegionWarAwards();
    /// The one for winning first, then those by rank.
    const std::vector<LegionWarAward>& getLegionWarAwards() const { return awards; }

    // Fights.

    /// Fights the next opponent, and comes back to the war's window afterwards. Buff 0 buys none.
    void requestLegionFight(int buffId);
    /// The last fight against a player. Without title experience the series is 1. Always true.
    bool getFightPlayerResult(bool& won, int& coin, int& seriesId, int& exp) const;
    /// The last fight against a leader. Always true.
    bool getFightLeaderResult(bool& won, int& damage, int& score) const;
    const LegionWarFightAward& getFightAward() const { return fightAward; }
    void setFightAward(LegionWarFightAward award) { fightAward = std::move(award); }
    /// For the fight overlay: the buff of the last fight.
    const std::vector<LegionBuff>& getLegionBuffs() const { return legionBuffs; }
    void updateLegionWarBuff(const LegionBuff& buff) { legionBuffs = {buff}; }

private:
    const LegionInfo* findLegion(int legionId) const;
    void setGeneralInfo(const ResponseLegionWarGeneralInfo& reply);
    void resetLegion();
    bool onFightReply(const ResponseLegionWarFight& reply);

    std::vector<LegionInfo> legions;
    std::vector<std::pair<int, int>> warPairs;
    std::vector<LegionRank> legionRanks;
    int currentLegionId = -1;
    bool warBegun = false;
    bool firstTime = true;

    int newLegionId = -1;
    bool canChangeLocation = false;
    FailChangeReason failChangeReason{};

    int selectedLegionId = -1;
    MilliSeconds lastRequestRefreshTime{0};
    bool onGoing = false;
    std::string warInfo;
    std::vector<LegionWarDetail> details;
    LegionWarSelf self;
    LegionFightType fightType{};
    std::vector<LegionWarAward> awards;

    bool fightWon = true;
    LegionWarFightAward fightAward;
    int fightDamage = 0, fightScore = 0;
    std::vector<LegionBuff> legionBuffs;
};

} // namespace qelvo
