#pragma once

#include "Foundation/FinalClass.h"

#include <vector>

namespace qelvo {

struct MissionTicket {
    int type = -1;
    int count = -1;
    int max = -1;
};

/// The tickets that the player holds for special missions.
class MissionTicketManager : private virtual FinalClass<MissionTicketManager, true> {
public:
    /// All -1 for a type that the server has never named.
    const MissionTicket& getMissionTicket(int type) const;
    /// Takes the place of what was known of this type.
    void pushMissionTicket(const MissionTicket& ticket);

private:
    std::vector<MissionTicket> tickets;
};

} // namespace qelvo
