#pragma once

#include <deque>
#include <functional>
#include <string>

namespace desktop {

/// Plays the game in place of a player, one step after another:
///
///     until selectedCell; tap onClickBtnQuickLogin; until uibasecamp; wait 2; shot camp.png; quit
///
/// The README lists the steps. Times are those of the game's clock without what long frames take too much, so
/// that animations come as far as a player would see them.
class Driver {
public:
    /// False when a step can't be understood. The clock runs `speed` times as fast as real time.
    bool read(const std::string& steps, double speed);

    /// Understands steps that aren't the driver's own. What it returns is called once a frame until it answers true.
    std::function<std::function<bool()>(const std::string& verb, const std::string& rest)> readOthers;

    /// Does what is due before a frame. False once the game should end.
    bool beforeFrame();
    /// Takes pictures, when a frame has been drawn and isn't shown yet.
    void afterFrame();

    /// False when something went wrong or the game ended too early; a line on the error output says what.
    bool end();

private:
    /// Called once a frame until it answers true.
    using Action = std::function<bool()>;
    struct Step {
        std::string text;
        Action action;
    };

    Action parse(const std::string& verb, const std::string& rest);
    void fail(const std::string& what);

    std::deque<Step> steps;
    double speed = 1;
    double lastFrame = 0; // by the game's clock
    double played = 0;    // seconds since the first step began
    std::string picture;  // to be taken
    bool quitting = false, failed = false;
};

} // namespace desktop
