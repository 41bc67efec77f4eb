#pragma once

#include "desktop/Driver/Script.h"
#include "desktop/Driver/Step.h"

#include <deque>
#include <filesystem>
#include <mutex>
#include <set>
#include <string>

namespace desktop {

/// Plays the game in place of a player, one step after another:
///
///     until selectedCell; tap onClickBtnQuickLogin; until uibasecamp; wait 2; shot camp.png; quit
///
/// docs/tours.md lists the steps.
class Driver {
public:
    /// Where `shot` and a failed step leave their pictures.
    std::filesystem::path pictures;
    /// Understands steps that aren't the driver's own.
    std::function<Step(const std::string& verb, const Words& words)> readOthers;

    /// Puts steps behind those that wait, leaving out all up to the `restarts`th restart. False when one
    /// can't be understood.
    bool add(const std::vector<ScriptLine>& script, int restarts = 0);
    bool isIdle() const { return steps.empty(); }

    /// Fails the present step, unless the line is an everyday one or a step has allowed it. From any thread.
    void hearLogLine(const std::string& line);

    /// Does what is due before a frame that comes so much of the game's time after the last one. False once
    /// the game should end.
    bool beforeFrame(double seconds);
    /// Whether the next frame has to be drawn, also when it is the last.
    bool wantsPicture() const { return !picture.empty(); }
    /// Takes the picture, when a frame has been drawn and isn't shown yet.
    void afterFrame();
    /// "" without one.
    std::string presentStep() const {
        return steps.empty() ? "" : steps.front().line.place + steps.front().line.text;
    }

    enum class Outcome { done, failed, restart };
    /// Failed also when the game ended too early; the error output says why.
    Outcome end();

private:
    struct Entry {
        ScriptLine line;
        Step step;
    };

    /// What was played since the first `try` or `monkey`.
    struct Astray {
        double seconds = 0;
        std::set<std::string> windows;
    };

    Step parse(const Words& words);
    Step parseBranch(const std::string& verb, const Words& words);
    Step parseOwn(const std::string& verb, const Words& words);
    bool givesUp();
    std::string takeLoggedFault();
    void fail(const std::string& why);

    std::deque<Entry> steps;
    double played = 0, waited = 0; // seconds since the first step began; the latter without fights
    std::filesystem::path picture; // to be taken
    std::optional<Outcome> outcome;
    bool isTrying = false;
    std::optional<Astray> astray;

    std::mutex logMutex;
    std::vector<std::string> allowed, loggedFaults;
};

} // namespace desktop
