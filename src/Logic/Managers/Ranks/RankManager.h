#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"
#include "Foundation/Time/Durations.h"
#include "Logic/Managers/Ranks/RankAwardModule.h"
#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"

#include <array>
#include <string>
#include <vector>

namespace qelvo {

struct PetAndMaterialShow;
struct ResponseCreditExchange;
struct ResponseGetCreditGift;
struct ResponseLookCreditGift;
struct ResponsePowerRankList;

/// A place in the power ranking.
struct PowerRankInfo {
    long long playerId = 0;
    bool isMine = false;
    std::string name;
    int rank = 0;
    int rankInTitle = 0;
    std::string avatar;
    std::string desc;
    int power = 0;
    int gender = 0;
    int male = 0, female = 0; // subordinates
    int totalCredit = 0;
    int deltaCredit = 0;
    RankTitle title = 0;
    SuperiorSubordinateRelationship relationship{};
};

/// An offer of the credit shop.
struct CreditExchangeInfo {
    int exchangeId = 0;
    int needCredit = 0;
    int maxTimes = 0, leftTimes = 0; // until the next reset
    long long endDate = 0;           // milliseconds since 1970
    std::string desc;
    std::string title;
    std::string icon;  // of an offer that is no pet
    int petTypeId = 0; // 0: it is none
    int star = 0;
    bool activity = false;  // it ends
    RankTitle minTitle = 0; // 0: for everybody
};

/// The ranking of all players by power, the titles that go with it, and what its credit buys.
class RankManager : private virtual FinalClass<RankManager, true> {
public:
    /// False when a table of texts is missing or empty.
    bool init();

    /// A new ranking has come in.
    Event<> powerRankListEvent;
    /// Places have changed, so the ranking held here is out of date.
    Event<> powerChartsChangedEvent;
    Event<> creditExchangeListEvent;
    /// With the server's code, after the rewards.
    Event<int> creditExchangeResultEvent;
    Event<const std::vector<PetAndMaterialShow>&> creditExchangeRewardsEvent;
    Event<const ResponseLookCreditGift&> lookCreditGiftEvent;
    Event<const ResponseGetCreditGift&> getCreditGiftEvent;

    // Titles

    /// How many places each title has, the highest first. Titles that a short list leaves out keep theirs,
    /// but no longer count in the total.
    void setPowerRankSize(const std::vector<int>& sizes);
    int getPowerRankSize(RankTitle title) const;
    /// The first and the last place of a title.
    void getPowerRankRange(RankTitle title, int& from, int& to) const;
    /// The place within its title. What lies behind all titles counts on in the last one.
    int convertTotalRankToTitleRank(RankTitle& title, int rank) const;
    int convertTitleRankToTotalRank(RankTitle title, int rank) const;

    // The ranking

    /// The one held here is older than ten minutes, or out of date.
    bool needRequestPowerRank() const;
    void requestPowerRankList(int from);
    const std::vector<PowerRankInfo>& getAllRankInfos() const { return ranks; }
    /// How many of them have a place in a title.
    int getAllPowerRankSize() const;
    const PowerRankInfo& getMyRankInfo() const { return myRank; }
    void setRankDesc(const std::string& desc) { myRank.desc = desc; }
    void setDeltaCredit(int credit) { myRank.deltaCredit = credit; }
    /// Where the rank window was closed.
    void setLastRankPage(int page) { lastRankPage = page; }
    int getLastRankPage() const { return lastRankPage; }

    const std::vector<RankAwardDesc>& getRankAwardDescVector() const {
        return texts.getRankAwardDescVector();
    }
    const std::vector<RankDescription>& getRankDescriptionVector() const {
        return texts.getRankDescriptionVector();
    }

    // Credit

    void requestCreditExchangeList();
    void requestCreditExchange(int exchangeId);
    std::vector<CreditExchangeInfo>& getCreditExchangeInfoList() { return offers; }
    /// Milliseconds since 1970.
    long long getNextResetExchangeTime() const { return nextResetTime; }
    /// Some are left, and the player's credit and title suffice.
    bool canExchange(const CreditExchangeInfo& offer) const;

    void requestLookCreditGift();
    /// Without diamonds it is the conqueror's gift.
    void requestGetCreditGift(bool useDiamond);

private:
    void storeRanking(const ResponsePowerRankList& reply);
    void renameOwnEntries();
    void applyExchange(const ResponseCreditExchange& reply);

    std::array<int, rankTitleCount> places = {10, 10, 10, 70};
    int totalPlaces = 100;
    std::vector<PowerRankInfo> ranks;
    PowerRankInfo myRank;
    Seconds lastReplyTime{0};
    int lastRankPage = 0;
    RankAwardModule texts;

    std::vector<CreditExchangeInfo> offers;
    long long nextResetTime = 0;

    Subscriptions subscriptions;
};

} // namespace qelvo
