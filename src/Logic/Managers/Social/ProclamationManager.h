#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo {

struct ProclamationMessage {
    long long id = -1;
    std::string title;
    std::string content;
};

/// What the operators proclaim to all players. A new list opens its window by itself, once the player is in
/// the camp and nothing else claims the screen.
class ProclamationManager : private virtual FinalClass<ProclamationManager, true> {
public:
    void init();

    Event<> proclamationUpdatedEvent;
    Event<> proclamationClosedEvent;

    void setProclamationMessage(const std::vector<ProclamationMessage>& list) { proclamations = list; }
    void setNeedShowProclamation(bool need) { needShow = need; }
    int getProclamationMessageListSize() const { return static_cast<int>(proclamations.size()); }
    /// The index has to be below the size.
    const ProclamationMessage& getProclamationMessageByIdx(int index) const { return proclamations[index]; }

    // The heights of the window's rows; 0 for one that wasn't measured.
    void setHeightMap(int row, int height) { heights[row] = height; }
    int getHeightMapByIndex(int row) const;

    /// Asks for what stands on the server's board now.
    void requestBoard(std::function<void(const ProclamationMessage&)> onReply) const;

private:
    void openProclamationWnd();

    std::vector<ProclamationMessage> proclamations;
    bool needShow = false;
    std::map<int, int> heights;
    Subscriptions subscriptions;
};

} // namespace qelvo
