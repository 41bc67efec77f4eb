#include "layout/Styles.h"

#include "Engine/Layout/LayoutFormat.h"

#include <algorithm>
#include <fstream>

namespace fs = std::filesystem;
using qelvo::engine::PropertyKind;

namespace {

constexpr int deepestStyle = 10;
constexpr unsigned touchUpInside = 32;

std::string long_key(const std::string& key) {
    static const std::map<std::string, std::string> keys = {{"title", "title|1"},
        {"titleSize", "titleTTFSize|1"}, {"titleColor", "titleColor|1"},
        {"picture", "backgroundSpriteFrame|1"}};
    const auto found = keys.find(key);
    return found == keys.end() ? key : found->second;
}

} // namespace

Styles::Styles(Json definitions, const fs::path& content)
    : styles(definitions["styles"]), colors(definitions["colors"]), content(content) {
    for (const auto& entry : fs::recursive_directory_iterator(content)) {
        if (entry.path().extension() != ".json")
            continue;
        const Json sheet = Json::parse(std::ifstream(entry.path()), nullptr, false);
        if (sheet.contains("frames"))
            for (const auto& frame : sheet["frames"].items())
                sheets.emplace(frame.key(), fs::relative(entry.path(), content));
    }
}

Styles::Json Styles::resolve(const Json& node, Faults& faults) const {
    if (!node.is_object())
        return node;
    Json result = Json::object();
    apply(node, result, faults, 0);
    return result;
}

void Styles::apply(const Json& node, Json& result, Faults& faults, int depth) const {
    for (const Json& name : node.value("style", Json::array())) {
        if (name.is_string() && styles.contains(name) && depth < deepestStyle)
            apply(styles[name.get<std::string>()], result, faults, depth + 1);
        else
            faults.push_back("there is no style " + name.dump());
    }
    // A key that the style has keeps its place, since properties are applied in order.
    for (const auto& [key, value] : node.items()) {
        if (key == "children" && value.is_array())
            for (const Json& child : value)
                result[key].push_back(resolve(child, faults));
        else if (key == "click" && value.is_string())
            result["on"][value.get<std::string>()] = touchUpInside;
        else if (key != "style")
            result[long_key(key)] = resolveValue(long_key(key), value, faults);
    }
}

Styles::Json Styles::resolveValue(const std::string& key, const Json& value, Faults& faults) const {
    const auto kind = qelvo::engine::property_kind(key);
    const std::string name = value.is_string() ? value.get<std::string>() : "";
    if (kind == PropertyKind::color && colors.contains(name))
        return colors[name];
    if (kind != PropertyKind::spriteFrame)
        return value;
    if (!name.starts_with('#')) {
        if (!hasPicture(name))
            faults.push_back("there is no picture " + value.dump());
        return value;
    }

    const std::string frame = name.substr(1) + ".png";
    if (sheets.count(frame) == 1)
        return frame + ',' + sheets.find(frame)->second;
    faults.push_back((sheets.contains(frame) ? "several sheets have " : "no sheet has ") + frame);
    return value;
}

/// "file", or "frame,sheet".
bool Styles::hasPicture(const std::string& name) const {
    const size_t comma = name.find(',');
    if (comma == name.npos)
        return fs::is_regular_file(content / name);
    const auto [begin, end] = sheets.equal_range(name.substr(0, comma));
    return std::any_of(begin, end, [&](const auto& sheet) { return sheet.second == name.substr(comma + 1); });
}
