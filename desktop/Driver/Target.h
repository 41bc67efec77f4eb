#pragma once

#include "Engine/Base/Geometry.h"
#include "desktop/Driver/Step.h"

#include <optional>
#include <string>
#include <vector>

namespace qelvo::engine {
class Node;
}

namespace desktop {

/// What a player sees under a name such as `btnOK`, `tabView@3/"Emberkit"` or `island:2`: see docs/tours.md.
/// Of several windows that have it, the topmost counts. Asking for a list's row scrolls to it.
std::vector<qelvo::engine::Node*> find_all(const std::string& name);
/// The first of them, or null.
qelvo::engine::Node* find_first(const std::string& name);

/// All texts in the node that can be seen, without their tags, parted by blanks.
std::string text_of(const qelvo::engine::Node& node);
/// `"Some words"` without its quotes, and for `@KEY` the longest fixed piece of the string table's text.
std::string wanted_text(const std::string& word);

/// The names of the windows that can be seen, topmost first.
std::vector<std::string> open_windows();
/// The open windows, topmost first, each with the names of what can be tapped in it.
std::string describe_stage();

/// Its middle in pixels of the surface, y down: where a finger hits it.
qelvo::engine::Point middle_of(const qelvo::engine::Node& node);

/// Where a finger goes: a name, two numbers, or a name and two numbers that lead away from its middle.
class Target {
public:
    static std::optional<Target> read(const Words& words);

    /// In pixels of the surface, y down. Nothing while it isn't on the screen.
    std::optional<qelvo::engine::Point> place() const;
    /// Null for a bare place.
    qelvo::engine::Node* node() const { return name.empty() ? nullptr : find_first(name); }

private:
    std::string name;
    qelvo::engine::Point numbers;
};

/// A way in points as one in pixels.
qelvo::engine::Point to_pixels(qelvo::engine::Point way);

// MapObjects.cpp
/// What stands on a map and has no name in a layout, by kind and number. Null when it isn't there.
qelvo::engine::Node* find_map_object(qelvo::engine::Node& scope, const std::string& kind, long long id);

/// Cells that wait beside a list's view, and panels beside the screen, are visible and yet not seen.
bool is_in_sight(const qelvo::engine::Node& node);

/// The nodes in `root` that can be seen and pass the test, in the order of drawing.
std::vector<qelvo::engine::Node*> visible_nodes(
    qelvo::engine::Node& root, const std::function<bool(qelvo::engine::Node&)>& test);

} // namespace desktop
