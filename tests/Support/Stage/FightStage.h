#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Logic/Fight/FightController.h"

#include <cstdint>
#include <functional>
#include <span>

namespace qelvo {

namespace engine {
class Node;
}

/// Just enough of the game to play fights, without GL, Java or server: the sample tables, a player, the fight
/// scene, and an empty scene "basecamp" to come from. Unlike with Game, any number can follow each other in
/// one process, and frames have any length. Formulas give the sum of their arguments.
class FightStage {
public:
    FightStage();
    ~FightStage();

    FightController& controller() const;
    /// What the fighters stand on.
    engine::Node& field() const;
    bool isInFightScene() const;

    /// Loads the fight, with souls; the caller may subscribe before `controller().enterFight()`.
    bool load(const ResponseFightBody& script, int mapId = 1);

    void frame();
    void play(float seconds);
    /// False when `seconds` of real time have passed first.
    bool playUntil(const std::function<bool()>& done, float seconds = 900);
    /// Enters the fight that is loaded, and plays until it has left its scene by itself.
    bool playThrough();

    float frameLength = 1.f / 60;
};

/// A script that no server would send, made of these bytes: any command and action, on any slot, in any
/// order.
ResponseFightBody wild_script(std::span<const uint8_t> bytes);

} // namespace qelvo
