#pragma once

#include "Core/Protocols/Messages/Carnival/Souls.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <functional>
#include <vector>

namespace qelvo {

/// A soul that waits to be collected, and who sent it.
using SoulPlayerListInfo = ResponseReceiveSoulList;

struct ExchangeSoulInfo {
    int ret = 0;
    int total = 0;
    int remain = 0;                  // sends left
    std::vector<long long> sendList; // players who have got theirs
    std::vector<SoulPlayerListInfo> receiveList;
};

/// Souls that players give to those whom they follow. It tells the player how each request went.
class ExchangeSoulManager : private virtual FinalClass<ExchangeSoulManager, true> {
public:
    void init() {}

    /// `soulInfoUpdated` follows.
    void requestExchangeSoulInfo();
    /// Collects the soul at this place of the list. `onReceived` gets the place that it had in the end.
    void requestReceiveSoul(int index, std::function<void(int index)> onReceived);
    void requestSendSoul(long long playerId, std::function<void()> onSent);

    const ExchangeSoulInfo& getExchangeSoulInfo() const { return info; }
    const std::vector<SoulPlayerListInfo>& getExchangeSoulReceiveList() const { return info.receiveList; }
    /// Its id is -1 when there is none.
    SoulPlayerListInfo getReceiveSoulListByIdx(int index) const;
    void removeReceiveSoulListByIdx(int index);
    bool isInSendList(long long playerId) const;
    void addSendList(long long playerId);
    void setRemain(int sends) { info.remain = sends; }

    Event<> soulInfoUpdated;

private:
    /// -1 when it is gone.
    int indexOfSoul(long long id) const;

    ExchangeSoulInfo info;
};

} // namespace qelvo
