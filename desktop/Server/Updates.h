#pragma once

#include "desktop/Server/HttpServer.h"

#include <string>
#include <vector>

namespace qelvo::desktop {

class GameServer;

struct GameVersion {
    std::string name;
    HttpAnswer package; // a zip file
};

/// Lets the server offer newer versions of the game's files, oldest first. A client gets those that come
/// after its own, or all of them.
void offer_updates(GameServer& server, const std::vector<GameVersion>& versions);

} // namespace qelvo::desktop
