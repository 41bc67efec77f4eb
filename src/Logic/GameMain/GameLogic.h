#pragma once

namespace qelvo {

class PropertiesFile;

// The three steps that load the game, in this order. Managers read what earlier ones have loaded, so the
// order inside each is fixed as well. A table that can't be loaded is logged, and the game goes on without
// it.

void initGameLogics();
void initScenes();
/// Applies what the player and the settings file have chosen, and starts what watches over the game.
void initOthers(const PropertiesFile& settings);

} // namespace qelvo
