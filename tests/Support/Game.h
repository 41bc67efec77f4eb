#pragma once

#include "Support/Files/TempDir.h"
#include "desktop/Driver/Driver.h"
#include "desktop/Server/World/World.h"

#include <functional>
#include <string>

namespace qelvo {

/// The whole game with its Java side and the stand-in world, as tours play it but without GL, for tests and
/// benchmarks that need to look inside. A process has room for only one.
class Game {
public:
    /// Starts it and plays these steps.
    explicit Game(const std::string& steps = "play ways/camp");
    ~Game();

    /// Steps of docs/tours.md. False, with the reason on the error output, when one fails.
    bool play(const std::string& steps);
    void frame();
    /// Frames until `done` says so, or for a minute of the game's time: false then.
    bool playUntil(const std::function<bool()>& done);

    /// What the world knows of the player. The next reply tells the game of changes.
    desktop::Account& account();

    TempDir home;
    desktop::World world;

private:
    ::desktop::Driver driver;
};

} // namespace qelvo
