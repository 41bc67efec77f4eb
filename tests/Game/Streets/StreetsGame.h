#pragma once

#include "Logic/Map/WorldMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"
#include "desktop/Server/World/Roster.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace qelvo {

using Trait = desktop::MadeUpPlayer::Trait;

inline long long id_of(Trait trait) {
    return desktop::made_up_player(trait).id;
}

inline NearbyPlayerManager& nearby() {
    return client().nearbyPlayerManager;
}

/// Past the star diagram, whose land can't be tapped without GL.
inline bool go_to_streets(Game& game) {
    client().worldMapManager.switchToWorldSceneWithLocation(desktop::home, 9);
    return game.play("scene world; wait 2");
}

/// The bodies of the requests to a path so far.
inline std::vector<std::string> requests(Game& game, const std::string& path) {
    std::vector<std::string> bodies;
    for (const desktop::GameCall& call : game.world.getServer().calls())
        if (call.path == path)
            bodies.push_back(call.body);
    return bodies;
}

/// From now on the path is answered with this text.
inline void answer(Game& game, const std::string& path, std::string body) {
    game.world.getServer().on(path, desktop::GameReply{.body = std::move(body)});
}

} // namespace qelvo
