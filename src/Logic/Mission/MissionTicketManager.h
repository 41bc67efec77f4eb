#pragma once

namespace qelvo {

/// The tickets that the player holds for special missions. None so far.
class MissionTicketManager {};

} // namespace qelvo
