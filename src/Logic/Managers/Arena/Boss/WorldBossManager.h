#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Logic/Carnival/CarnivalEnterFigure.h"
#include "Logic/Managers/Arena/Boss/WorldBossData.h"

#include <optional>
#include <vector>

namespace qelvo {

/// The world boss: a row of bosses on the street map that players fight with own, borrowed and rented pets.
/// The server pushes the state of the event in five notifications, each of which replaces its record whole;
/// references that the getters hand out show the new values then.
///
/// Bosses are named by their index in the settings. The server calls them index + 1.
class WorldBossManager : private virtual FinalClass<WorldBossManager, true> {
public:
    static constexpr int teamSize = 3;
    static constexpr int teamIsFull = -100;

    Event<> rankInfoChanged;
    Event<> easyChangeDataChanged;
    Event<> helpPlayerChanged;
    /// The settings have a new version. Raised while the old ones are still in place.
    Event<> setingChanged;
    Event<> conquerorChanged;

    WorldBossManager();

    /// Starts listening to the server's notifications.
    void init();

    // The way in.

    /// The marker for the street map. Its position is (latitude, longitude) in whole degrees.
    const CarnivalEnterFigure& getWorldBossEnter() const { return enter; }
    void initWorldBossEnter();
    /// Asks the server whether the player may come in, and opens the choice of bosses if so.
    void onClickWorldBoss() { requestCheckEnter(); }
    /// The character level that it takes.
    int getEnterLevel() const { return enterLevel; }
    /// The event is running, as the server said when the player came in.
    bool getIsTimeStart() const { return isTimeStart; }
    /// False from the tap on a boss until its window has slid in; no other can be chosen meanwhile.
    bool getIsActionOver() const { return isActionOver; }
    void setIsActionOver(bool over) { isActionOver = over; }

    // The state of the event.

    const WorldBossSeting& getWorldBossSeting() const { return seting; }
    const WorldBossConqueror& getWorldBossConqueror() const { return conqueror; }
    const WorldBossHelpPlayer& getWorldBossHelpPlayer() const { return helpPlayer; }
    const WorldBossEasyChangeData& getWorldBossEasyChangeData() const { return easyChangeData; }
    const std::vector<RankRewardInfo>& getRankReward() const { return rankReward; }
    // These store what the notifications bring, and raise no event.
    void setBossInfoList(const ResponseWorldBossSeting& news);
    void setConqueror(const ResponseWorldBossConqueror& news);
    void setHelpPlayer(const ResponseWorldBossPlayer& news) { helpPlayer = news; }
    void setEasyChangeData(const ResponseEasyChangeData& news) { easyChangeData = news; }
    void setRankReward(const ResponseRankReward& news) { rankReward = news.get_reward_list(); }

    /// -1 before the first choice.
    int getNowSelectBossIdx() const { return nowSelectBossIdx; }
    void setNowSelectBossIdx(int index) { nowSelectBossIdx = index; }
    /// Nothing when the settings have no such boss.
    std::optional<BossInfo> findBoss(int index) const;
    /// Nothing when the server hasn't told about the player and this boss.
    std::optional<EasyChangedataBossList> findProgress(int index) const;
    bool isBossMeet(int index) const;
    /// Empty when there is no such boss.
    std::vector<StarReward> getStarReward(int index) const;

    /// How often the conqueror, or one of the helpers, will still lend pets.
    int getConquerorTimesLeft() const;
    int getHelperTimesLeft(long long playerId) const;
    /// In diamonds; -1 when the server has named no prices.
    int getNextFightPrice() const;
    int getNextRefreshPrice() const;
    // Each tells the player how it went. What it changes arrives as notifications.
    void requestBuyFights() const;
    void requestFreeRefresh() const;
    void requestDiamondRefresh() const;

    // The ranking.

    void requestRankInfo();
    int getRankListSize() const { return static_cast<int>(rankList.size()); }
    /// Nobody, with id -1, for an index outside the list.
    const worldBossRankPlayerList& getRankListAtindex(int index) const;

    // The team. It stays from one fight to the next.

    /// Adds the member at the first free position, which it returns and writes into `member`. For a pet that
    /// stands at position p already it returns ~p; for a fourth one `teamIsFull`, after a toast.
    int setFightTeam(FightTeam& member);
    void delFightTeamByPos(int pos);
    void cancaleFightTeam(int pos) { delFightTeamByPos(pos); }
    void clearFightTeam() { fightTeam.clear(); }
    /// Either position may be empty. Afterwards the members are in the order of their positions.
    void fightTeamSwap(int posA, int posB);
    /// Leaves `member` as it is for an empty position.
    void getFightTeamByPos(FightTeam& member, int pos) const;
    const std::vector<FightTeam>& getFightTeam() const { return fightTeam; }
    /// In coins, for all members together.
    int getRentnumber() const;
    /// Character, this team and the worn title together.
    int getFightPoint() const;

    // The challenge.

    /// Fights the selected boss with the team, and comes back to the choice of bosses afterwards.
    void requestBossFight();
    /// Whether the last challenge was won.
    bool getFightResult() const { return won; }
    // What it brought. A part that the last reply lacked is still that of an earlier one.
    const ResponseReward& getAllReward() const { return allReward; }
    const ResponseRewardCommon& getCommonReward() const { return commonReward; }
    const ResponseRequireReward& getRequireAward() const { return requireAward; }

private:
    void addNotificationProcessor();
    void requestCheckEnter();

    bool onFightReply(const ResponseWorldBossFight& reply);
    void takeReward(const ResponseReward& reward) const;
    void handleStarAward(const ResponseRequireReward& granted) const;

    CarnivalEnterFigure enter;
    int enterLevel = 0;
    bool isTimeStart = true;
    bool isActionOver = true;

    WorldBossSeting seting;
    WorldBossConqueror conqueror = WorldBossConqueror().set_player_id(-1);
    WorldBossHelpPlayer helpPlayer;
    WorldBossEasyChangeData easyChangeData;
    std::vector<RankRewardInfo> rankReward;
    std::vector<worldBossRankPlayerList> rankList;

    int nowSelectBossIdx = -1;
    std::vector<FightTeam> fightTeam;

    bool won = false;
    ResponseReward allReward;
    ResponseRewardCommon commonReward;
    ResponseRequireReward requireAward;
};

/// "Open from ... to ...", for the hours of the settings.
std::string world_boss_hours();

} // namespace qelvo
