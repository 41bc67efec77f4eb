#pragma once

#include "Engine/Base/Geometry.h"

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// What may stand in a layout file. The reader and the tool that makes the files share it.
///
/// A node is an object. `class` names what it is, or `file` another layout whose root it is. `name` binds it
/// to a member of this file's root, `on` binds a control's events to the root's handlers, as
/// {"onClickBtnOK": 32}. `children` lists nodes in drawing order. All other keys are properties, applied in
/// the order written.
namespace qelvo::engine {

enum class PropertyKind {
    position,    // [x, y], each a number or, as "50%", a share of the parent
    size,        // the same
    point,       // [x, y]
    scale,       // a number, or [x, y]
    number,      // "float"
    scaledFloat, // a font size
    integer,
    integerList, // one of a few choices, by number: 0, 1, 2
    insets,      // [left, right, top, bottom]
    byte,
    check, // true or false
    text,
    font,        // its name
    color,       // [red, green, blue]
    spriteFrame, // "file", or "frame,sheet"
    blending,    // as in read_blend
    flip,        // [x, y], each true or false
    layoutFile,
};

/// Nothing for a name that no loader knows.
std::optional<PropertyKind> property_kind(std::string_view name);
/// For messages.
const char* expected_shape(PropertyKind kind);

/// A checked value: its numbers (true is 1) or its text.
struct PropertyValue {
    float numbers[4] = {};
    std::string_view text; // lives as long as the JSON
};

/// Nothing when the value has another shape.
std::optional<PropertyValue> read_property(
    PropertyKind kind, const nlohmann::ordered_json& value, Size parent);

/// What is wrong with a layout: one line each, with the place of the node. Whether its classes and the files
/// it names exist is not looked at.
std::vector<std::string> check_layout(const nlohmann::ordered_json& layout);

} // namespace qelvo::engine
