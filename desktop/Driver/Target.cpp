/*
 * Finds nodes by name in the running scene and tells where a finger would hit them. find_all takes
 * a path piece by piece: it starts from a window or the scene, and narrow replaces the nodes found
 * so far by those that fit the next piece within them. The topmost window in which the whole path
 * leads somewhere wins, and the scene comes last. Nodes are looked up anew at each call, so a
 * Target follows a node that moves. Looking up a row may scroll its list.
 */
#include "desktop/Driver/Target.h"

#include "Engine/Controls/Control.h"
#include "Engine/Controls/TableView.h"
#include "Engine/Director/Director.h"
#include "Engine/Nodes/SceneNode.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/UIWndBase.h"

#include <algorithm>
#include <cxxabi.h>
#include <map>
#include <regex>
#include <typeindex>

using namespace qelvo;
using engine::Node;
using engine::Point;

namespace desktop {

namespace {

using Nodes = std::vector<Node*>;

/// Without namespaces.
const std::string& class_of(const Node& node) {
    static std::map<std::type_index, std::string> names;
    std::string& name = names[typeid(node)];
    if (name.empty()) {
        char* full = abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr);
        name = full;
        // qelvo::engine::Label becomes Label. Without a colon rfind gives npos, and npos + 1 is 0,
        // so nothing is cut off.
        name.erase(0, name.rfind(':') + 1);
        // The demangler allocates with malloc, so the name is released with free.
        std::free(full);
    }
    return name;
}

/// "" for controls and other nodes.
std::string window_name(const Node& node) {
    const auto* window = dynamic_cast<const UIWndBase*>(&node);
    return window ? window->getWndName() : "";
}

std::string own_text(const Node& node) {
    if (const auto* styled = dynamic_cast<const UIStyleLabelTTF*>(&node))
        return styled->getPlainText();
    const auto* label = dynamic_cast<const engine::LabelProtocol*>(&node);
    return label ? without_typed_marks(label->getString()) : "";
}

Point world_middle(const Node& node) {
    const engine::Size size = node.getContentSize();
    return node.convertToWorldSpace({size.width / 2, size.height / 2});
}

/// Where to look, in order: the open windows from the top, then the whole scene.
Nodes scopes() {
    Node* scene = engine::Director::instance().getRunningScene();
    if (!scene)
        return {};
    // These come in the order of drawing, so reversed the topmost window is first, and a window
    // inside another precedes the one around it.
    Nodes found = visible_nodes(*scene, [](Node& node) { return !window_name(node).empty(); });
    std::reverse(found.begin(), found.end());
    found.push_back(scene);
    return found;
}

// Reads a piece in one of three ways: as a text when it begins with a quote or @, as a map object
// when it has a colon, else as a handler, class or member name. The order matters, as a text may
// contain a colon itself.
Nodes named(Node& scope, const std::string& name) {
    Nodes found;
    if (name.starts_with('"') || name.starts_with('@')) {
        const std::string wanted = wanted_text(name);
        found = visible_nodes(
            scope, [&wanted](Node& node) { return own_text(node).find(wanted) != wanted.npos; });
        // "Team" is the button of that name sooner than a sentence about teams.
        std::stable_partition(
            found.begin(), found.end(), [&wanted](Node* node) { return own_text(*node) == wanted; });
    } else if (const size_t colon = name.find(':'); colon != name.npos) {
        if (Node* object =
                find_map_object(scope, name.substr(0, colon), std::atoll(name.c_str() + colon + 1)))
            found.push_back(object);
    } else {
        // Used for the walk alone: the test answers false and collects by itself, since a match
        // may be a member of the visited node instead of that node. The same node can turn up both
        // ways, hence the check for doubles.
        visible_nodes(scope, [&](Node& node) {
            const auto* control = dynamic_cast<engine::Control*>(&node);
            const auto* owner = dynamic_cast<UIBase*>(&node);
            const bool isIt = (control && control->calls(name)) || class_of(node) == name;
            Node* match = isIt ? &node : owner ? owner->getMember(name) : nullptr;
            if (match && !contains(found, match))
                found.push_back(match);
            return false;
        });
    }
    std::erase_if(found, [](const Node* node) { return !is_in_sight(*node); });
    // Comes after the filter, so a window asked for by its own name is found even when its middle
    // is out of sight.
    return window_name(scope) == name ? Nodes{&scope} : found;
}

/// Row by row from the top, each from the left.
Nodes nth(Nodes nodes, size_t number) {
    // Middles whose y rounds to the same number of eights form a row: 100 and 102 both give 13,
    // while 90 gives 11. World y grows upwards, hence the minus.
    const auto order = [](const Node* node) {
        const Point middle = world_middle(*node);
        return std::pair(-std::lround(middle.y / 8), middle.x);
    };
    std::stable_sort(nodes.begin(), nodes.end(), [&order](Node* a, Node* b) { return order(a) < order(b); });
    // Counts from 1. A 0 wraps to the largest size_t and so finds nothing.
    return number - 1 < nodes.size() ? Nodes{nodes[number - 1]} : Nodes{};
}

Nodes row(const Nodes& lists, unsigned number) {
    auto* list = lists.empty() ? nullptr : dynamic_cast<engine::TableView*>(lists.front());
    if (!list || !list->getDataSource() ||
        number - 1 >= list->getDataSource()->numberOfCellsInTableView(list))
        return {};
    const engine::Size view = list->getContentSize();
    const engine::Size size = list->getDataSource()->tableCellSizeForIndex(list, number - 1);
    const Point middle = list->offsetFromIndex(number - 1) + Point{size.width / 2, size.height / 2};
    // Scrolls only when needed, so that a row in reach stays where it is when it is asked for
    // again.
    if (!list->isWithinReach(list->getContainer()->convertToWorldSpace(middle))) {
        const Point least = list->minContainerOffset();
        Point offset = list->getContentOffset();
        // Brings the row to the middle of the view, kept between least and 0. With a view 400 wide
        // and the row's middle at 700 that is 200 - 700 = -500; if least.x is -300, it stops
        // there.
        if (list->getDirection() == engine::ScrollView::Direction::horizontal)
            offset.x = std::min(0.f, std::max(least.x, view.width / 2 - middle.x));
        else
            offset.y = std::min(0.f, std::max(least.y, view.height / 2 - middle.y));
        list->setContentOffset(offset);
    }
    Node* cell = list->cellAtIndex(number - 1);
    return cell ? Nodes{cell} : Nodes{};
}

/// The control, cell or window that the node belongs to.
Node* owner_of(const Node& node) {
    Node* owner = node.getParent();
    while (owner && !dynamic_cast<UIBase*>(owner))
        owner = owner->getParent();
    return owner;
}

/// One piece of a path, looked for in each of these nodes.
Nodes narrow(const Nodes& within, const std::string& piece) {
    // The name matches as little as it can, or it would swallow the numbers behind it: list#2@5
    // gives list, 2 and 5.
    static const std::regex shape(R"((.+?)(?:#(\d+))?(?:@(\d+))?)");
    std::smatch parts;
    if (!std::regex_match(piece, parts, shape))
        return {};

    Nodes found;
    for (Node* scope : within) {
        if (parts[1] != "^") {
            const Nodes more = named(*scope, parts[1]);
            found.insert(found.end(), more.begin(), more.end());
        } else if (Node* owner = owner_of(*scope)) {
            found.push_back(owner);
        }
    }
    // Counts through the finds of all scopes together, and comes before the row: list#2@5 is row 5
    // of the second list.
    if (parts[2].matched)
        found = nth(found, std::stoul(parts[2]));
    return parts[3].matched ? row(found, static_cast<unsigned>(std::stoul(parts[3]))) : found;
}

Words split_path(const std::string& name) {
    Words pieces(1);
    bool isQuoted = false;
    for (const char letter : name) {
        isQuoted ^= letter == '"';
        if (letter == '/' && !isQuoted)
            pieces.emplace_back();
        else
            pieces.back() += letter;
    }
    return pieces;
}

// An invisible node hides its whole branch. Parents come before their children, which scopes
// relies on.
void collect(Node& node, const std::function<bool(Node&)>& test, Nodes& found) {
    if (!node.isVisible())
        return;
    if (test(node))
        found.push_back(&node);
    for (Node* child : node.getChildren())
        collect(*child, test, found);
}

} // namespace

bool is_in_sight(const Node& node) {
    const engine::Size screen = engine::Director::instance().getWinSize();
    const Point middle = world_middle(node);
    return node.isRunning() && middle.x >= 0 && middle.y >= 0 && middle.x <= screen.width &&
           middle.y <= screen.height && node.isWithinReach(middle);
}

Nodes visible_nodes(Node& root, const std::function<bool(Node&)>& test) {
    Nodes found;
    collect(root, test, found);
    return found;
}

Nodes find_all(const std::string& name) {
    const Words path = split_path(name);
    for (Node* scope : scopes()) {
        Nodes found = {scope};
        for (const std::string& piece : path)
            found = narrow(found, piece);
        if (!found.empty())
            return found;
    }
    return {};
}

Node* find_first(const std::string& name) {
    const Nodes found = find_all(name);
    return found.empty() ? nullptr : found.front();
}

std::string text_of(const Node& node) {
    std::string text = node.isVisible() ? own_text(node) : "";
    // For nothing but spaces find_last_not_of gives npos, and npos + 1 erases from 0 on.
    text.erase(text.find_last_not_of(' ') + 1); // nobody sees spaces at the ends
    text.erase(0, text.find_first_not_of(' '));
    if (node.isVisible() && text.empty())
        for (const Node* child : node.getChildren())
            if (const std::string more = text_of(*child); !more.empty())
                text += (text.empty() ? "" : " ") + more;
    return text;
}

std::string wanted_text(const std::string& word) {
    if (word.size() >= 2 && word.starts_with('"') && word.ends_with('"'))
        return word.substr(1, word.size() - 2);
    if (!word.starts_with('@'))
        return word;

    // Placeholders and tags, at which the text is cut. "Collect %d coins" leaves "Collect " and "
    // coins", and the first, being longer, is looked for.
    static const std::regex gaps(R"(%[-+0-9.l]*[a-z%]|#s|<[^>]*>|\\n)");
    const std::string whole = text(word.c_str() + 1);
    std::string longest;
    for (std::sregex_token_iterator piece(whole.begin(), whole.end(), gaps, -1), end; piece != end; ++piece)
        if (piece->str().size() > longest.size())
            longest = *piece;
    return longest.empty() ? word : longest;
}

std::vector<std::string> open_windows() {
    std::vector<std::string> names;
    for (Node* window : scopes())
        if (!window_name(*window).empty())
            names.push_back(window_name(*window));
    return names;
}

std::string describe_stage() {
    std::string lines;
    for (Node* window : scopes()) {
        if (window_name(*window).empty())
            continue;
        // Counts equal names and sorts them: three controls with btnBuy show as btnBuy#1-3, in the
        // notation that narrow reads.
        std::map<std::string, int> names;
        for (Node* node : visible_nodes(*window, is_in_sight)) {
            if (const auto* control = dynamic_cast<engine::Control*>(node))
                for (const std::string& name : control->handlerNames())
                    ++names[name];
            else if (dynamic_cast<engine::TableCell*>(node))
                ++names[class_of(*node)];
        }
        lines += "  " + window_name(*window) + ':';
        for (const auto& [name, count] : names)
            lines += ' ' + name + (count > 1 ? "#1-" + std::to_string(count) : "");
        lines += '\n';
    }
    return lines;
}

Point to_pixels(Point way) {
    // Passed as a size, not as a position as in middle_of, because a way has no origin.
    const engine::Rect box = engine::Director::instance().convertToSurface({0, 0, way.x, way.y});
    return {box.width, box.height};
}

Point middle_of(const Node& node) {
    const engine::Size size = node.getContentSize();
    const Point design = node.convertToWorldSpace({size.width / 2, size.height / 2});
    const engine::Director& director = engine::Director::instance();
    const engine::Rect place = director.convertToSurface({design.x, design.y, 0, 0});
    // Turns y over: on a surface 640 high, 100 from the bottom is 540 from the top.
    return {place.x, director.getFrameSize().height - place.y};
}

std::optional<Target> Target::read(const Words& words) {
    Target target;
    if (words.size() == 1 || words.size() == 3)
        target.name = words.front();
    if (words.size() == 1)
        return target;
    if (words.size() != 2 && words.size() != 3)
        return {};
    const auto x = to_number(words[words.size() - 2]), y = to_number(words.back());
    if (!x || !y)
        return {};
    target.numbers = {static_cast<float>(*x), static_cast<float>(*y)};
    return target;
}

std::optional<Point> Target::place() const {
    if (name.empty()) {
        // The numbers 668 320 thus lie 100 points right of the surface's middle, whatever its
        // size.
        constexpr Point middle{568, 320}; // of the wide screen; places keep their distance from it
        const engine::Size surface = engine::Director::instance().getFrameSize();
        return Point{surface.width / 2, surface.height / 2} + to_pixels(numbers - middle);
    }
    const Node* found = node();
    return found ? std::optional(middle_of(*found) + to_pixels(numbers)) : std::nullopt;
}

} // namespace desktop
