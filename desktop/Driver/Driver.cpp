#include "desktop/Driver/Driver.h"

#include "Engine/Base/Clock.h"
#include "Engine/Controls/Control.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Desktop/Screenshot.h"
#include "Engine/Host/Host.h"
#include "Engine/Host/Jni.h"
#include "Engine/Nodes/Node.h"
#include "Foundation/Strings.h"
#include "Logic/Client.h"
#include "Logic/UI/UISystem.h"
#include "desktop/Driver/FindNode.h"
#include "desktop/Driver/Monkey.h"

#include <algorithm>
#include <cstdio>
#include <optional>
#include <sstream>

using namespace qelvo;
namespace host = engine::host;

namespace desktop {

namespace {

constexpr double patience = 60, longest_frame = 0.05;

double now() {
    return engine::Clock::instance().seconds();
}

std::string trim(std::string text) {
    return strings::trim_left(strings::trim_right(text));
}

/// All numbers of a text; nothing when there is anything else in it.
std::optional<std::vector<double>> read_numbers(const std::string& text) {
    std::istringstream in(text);
    std::vector<double> numbers;
    for (double number; in >> number;)
        numbers.push_back(number);
    return in.eof() ? std::optional(numbers) : std::nullopt;
}

// The finger stays for one frame.
constexpr int finger = -2;

std::function<bool()> tap_place(engine::Point place) {
    return [place, down = false]() mutable {
        (down ? host::touch_ended : host::touch_began)(finger, place.x, place.y);
        return std::exchange(down, true);
    };
}

/// Waits until the node is there, stands still and can be reached: a button under another window, such as the
/// busy sign, doesn't light up.
std::function<bool()> tap_node(const std::string& name) {
    return [name, last = std::optional<engine::Point>(), down = false]() mutable {
        const engine::Node* node = find_node(name);
        const auto place = node ? std::optional(middle_of(*node)) : std::nullopt;
        if (down) {
            // What begins to slide stands still in its first frame.
            const bool hasMoved = place && place != last;
            const auto* control = dynamic_cast<const engine::Control*>(node);
            if (!hasMoved && (!control || control->isHighlighted())) {
                host::touch_ended(finger, last->x, last->y);
                return true;
            }
            host::touch_cancelled(finger);
        }
        down = place && place == std::exchange(last, place);
        if (down)
            host::touch_began(finger, place->x, place->y);
        return false;
    };
}

} // namespace

bool Driver::read(const std::string& text, double timesAsFast) {
    speed = timesAsFast;
    lastFrame = now();
    for (const std::string& part : strings::split(text, ';')) {
        const std::string step = trim(part);
        if (step.empty())
            continue;
        const size_t end = step.find(' ');
        Action action = parse(step.substr(0, end), end == step.npos ? "" : trim(step.substr(end)));
        if (!action) {
            fail(step + ": no such step");
            return false;
        }
        steps.push_back({step, std::move(action)});
    }
    return true;
}

bool Driver::beforeFrame() {
    played += std::min(now() - lastFrame, longest_frame * speed);
    lastFrame = now();
    while (!steps.empty() && !quitting && !failed) {
        if (!steps.front().action()) {
            const std::string& step = steps.front().text;
            if (played > patience && !step.starts_with("wait") && !step.starts_with("monkey"))
                fail(step + ": nothing for " + std::to_string(int(patience)) + " seconds");
            break;
        }
        steps.pop_front();
        played = 0;
    }
    return !quitting && !failed;
}

void Driver::afterFrame() {
    if (!picture.empty() && !write_screenshot(engine::Director::instance().getFrameSize(), picture))
        fail("can't write " + picture);
    picture.clear();
}

bool Driver::end() {
    // A monkey may find the way out.
    if (!steps.empty() && !quitting && !failed && !steps.front().text.starts_with("monkey"))
        fail("the game ended before: " + steps.front().text);
    return !failed;
}

void Driver::fail(const std::string& what) {
    std::fprintf(stderr, "run: %s\n", what.c_str());
    failed = true;
}

Driver::Action Driver::parse(const std::string& verb, const std::string& rest) {
    const auto numbers = read_numbers(rest);
    const size_t count = numbers ? numbers->size() : 0;

    if (verb == "until" && !rest.empty())
        return [rest] { return find_node(rest) || Client::getSingleton().uiSystem.isWndOpening(rest); };
    if (verb == "wait" && count == 1)
        return [this, seconds = numbers->front()] { return played >= seconds; };
    if (verb == "tap" && count == 2)
        return tap_place({static_cast<float>(numbers->at(0)), static_cast<float>(numbers->at(1))});
    if (verb == "tap" && !rest.empty())
        return tap_node(rest);
    if (verb == "monkey" && count == 2)
        return [this, monkey = Monkey(static_cast<long long>(numbers->at(0))),
                   seconds = numbers->at(1)]() mutable {
            const bool tired = played >= seconds;
            tired ? monkey.rest() : monkey.play();
            return tired;
        };
    if (verb == "type" && !rest.empty())
        return [rest] {
            host::text_typed(rest);
            return true;
        };
    if (verb == "back" && rest.empty())
        return [] {
            host::back_pressed();
            return true;
        };
    if (verb == "answer" && count == 1)
        return [button = static_cast<int>(numbers->front())] {
            return engine::jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z")
                .call<bool>(button);
        };
    if (verb == "open" && !rest.empty()) {
        const size_t end = rest.find(' ');
        const auto given = read_numbers(end == rest.npos ? "" : rest.substr(end));
        if (!given)
            return nullptr;
        return [name = rest.substr(0, end), args = std::vector<long long>(given->begin(), given->end())] {
            return Client::getSingleton().uiSystem.openWnd(name, args) != nullptr;
        };
    }
    if (verb == "shot" && !rest.empty())
        return [this, rest, asked = false]() mutable {
            if (!asked)
                picture = rest;
            return std::exchange(asked, true);
        };
    if (verb == "quit" && rest.empty())
        return [this] { return quitting = true; };
    return readOthers ? readOthers(verb, rest) : nullptr;
}

} // namespace desktop
