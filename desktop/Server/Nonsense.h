#pragma once

#include "desktop/Server/GameServer.h"

namespace qelvo::desktop {

/// A server that talks nonsense in good envelopes: now and then a reply or its news lose keys, get values of
/// another type, numbers at their ends or unknown ids, and lists that are empty, doubled or long.
GameServer::Fault nonsense(long long seed);

} // namespace qelvo::desktop
