/*
 * Gives the street tests short ways to the neighbours' manager, to the ids of made-up players and
 * into the world map. All of them but id_of need a running Game.
 */
#pragma once

#include "Logic/Map/WorldMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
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
    // The wait lets the first search be answered, so tests can count requests from here.
    return game.play("scene world; wait 2");
}

} // namespace qelvo
