#include "desktop/Driver/Driver.h"

#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Desktop/Screenshot.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "desktop/Driver/Monkey.h"
#include "desktop/Driver/Target.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <malloc.h>

using namespace qelvo;

namespace desktop {

namespace {

constexpr double longestFight = 600;

bool is_everyday(const std::string& line) {
    for (const char* beginning :
        {"create window ", "destroy window ", "switch to scene ", "No sound: ", "set map moving pos:"})
        if (line.starts_with(beginning))
            return true;
    return false;
}

bool is_fighting() {
    return client().sceneManager.getRunningSceneName() == "fight";
}

Step open_window(const Words& words) {
    std::vector<long long> args;
    for (size_t i = 1; i < words.size(); ++i) {
        if (!to_number(words[i]))
            return {};
        args.push_back(std::stoll(words[i]));
    }
    // Inside a frame, as after a tap, so that the frame's time includes it.
    return {[name = words[0], args, isOpen = std::make_shared<bool>()](double) {
        if (!*isOpen)
            engine::MainQueue::instance().post(
                [name, args, isOpen] { *isOpen = client().uiSystem.openWnd(name, args) != nullptr; });
        return std::exchange(*isOpen, false);
    }};
}

void print_resident_memory() {
    const auto heap = mallinfo2();
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("VmRSS:"))
            std::fprintf(stderr, "memory: %ld kB, of which %zu kB are allocated\n",
                std::stol(line.substr(line.find(':') + 1)), (heap.uordblks + heap.hblkhd) / 1024);
}

} // namespace

bool Driver::add(const std::vector<ScriptLine>& script, int restarts) {
    for (const ScriptLine& line : script) {
        Step step = parse(split_words(line.text));
        if (!step) {
            std::fprintf(stderr, "run: %s%s: no such step\n", line.place.c_str(), line.text.c_str());
            outcome = Outcome::failed;
            return false;
        }
        if (restarts == 0 || line.text.starts_with("allow "))
            steps.push_back({line, std::move(step)});
        else if (line.text == "restart")
            --restarts;
    }
    return true;
}

void Driver::hearLogLine(const std::string& line) {
    const std::lock_guard lock(logMutex);
    if (!is_everyday(line))
        loggedFaults.push_back(line);
}

std::string Driver::takeLoggedFault() {
    const std::lock_guard lock(logMutex);
    std::string faults;
    for (const std::string& line : std::exchange(loggedFaults, {})) {
        const auto isInIt = [&line](const std::string& piece) { return line.find(piece) != line.npos; };
        if (std::none_of(allowed.begin(), allowed.end(), isInIt) && faults.find(line) == faults.npos)
            faults += "\n  " + line;
    }
    return faults;
}

bool Driver::beforeFrame(double seconds) {
    if (!isIdle()) {
        played += seconds;
        waited += is_fighting() && played < longestFight ? 0 : seconds;
    }
    if (const std::string faults = takeLoggedFault(); !faults.empty() && !outcome)
        fail("the log says:" + faults);

    if (astray) {
        astray->seconds += seconds;
        astray->windows.merge(stacked_windows());
    }

    while (!steps.empty() && !outcome) {
        const auto& [line, step] = steps.front();
        if (!astray && (line.text == "try" || line.text.starts_with("monkey ")))
            astray = Astray();
        if (!step.advance(played) && !givesUp()) {
            if (waited >= step.patience || (step.complaint && played >= step.patience))
                fail(step.complaint
                         ? step.complaint()
                         : "nothing for " + std::to_string(static_cast<int>(step.patience)) + " seconds");
            break;
        }
        steps.pop_front();
        played = waited = 0;
    }
    return !outcome;
}

/// Between `try` and `anyway`: passes over an expectation, and over all that is left behind any other step.
bool Driver::givesUp() {
    const Step& step = steps.front().step;
    const bool isExpectation = step.complaint != nullptr;
    if (!isTrying || (isExpectation ? played : waited) < std::min(step.patience, isExpectation ? 0.5 : 15))
        return false;
    while (!isExpectation && steps.size() > 1 && steps[1].line.text != "anyway")
        steps.pop_front();
    return true;
}

void Driver::afterFrame() {
    if (!wantsPicture())
        return;
    std::error_code error;
    std::filesystem::create_directories(picture.parent_path(), error);
    if (!write_screenshot(engine::Director::instance().getFrameSize(), picture)) {
        std::fprintf(stderr, "run: can't write %s\n", picture.c_str());
        outcome = Outcome::failed;
    }
    picture.clear();
}

Driver::Outcome Driver::end() {
    // Off the tour's way the game may end: by a button, or after a reply that it can't bear.
    if (astray) {
        std::fprintf(stderr, "astray: %.0f s in %s\n", astray->seconds,
            join_words({astray->windows.begin(), astray->windows.end()}).c_str());
    } else if (!steps.empty() && !outcome) {
        std::fprintf(stderr, "run: the game ended before: %s\n", presentStep().c_str());
        outcome = Outcome::failed;
    }
    return outcome.value_or(Outcome::done);
}

void Driver::fail(const std::string& why) {
    outcome = Outcome::failed;
    std::fprintf(stderr, "run: %s: %s\nOn the screen, topmost first:\n%s", presentStep().c_str(), why.c_str(),
        describe_stage().c_str());
    if (!pictures.empty()) {
        picture = pictures / "failed.png";
        std::fprintf(stderr, "See %s\n", picture.c_str());
    }
}

Step Driver::parse(const Words& all) {
    if (all.empty())
        return {};
    const std::string& verb = all.front();
    const Words words(all.begin() + 1, all.end());
    if (verb == "if" || verb == "while" || verb == "till" || verb == "repeat")
        return parseBranch(verb, words);
    for (Step step : {parseOwn(verb, words), read_gesture(verb, words), read_expectation(verb, words),
             read_monkey_step(verb, words)})
        if (step)
            return step;
    return readOthers ? readOthers(verb, words) : Step();
}

/// "NAME: STEP", where the step may be several, joined by "then".
Step Driver::parseBranch(const std::string& verb, const Words& words) {
    if (words.empty() || !words[0].ends_with(':'))
        return {};
    const std::string name = words[0].substr(0, words[0].size() - 1);
    std::vector<Step> body;
    for (auto begin = words.begin(); begin != words.end();) {
        const auto end = std::find(begin + 1, words.end(), "then");
        if (!body.emplace_back(parse({begin + 1, end})))
            return {};
        begin = end;
    }

    const auto isThere = read_expectation("until", {name}).advance;
    const int times = verb == "if" ? 1 : verb == "repeat" ? std::atoi(name.c_str()) : -1;
    const auto goesOn = [=](int round) {
        return round != times && (verb == "repeat" || isThere(0) != (verb == "till"));
    };
    return {[=, left = std::deque<Step>(), round = 0, began = 0.0](double seconds) mutable {
                if (left.empty()) {
                    if (!goesOn(round++))
                        return true;
                    left.assign(body.begin(), body.end());
                    began = seconds;
                }
                if (left.front().advance(seconds - began)) {
                    left.pop_front();
                    began = seconds;
                }
                return false;
            },
        300};
}

Step Driver::parseOwn(const std::string& verb, const Words& words) {
    const std::string rest = join_words(words);
    if (const auto duration = to_number(rest); verb == "wait" && duration)
        return {[duration](double seconds) { return seconds >= *duration; }, *duration + 1};
    if (verb == "open" && !words.empty())
        return open_window(words);
    if (verb == "close" && words.size() == 1)
        return Step::once([rest] { client().uiSystem.closeWnd(rest); });
    if (verb == "shot" && !words.empty())
        return {[this, rest, asked = false](double) mutable {
            if (!asked)
                picture = pictures / (rest.ends_with(".png") ? rest : rest + ".png");
            return std::exchange(asked, true);
        }};
    if (verb == "allow" && !words.empty())
        return Step::once([this, rest] { allowed.push_back(wanted_text(rest)); });
    if (!words.empty())
        return {};

    if (verb == "try" || verb == "anyway")
        return Step::once([this, verb] {
            isTrying = verb == "try";
            engine::Director::instance().touches().cancelAll();
        });
    if (verb == "names")
        return Step::once([] { std::fputs(describe_stage().c_str(), stderr); });
    if (verb == "memory")
        return Step::once(print_resident_memory);
    if (verb == "restart" || verb == "quit")
        return Step::once([this, verb] { outcome = verb == "quit" ? Outcome::done : Outcome::restart; });
    return {};
}

} // namespace desktop
