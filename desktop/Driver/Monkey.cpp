/*
 * Plays the game with random touches, keys and texts, and offers that as two steps: romp runs for
 * a set time, escape until windows can be left. Before each frame a step calls Monkey::play, whose
 * fingers ask somewhere() for a place; that chooses by aim and by how often a kind was chosen
 * before. In its last frame a step calls rest instead, as a finger still down would otherwise stay
 * down. One seeded generator feeds the choices of a Monkey, so one draw more or less changes what
 * follows it.
 */
#include "desktop/Driver/Monkey.h"

#include "Engine/Controls/Control.h"
#include "Engine/Controls/TableView.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Host.h"
#include "Engine/Host/Jni.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "desktop/Driver/Target.h"

#include <algorithm>
#include <typeinfo>
#include <vector>

using namespace qelvo;
using engine::Node;
using engine::Point;
namespace host = engine::host;

namespace desktop {

namespace {

constexpr int firstFinger = -3;

/// The lowest first.
std::vector<UIWndBase*> windows() {
    std::vector<UIWndBase*> found;
    if (const Node* root = client().uiSystem.getUIRootNode())
        for (const Node* layer : root->getChildren())
            for (Node* child : layer->getChildren())
                if (auto* window = dynamic_cast<UIWndBase*>(child); window && !window->getWndName().empty())
                    found.push_back(window);
    return found;
}

std::vector<Node*> targets_in(Node& scope) {
    return visible_nodes(scope, [](Node& node) {
        return (dynamic_cast<engine::Control*>(&node) || dynamic_cast<engine::TableCell*>(&node) ||
                   dynamic_cast<MMEDisplayBaseNode*>(&node)) &&
               is_in_sight(node);
    });
}

/// Those of the topmost window that has any, leaving out the bars that lie over the main screen.
std::vector<Node*> targets_in_front() {
    const auto open = windows();
    for (auto window = open.rbegin(); window != open.rend(); ++window)
        if (auto targets = targets_in(**window);
            !targets.empty() && (*window)->getWndName() != "top_info_bar")
            return targets;
    return {};
}

/// Its class, and what it calls.
std::string kind_of(const Node& target) {
    // Serves as the key of tries and as the text that leads_out searches, so the raw type name
    // will do.
    std::string kind = typeid(target).name();
    if (const auto* control = dynamic_cast<const engine::Control*>(&target))
        for (const std::string& handler : control->handlerNames())
            kind += handler;
    return kind;
}

bool leads_out(const std::string& kind) {
    static const char* const words[] = {"Back", "Cancel", "Castle", "Close", "Exit", "Return", "Skip"};
    return std::ranges::any_of(words, [&kind](const char* word) { return kind.find(word) != kind.npos; });
}

/// Turns down what the phone asks, such as whether to leave the game.
void decline_dialog() {
    const auto answer = engine::jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z");
    if (!answer.call<bool>(1))
        answer.call<bool>(0);
}

Step romp(long long seed, double duration) {
    return {[monkey = Monkey(seed, Monkey::Aim::deeper), duration](double seconds) mutable {
                // The closing frame rests, at duration. Patience is one second longer, so a romp
                // of 30 seconds ends by itself before it could fail at 31.
                const bool isTired = seconds >= duration;
                isTired ? monkey.rest() : monkey.play();
                return isTired;
            },
        duration + 1};
}

/// Nothing is locked when each open window can be left, and the main screen then opens another.
class Escape {
public:
    explicit Escape(long long seed) : monkey(seed, Monkey::Aim::out) {}

    // Tracks two things: neverLeft shrinks from the windows of the first frame to those that have
    // been open ever since, and before holds the windows of the last frame. Say bag is open at
    // first: a frame without it empties neverLeft, and when mail then opens, which before doesn't
    // include, the player is free. Windows that open later don't join neverLeft.
    bool advance() {
        std::set<std::string> open = stacked_windows();
        for (const char* mainScreen : {"uibasecamp", "top_info_bar"})
            open.erase(mainScreen);
        if (!std::exchange(hasBegun, true))
            neverLeft = before = open;
        std::erase_if(neverLeft, [&open](const std::string& name) { return !open.contains(name); });

        // Struck out after neverLeft was updated: a network window open from the start must still
        // be left, but its opening doesn't count as a new one.
        open.erase("network"); // comes by itself
        const bool isFree = neverLeft.empty() && !std::ranges::includes(before, open);
        before = std::move(open);
        isFree ? monkey.rest() : monkey.play();
        return isFree;
    }

    std::string complaint() const {
        return neverLeft.empty() ? "no window opens"
                                 : "locked in " + join_words({neverLeft.begin(), neverLeft.end()});
    }

private:
    Monkey monkey;
    bool hasBegun = false;
    std::set<std::string> neverLeft, before;
};

// Both functions share one Escape, as the complaint must tell what advance has seen.
Step escape(long long seed) {
    constexpr double patience = 600; // for a few fights that it stumbles into
    const auto attempt = std::make_shared<Escape>(seed);
    return {[attempt](double) { return attempt->advance(); }, patience,
        [attempt] { return attempt->complaint(); }};
}

} // namespace

void Monkey::play() {
    decline_dialog();
    // Now and then it watches, so that what takes time can come to its end.
    if (idleFrames == 0 && !fingers[0] && random.event(4))
        idleFrames = random.between(10, 90);
    // A pause begins only while finger 0 is up. Finger 1 may stay down throughout, since nothing
    // moves or lifts it here.
    if (idleFrames > 0) {
        --idleFrames;
        return;
    }

    useFinger(0);
    // With the aim out there is one finger and no back key, so windows have to be left by tapping.
    if (aim == Aim::deeper) {
        useFinger(1);
        useKeys();
    }
}

void Monkey::rest() {
    for (size_t id = 0; id < fingers.size(); ++id)
        if (std::exchange(fingers[id], {}))
            host::touch_cancelled(firstFinger - static_cast<int>(id));
}

void Monkey::useFinger(int id) {
    std::optional<Point>& place = fingers[id];
    const int touch = firstFinger - id;
    if (!place) {
        if (random.event(id == 0 ? 30 : 3)) {
            place = somewhere();
            host::touch_began(touch, place->x, place->y);
        }
    } else if (random.event(30)) {
        host::touch_ended(touch, place->x, place->y);
        place.reset();
    } else if (random.event(10)) {
        // A quarter of the way each time: from x 100 towards 500 it gets to 200. The goal is drawn
        // afresh for each move, so a drag wanders.
        const Point towards = somewhere();
        place->x += (towards.x - place->x) / 4;
        place->y += (towards.y - place->y) / 4;
        host::touch_moved(touch, place->x, place->y);
    }
}

void Monkey::useKeys() {
    static const char* const words[] = {
        "a", "12345678", "礼包", "🦊", "'; --", "%s%n", "@Str{COIN}", "<b>", "\n", "{\"a\":"};
    if (random.event(3))
        host::text_typed(words[random.between(0, std::size(words) - 1)]);
    if (random.event(2))
        host::backspace_pressed();
    if (random.event(1, 500))
        host::back_pressed();
}

/// Mostly something that can be tapped: the best of a few by its aim.
Point Monkey::somewhere() {
    const engine::Director& director = engine::Director::instance();
    Node* scene = director.getRunningScene();
    std::vector<Node*> targets;
    if (scene && random.event(80))
        targets = random.event(70) ? targets_in_front() : targets_in(*scene);
    if (targets.empty()) {
        const engine::Size size = director.getFrameSize();
        return {random.between(0.f, size.width), random.between(0.f, size.height)};
    }

    const auto any = [&] { return targets[random.between(0, static_cast<int>(targets.size()) - 1)]; };
    // The lower pair wins, and the aim weighs more than the count. With the aim out, a Close tried
    // five times is (false, 5) and beats an untried Buy at (true, 0); with deeper, Buy wins.
    const auto dislike = [this](const Node* target) {
        const std::string kind = kind_of(*target);
        return std::pair(leads_out(kind) != (aim == Aim::out), tries[kind]);
    };
    // The best of a few draws rather than of all, so that less liked targets get their turn too.
    // On a tie the earlier draw stays.
    const Node* best = any();
    for (int others = random.between(0, 4); others > 0; --others)
        if (const Node* other = any(); dislike(other) < dislike(best))
            best = other;
    ++tries[kind_of(*best)];
    return middle_of(*best);
}

Step read_monkey_step(const std::string& verb, const Words& words) {
    if (!std::ranges::all_of(words, [](const std::string& word) { return to_number(word).has_value(); }))
        return {};
    if (verb == "monkey" && words.size() == 2)
        return romp(std::stoll(words[0]), std::stod(words[1]));
    if (verb == "escape" && words.size() == 1)
        return escape(std::stoll(words[0]));
    return {};
}

std::set<std::string> stacked_windows() {
    std::set<std::string> names;
    for (const UIWndBase* window : windows())
        names.insert(window->getWndName());
    return names;
}

} // namespace desktop
