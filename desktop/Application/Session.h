#pragma once

#include "desktop/Driver/Driver.h"
#include "desktop/Driver/FrameTimes.h"

#include <filesystem>
#include <memory>
#include <string>

namespace qelvo::desktop {
class World;
}
namespace qelvo::engine {
class Window;
}

namespace desktop {

/// What a desktop adds to a phone for one run of the game: a world to play in, another clock, and hands.
/// Its settings are the Java side's system properties, which tools/play sets.
///
/// At speed 0 time passes in steps: see SteppedTime.h.
class Session {
public:
    /// Before the game is launched.
    explicit Session(qelvo::engine::Window& window);
    ~Session();

    /// Once it has been launched. False, with a line that says why, when there is nothing to play.
    bool begin(const std::filesystem::path& caches, const std::filesystem::path& files);
    /// False once the game should end.
    bool beforeFrame();
    void afterFrame();
    Driver::Outcome end();

private:
    bool isStepped() const { return speed == 0; }
    void offerHands();
    void awaitNextPicture() const;

    qelvo::engine::Window& window;
    std::unique_ptr<qelvo::desktop::World> world; // null with a server of the player's own
    Driver driver;
    Driver hands; // for the keys and the wheel
    std::unique_ptr<FrameTimes> times;
    std::filesystem::path rememberedFile;
    double speed = 1;
    double lastFrame = 0; // by the game's clock
};

} // namespace desktop
