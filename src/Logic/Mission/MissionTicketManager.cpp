/*
 * Keeps one record for each ticket type in a list, which both methods search from the front.
 */
#include "Logic/Mission/MissionTicketManager.h"

namespace qelvo {

const MissionTicket& MissionTicketManager::getMissionTicket(int type) const {
    for (const MissionTicket& ticket : tickets)
        if (ticket.type == type)
            return ticket;

    // Static, so that the returned reference stays valid after the call.
    static const MissionTicket none;
    return none;
}

void MissionTicketManager::pushMissionTicket(const MissionTicket& ticket) {
    for (MissionTicket& known : tickets) {
        if (known.type == ticket.type) {
            known = ticket;
            return;
        }
    }
    tickets.push_back(ticket);
}

} // namespace qelvo
