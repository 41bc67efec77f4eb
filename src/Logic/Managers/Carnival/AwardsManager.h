#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/IO/File/TabFile/TabFileUnionKey.h"
#include "Logic/Award/Award.h"
#include "Logic/Award/AwardModule.h"

#include <functional>

namespace qelvo {

struct ResponseAward;
struct ResponseAwardList;

/// The inbox: awards and messages that wait on the server until the player fetches them.
class AwardsManager : private virtual FinalClass<AwardsManager, true> {
public:
    /// False when one of its two tables is missing; the inbox then stays empty.
    bool init();

    const AwardList& getAwardList() const { return awards; }
    /// Some award can be collected.
    bool hasNewAward() const;
    AwardCellInfo createAwardCellInfo(const std::shared_ptr<const Award>& award) const;

    /// Collects an award or deletes a message. `onReply` gets a ResponseAward::Ret.
    void requestAward(long long awardId, std::function<void(int ret)> onReply);

    /// What missions give, by reward id and a running number from 1.
    const TabFileUnionKey& getRewardTable() const { return rewardTable; }

    /// The server has sent the whole inbox anew.
    Event<const AwardList&> awardListChanged;
    /// The list still holds the award while this fires.
    Event<long long> awardRemoved;
    Event<> awardsNotice;
    /// With `hasNewAward`.
    Event<bool> newAwardStateChanged;

private:
    void setAwards(const ResponseAwardList& news);
    void applyReply(const ResponseAward& reply);
    std::string describe(const Award& award) const;

    AwardModule module;
    AwardList awards;
    TabFileUnionKey rewardTable;
};

} // namespace qelvo
