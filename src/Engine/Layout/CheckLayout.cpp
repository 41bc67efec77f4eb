/*
 * Checks a parsed layout and gathers its faults as texts, each with the place where it was found.
 * check_layout starts at the root, and checkNode and checkChildren call each other down the tree,
 * adding a step to the place at each level. A fault doesn't end the check; only a node or list of
 * the wrong kind is not looked into further, so one run can report several faults.
 */
#include "Engine/Files/ReadJson.h"
#include "Engine/Layout/LayoutFormat.h"

#include <nlohmann/json.hpp>

namespace qelvo::engine {

using nlohmann::ordered_json;

namespace {

// A handler's mask lies from 1 to 255; 0 and 256 are faults.
constexpr unsigned allEvents = 255;

class Checker {
public:
    std::vector<std::string> faults;

    /// `place` leads from the root to the node, as "UIMsgBox > 1 btnOK".
    void checkNode(const ordered_json& node, const std::string& place, bool isRoot) {
        if (!node.is_object())
            return report(place, "a node is an object");
        // The two sides are equal when both texts are there or neither is, so one test reports
        // both cases.
        if (read_text(node, "class").empty() == read_text(node, "file").empty())
            report(place, "a node has either a 'class' or a 'file'");
        if (isRoot && node.contains("name"))
            report(place, "the root has no member to be bound to, so it needs no 'name'");

        // Keys with a meaning of their own are sorted out first. What is left must be a known
        // property, and its value is read only to see whether it fits.
        for (const auto& [name, value] : node.items()) {
            if (name == "class" || name == "file" || name == "name") {
                if (!value.is_string())
                    report(place, "'" + name + "' is not a text");
            } else if (name == "on") {
                checkEvents(value, place);
            } else if (name == "children") {
                checkChildren(value, place);
            } else if (const auto kind = property_kind(name); !kind) {
                report(place, "there is no property '" + name + "'");
            } else if (!read_property(*kind, value, {})) {
                report(place, "'" + name + "' is not " + expected_shape(*kind));
            }
        }
    }

private:
    void report(const std::string& place, const std::string& fault) {
        faults.push_back(place + ": " + fault);
    }

    void checkEvents(const ordered_json& events, const std::string& place) {
        bool good = events.is_object();
        // Once one entry fails, the rest of the condition is skipped, so the number is fetched
        // only from an unsigned one. An empty object passes.
        for (const ordered_json& mask : events)
            good = good && mask.is_number_unsigned() && mask.get<unsigned>() > 0 &&
                   mask.get<unsigned>() <= allEvents;
        if (!good)
            report(place, "'on' is not a list of handlers with their events, as {\"onClickBtnOK\": 32}");
    }

    void checkChildren(const ordered_json& children, const std::string& place) {
        if (!children.is_array())
            return report(place, "'children' is not a list of nodes");
        for (size_t i = 0; i < children.size(); ++i) {
            // The name labels the child, or else its class; the index keeps children with equal
            // labels apart.
            std::string label = read_text(children[i], "name");
            if (label.empty())
                label = read_text(children[i], "class");
            checkNode(children[i], place + " > " + std::to_string(i) + " " + label, false);
        }
    }
};

} // namespace

std::vector<std::string> check_layout(const ordered_json& layout) {
    Checker checker;
    const std::string name = read_text(layout, "class");
    checker.checkNode(layout, name.empty() ? "root" : name, true);
    return checker.faults;
}

} // namespace qelvo::engine
