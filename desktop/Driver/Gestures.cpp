// What hands do with a phone.

#include "Engine/Controls/Control.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Host.h"
#include "Engine/Host/Jni.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Layers/UIZoomLayer.h"
#include "Logic/UI/UISystem.h"
#include "desktop/Driver/Step.h"
#include "desktop/Driver/Target.h"

#include <algorithm>
#include <cmath>
#include <map>

using namespace qelvo;
using engine::Point;
namespace host = engine::host;

namespace desktop {

namespace {

// Ids of the two touches. A touch has to be moved and ended with the id it began with.
constexpr int finger = -2, thumb = -5;
// Besides the rest at the end of a drag, `restSeconds` is how long a pinch and a shake take.
constexpr double tapSeconds = 0.06, dragSeconds = 0.5, swipeSeconds = 0.15, restSeconds = 0.2;

// Written by press() and move(), read by release() and move(). This is what lets `press`, `move`
// and `release` work as separate steps of a tour.
Point fingerPlace; // where it was last

void press(Point place) {
    fingerPlace = place;
    host::touch_began(finger, place.x, place.y);
}
void release() {
    host::touch_ended(finger, fingerPlace.x, fingerPlace.y);
}

/// One after the other, each from its own second 0.
Step in_turn(std::vector<Step> steps) {
    // One part that couldn't be read makes the whole gesture empty, so callers may pass parts on
    // unchecked.
    if (!std::all_of(steps.begin(), steps.end(), [](const Step& step) { return static_cast<bool>(step); }))
        return {};
    return {[steps, next = size_t{0}, began = 0.0](double seconds) mutable {
        // Parts that are done at once follow each other within one frame. If a press ends at
        // second 0.4, the next part is asked in that same frame, with its own second 0.
        for (; next < steps.size() && steps[next].advance(seconds - began); ++next)
            began = seconds;
        return next == steps.size();
    }};
}

// Not done at its own second 0, so even pause(0) lasts until a later frame. lift() and key() rely
// on that.
Step pause(double duration) {
    return {[duration](double seconds) { return seconds > duration; }};
}

/// Puts the finger down once the target is there, stands still and can be reached: a button under another
/// window doesn't light up. What never stands still, such as a ship, is touched after a while.
class Press {
public:
    Press(Target target, bool mustLightUp) : target(std::move(target)), mustLightUp(mustLightUp) {}

    // Takes three frames at least: one to learn the place, one to find it unchanged and press, and
    // one to see whether the press took hold. If it didn't, the touch is cancelled and tried
    // again.
    bool operator()(double seconds) {
        const std::optional<Point> place = target.place();
        // Never true in the first frame, as there is no earlier place to compare with.
        const bool isStill = place && place == std::exchange(last, place);
        // Moves along while the target is missing, so the 3 seconds of restlessness count from its
        // appearance and not from the start of the step.
        if (!place && !isDown)
            seenAt = seconds;
        const bool isRestless = seconds - seenAt > 3;

        if (std::exchange(isDown, false)) {
            // What begins to slide stands still in its first frame.
            const auto* control = dynamic_cast<const engine::Control*>(target.node());
            // A target that has vanished under the finger counts as pressed. Nodes that aren't
            // controls can't light up, so that isn't asked of them.
            if ((isStill || isRestless || !place) && (!mustLightUp || !control || control->isHighlighted()))
                return true;
            // Cancelled instead of ended, so that a failed try doesn't count as a tap.
            host::touch_cancelled(finger);
        }
        // Holds back while the "network" window is open; the target is looked at again in the next
        // frame.
        isDown = place && (isStill || isRestless) && !client().uiSystem.isWndOpening("network");
        if (isDown)
            press(*place);
        return false;
    }

private:
    Target target;
    bool mustLightUp;
    std::optional<Point> last;
    double seenAt = 0;
    bool isDown = false;
};

// `touch` and drags pass false, for targets that needn't light up.
Step press_on(const Words& words, bool mustLightUp = true) {
    const auto target = Target::read(words);
    return target ? Step{Press(*target, mustLightUp)} : Step{};
}

/// The game sees the finger go before the next step looks.
Step lift() {
    return in_turn({Step::once(release), pause(0)});
}

/// "TARGET SECONDS GAP": taps on where the target is at first, whatever lies over it by then.
Step mash(const Words& words) {
    // At least one word for the target, then the two numbers.
    if (words.size() < 3)
        return {};
    const auto target = Target::read({words.begin(), words.end() - 2});
    const auto duration = to_number(words[words.size() - 2]), gap = to_number(words.back());
    // The gap runs from one touch to the next, so it has to be longer than a tap or the finger
    // would never lift. A gap that isn't a number is refused here too, as an empty optional is
    // less than any value.
    if (!target || !duration || gap <= tapSeconds)
        return {};
    const Step taps{[=, place = std::optional<Point>(), began = 0.0, isDown = false](double seconds) mutable {
        if (!place) {
            place = target->place();
            began = seconds;
        }
        const double played = seconds - began;
        // With a gap of 0.2 the finger is down from 0 to 0.06, from 0.2 to 0.26 and so on. Once
        // the duration is over this is false, which lifts the finger before the step ends.
        const bool wantsDown = place && played < duration && std::fmod(played, *gap) < tapSeconds;
        // Touches the screen only when the state changes, not in each frame.
        if (wantsDown != std::exchange(isDown, wantsDown))
            wantsDown ? press(*place) : release();
        return place && played >= duration;
    }};
    return in_turn({taps, pause(0)});
}

/// "TARGET TARGET", of as many words each: two fingers come down at once, and lift in the same frame.
Step both(const Words& words) {
    const auto middle = words.begin() + std::ssize(words) / 2;
    const auto one = Target::read({words.begin(), middle}), other = Target::read({middle, words.end()});
    if (!one || !other)
        return {};
    const Step taps{
        [=, a = std::optional<Point>(), b = std::optional<Point>(), began = 0.0](double seconds) mutable {
            // Both places have to be found in the same frame. Until then no finger comes down, and
            // the time starts anew.
            if (!a || !b) {
                a = one->place();
                b = other->place();
                began = seconds;
                if (a && b) {
                    host::touch_began(finger, a->x, a->y);
                    host::touch_began(thumb, b->x, b->y);
                }
                return false;
            }
            if (seconds - began < tapSeconds)
                return false;
            host::touch_ended(finger, a->x, a->y);
            host::touch_ended(thumb, b->x, b->y);
            return true;
        }};
    return in_turn({taps, pause(0)});
}

/// "to TARGET" or "by X Y".
Step move(const Words& words, double duration) {
    // The words behind `by` have to read as a target as well, though they are then used as a
    // distance.
    const auto goal = words.empty() ? std::nullopt : Target::read({words.begin() + 1, words.end()});
    const bool isWay = goal && words[0] == "by" && words.size() == 3;
    if (!goal || (!isWay && words[0] != "to"))
        return {};
    const Point way = isWay ? Point{std::stof(words[1]), std::stof(words[2])} : Point{};
    return {[=, from = Point(), to = std::optional<Point>(), began = 0.0](double seconds) mutable {
        if (!to) {
            // Taken when the move starts, not when it is read: the press before it sets the place.
            from = fingerPlace;
            // Stays empty while the target isn't there, so the next frame tries again.
            to = isWay ? from + to_pixels(way) : goal->place();
            began = seconds;
            return false;
        }
        // The share of the way that is done: 0.25 seconds into a drag of 0.5 it is 0.5. The limit
        // of 1 makes the last move end exactly on the goal, however late the frame comes.
        const auto done = static_cast<float>(std::min(1.0, (seconds - began) / duration));
        fingerPlace = from + (*to - from) * done;
        host::touch_moved(finger, fingerPlace.x, fingerPlace.y);
        return done == 1;
    }};
}

/// A finger that rests before it lifts throws nothing.
Step drag(const Words& words, double duration, double rest) {
    // Splits "TARGET to TARGET" at its first `to` or `by`. Without one nothing is left for move(),
    // which makes the whole drag empty.
    const auto joint = std::find_if(
        words.begin(), words.end(), [](const std::string& word) { return word == "to" || word == "by"; });
    // The rest is what sets a drag apart from a swipe, which lifts right after its last move.
    return in_turn({press_on({words.begin(), joint}, false), move({joint, words.end()}, duration),
        rest > 0 ? pause(rest) : Step::once([] {}), lift()});
}

/// "FACTOR", or "FACTOR at TARGET": the fingers end so many times as far apart.
Step pinch(const Words& words, void (*lift)(int id, float x, float y) = host::touch_ended) {
    // A missing or unreadable factor becomes 0 and is refused below.
    const double factor = to_number(words.empty() ? "" : words[0]).value_or(0);
    const auto target =
        Target::read(words.size() > 2 ? Words(words.begin() + 2, words.end()) : Words{"568", "320"});
    if (factor <= 0 || !target)
        return {};
    // Distances from the middle to each finger. Factor 2 goes from 50 to 100 and factor 0.5 from
    // 200 to 100, so opening starts narrow and closing starts wide.
    const float first = factor > 1 ? 50 : 200, last = first * static_cast<float>(factor);
    return {[=, middle = std::optional<Point>(), began = 0.0, isDone = false](double seconds) mutable {
        const auto both = [&middle](auto touch, float reach) {
            touch(finger, middle->x - reach, middle->y);
            touch(thumb, middle->x + reach, middle->y);
        };
        // Done a frame after the fingers went, so that the game has seen them go, as with lift().
        if (isDone)
            return true;
        if (!middle) {
            began = seconds;
            if ((middle = target->place()))
                both(host::touch_began, first);
            return false;
        }
        const auto done = static_cast<float>(std::min(1.0, (seconds - began) / restSeconds));
        both(host::touch_moved, first + (last - first) * done);
        // `lift` is a parameter because zoom() cancels the touches where a plain pinch ends them.
        if ((isDone = done == 1))
            both(lift, last);
        return false;
    }};
}

/// Null while it isn't shown.
engine::Layer* street_map() {
    engine::SceneNode* scene = engine::Director::instance().getRunningScene();
    const auto isMap = [](engine::Node& node) { return dynamic_cast<UIZoomLayer*>(&node) != nullptr; };
    const auto found = scene ? visible_nodes(*scene, isMap) : std::vector<engine::Node*>();
    return found.empty() ? nullptr : static_cast<UIZoomLayer*>(found.front());
}

/// A pinch for the street map alone: its fingers pass through what stands on the map, and tap nothing.
Step zoom(const Words& words) {
    // Shared, because the parts of the gesture are built before the map is known. The outer step
    // fills it in, and the parts then find it there.
    const auto map = std::make_shared<engine::Ref<engine::Layer>>();
    const auto advanceBy = [map](
                               int places) { (*map)->setTouchPriority((*map)->getTouchPriority() - places); };
    constexpr int pastItsObjects = 2;
    // The priority goes down by 2 before the pinch and up by 2 after it. The last part must stay
    // last, or the map would keep its changed priority.
    const Step gesture = in_turn({Step::once([advanceBy] { advanceBy(pastItsObjects); }),
        pinch(words, [](int id, float, float) { host::touch_cancelled(id); }),
        Step::once([advanceBy] { advanceBy(-pastItsObjects); })});
    if (!gesture)
        return {};
    return {[map, gesture](double seconds) {
        // Looked up once and then kept, so that the priority is given back to the same layer it
        // was taken from.
        if (!*map)
            *map = street_map();
        // Without a map the step is done at once and touches nothing.
        return !*map || gesture.advance(seconds);
    }};
}

Step shake() {
    // Turns the direction around with each frame until the time is over.
    return {[sign = 1.0](double seconds) mutable {
        sign = -sign;
        host::accelerated({2.6 * sign, 2.6 * sign, 2.6 * sign});
        return seconds > restSeconds;
    }};
}

Step call_gps(const char* method, const Words& words) {
    // Any other count of words leaves both without a number, which is refused below.
    const auto a = to_number(words.size() == 2 ? words[0] : ""),
               b = to_number(words.size() == 2 ? words[1] : "");
    if (!a || !b)
        return {};
    return Step::once(
        [=] { engine::jni::static_method("com/qelvo/tovik/gps/GpsManager", method, "(DD)V").call(*a, *b); });
}

/// The game sees the key before the next step looks.
Step key(std::function<void()> press) {
    return in_turn({Step::once(std::move(press)), pause(0)});
}

Step answer(const Words& words) {
    const auto button = to_number(join_words(words));
    if (!button)
        return {};
    // Asks again in each frame until the call returns true, so the step may come before its
    // dialog.
    return {[button = static_cast<int>(*button)](double) {
        return engine::jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z")
            .call<bool>(button);
    }};
}

} // namespace

// An empty Step means that the verb is unknown or its words don't fit. Verbs that need words come
// first; those behind the check for leftover words take none.
Step read_gesture(const std::string& verb, const Words& words) {
    if (verb == "tap" || verb == "touch")
        return in_turn({press_on(words, verb == "tap"), lift()});
    // The last word is the time and those before it are the target.
    if (verb == "hold" && words.size() > 1 && to_number(words.back()))
        return in_turn({press_on({words.begin(), words.end() - 1}), pause(*to_number(words.back())), lift()});
    if (verb == "mash")
        return mash(words);
    if (verb == "both")
        return both(words);
    // Leaves the finger down for a later `move` or `release`.
    if (verb == "press")
        return press_on(words);
    if (verb == "move")
        return move(words, dragSeconds);
    if (verb == "drag")
        return drag(words, dragSeconds, restSeconds);
    if (verb == "swipe")
        return drag(words, swipeSeconds, 0);
    if (verb == "pinch")
        return pinch(words);
    if (verb == "zoom")
        return zoom(words);
    if (verb == "gps")
        return call_gps("moveTo", words);
    if (verb == "walk")
        return call_gps("walk", words);
    if (verb == "answer")
        return answer(words);
    // Text that starts with a quote goes through wanted_text(), as in expectations; other text is
    // typed as it stands.
    if (verb == "type" && !words.empty())
        return key([typed = join_words(words)] {
            host::text_typed(typed.starts_with('"') ? wanted_text(typed) : typed);
        });
    if (!words.empty())
        return {};

    if (verb == "release")
        return lift();
    if (verb == "shake")
        return shake();
    if (verb == "enter")
        return key([] { host::text_typed("\n"); });
    // The length of the text isn't asked for: 200 presses are sent within one frame, whatever the
    // field holds.
    if (verb == "erase")
        return key([] {
            for (int i = 0; i < 200; ++i)
                host::backspace_pressed();
        });
    if (verb == "back")
        return key(host::back_pressed);
    return {};
}

} // namespace desktop
