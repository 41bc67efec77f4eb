#pragma once

#include <deque>
#include <functional>
#include <string>

namespace desktop {

/// Plays the game in place of a player, one step after another:
///
///     until selectedCell; tap onClickBtnQuickLogin; until uibasecamp; wait 2; shot camp.png; quit
///
/// The README lists the steps. Times are those of the game's clock.
class Driver {
public:
    /// False when a step can't be understood.
    bool read(const std::string& steps);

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
        double patience; // seconds
    };

    Action parse(const std::string& verb, const std::string& rest);
    Action tap(const std::string& place);
    void fail(const std::string& what);

    std::deque<Step> steps;
    double startedAt = -1; // the first step
    std::string picture;   // to be taken
    bool quitting = false, failed = false;
};

} // namespace desktop
