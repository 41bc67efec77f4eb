#include "Engine/Layout/LayoutFormat.h"

#include "Engine/Drawing/ReadBlend.h"
#include "Engine/Files/ReadJson.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>
#include <unordered_map>

namespace qelvo::engine {

using nlohmann::ordered_json;

std::optional<PropertyKind> property_kind(std::string_view name) {
    using enum PropertyKind;
    static const std::unordered_map<std::string_view, PropertyKind> kinds = {
        // every node
        {"position", position},
        {"contentSize", size},
        {"anchor", point},
        {"scale", scale},
        {"rotation", number},
        {"visible", check},
        {"ignoreAnchor", check},
        {"tag", integer},
        {"zOrder", integer},
        // layers
        {"touch", check},
        // pictures
        {"frame", spriteFrame},
        {"color", color},
        {"opacity", byte},
        {"flip", flip},
        {"blend", blending},
        {"insets", insets},
        // texts
        {"string", text},
        {"fontName", font},
        {"fontSize", scaledFloat},
        {"dimensions", size},
        {"horizontalAlignment", integerList},
        {"verticalAlignment", integerList},
        {"shadowColor", color},
        {"shadowOffset", point},
        {"shadowBlur", number},
        // buttons: normal, highlighted, disabled
        {"zoomOnTouchDown", check},
        {"moveClickable", check},
        {"labelAnchorPoint", point},
        {"preferedSize", size},
        {"title|1", text},
        {"title|2", text},
        {"title|3", text},
        {"titleTTF|1", font},
        {"titleTTF|2", font},
        {"titleTTF|3", font},
        {"titleTTFSize|1", scaledFloat},
        {"titleTTFSize|2", scaledFloat},
        {"titleTTFSize|3", scaledFloat},
        {"titleColor|1", color},
        {"titleColor|2", color},
        {"titleColor|3", color},
        {"backgroundSpriteFrame|1", spriteFrame},
        {"backgroundSpriteFrame|2", spriteFrame},
        {"backgroundSpriteFrame|3", spriteFrame},
        // lists
        {"clipsToBounds", check},
        {"bounces", check},
        {"direction", integerList},
        {"container", layoutFile},
    };
    const auto found = kinds.find(name);
    return found == kinds.end() ? std::nullopt : std::optional(found->second);
}

const char* expected_shape(PropertyKind kind) {
    switch (kind) {
    case PropertyKind::position:
    case PropertyKind::size:
        return "two numbers or percentages, as [\"50%\", 40]";
    case PropertyKind::point:
        return "two numbers, as [0.5, 0.5]";
    case PropertyKind::scale:
        return "a number or two, as [1, 0.5]";
    case PropertyKind::number:
    case PropertyKind::scaledFloat:
        return "a number";
    case PropertyKind::integer:
        return "a whole number";
    case PropertyKind::integerList:
        return "0, 1 or 2";
    case PropertyKind::insets:
        return "left, right, top and bottom, as [10, 10, 8, 8]";
    case PropertyKind::byte:
        return "a whole number from 0 to 255";
    case PropertyKind::check:
        return "true or false";
    case PropertyKind::text:
    case PropertyKind::font:
        return "a text";
    case PropertyKind::color:
        return "red, green and blue from 0 to 255, as [255, 128, 0]";
    case PropertyKind::spriteFrame:
        return "a picture file, or \"frame,sheet\"";
    case PropertyKind::blending:
        return "\"premultiplied\", \"straight\", \"additive\" or two GL numbers";
    case PropertyKind::flip:
        return "two of true or false, as [true, false]";
    case PropertyKind::layoutFile:
        return "a layout file";
    }
    return "";
}

namespace {

/// A number, or a share of `whole` as "50%".
bool read_length(const ordered_json& value, float whole, float& length) {
    if (const auto number = as_number(value)) {
        length = *number;
        return true;
    }
    if (!value.is_string())
        return false;
    const auto& text = value.get_ref<const std::string&>();
    float percent = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), percent);
    if (error != std::errc{} || std::string_view(end, text.data() + text.size()) != "%" ||
        !std::isfinite(percent))
        return false;
    length = whole * percent / 100;
    return true;
}

bool is_whole(float number, float least, float most) {
    return number == std::floor(number) && number >= least && number <= most;
}

bool are_whole(std::span<const float> numbers, float least, float most) {
    for (const float number : numbers)
        if (!is_whole(number, least, most))
            return false;
    return true;
}

} // namespace

std::optional<PropertyValue> read_property(PropertyKind kind, const ordered_json& value, Size parent) {
    PropertyValue result;
    const std::span<float> numbers = result.numbers;
    const auto one = [&] {
        const auto number = as_number(value);
        numbers[0] = number.value_or(0);
        return number.has_value();
    };
    bool good = false;
    switch (kind) {
    case PropertyKind::position:
    case PropertyKind::size:
        good = value.is_array() && value.size() == 2 && read_length(value[0], parent.width, numbers[0]) &&
               read_length(value[1], parent.height, numbers[1]);
        break;
    case PropertyKind::point:
        good = read_numbers(value, numbers.first(2));
        break;
    case PropertyKind::scale:
        good = value.is_array() ? read_numbers(value, numbers.first(2)) : one();
        if (!value.is_array())
            numbers[1] = numbers[0];
        break;
    case PropertyKind::number:
    case PropertyKind::scaledFloat:
        good = one();
        break;
    case PropertyKind::integer:
        // Floats hold whole numbers up to here.
        good = one() && is_whole(numbers[0], -16777216, 16777216);
        break;
    case PropertyKind::integerList:
        good = one() && is_whole(numbers[0], 0, 2);
        break;
    case PropertyKind::insets:
        good = read_numbers(value, numbers);
        break;
    case PropertyKind::byte:
        good = one() && is_whole(numbers[0], 0, 255);
        break;
    case PropertyKind::check:
        good = value.is_boolean();
        numbers[0] = good && value.get<bool>();
        break;
    case PropertyKind::color:
        good = read_numbers(value, numbers.first(3)) && are_whole(numbers.first(3), 0, 255);
        break;
    case PropertyKind::blending:
        if (const auto blend = read_blend(value)) {
            good = true;
            numbers[0] = static_cast<float>(blend->source);
            numbers[1] = static_cast<float>(blend->destination);
        }
        break;
    case PropertyKind::flip:
        good = value.is_array() && value.size() == 2 && value[0].is_boolean() && value[1].is_boolean();
        numbers[0] = good && value[0].get<bool>();
        numbers[1] = good && value[1].get<bool>();
        break;
    case PropertyKind::text:
    case PropertyKind::font:
    case PropertyKind::spriteFrame:
    case PropertyKind::layoutFile:
        good = value.is_string();
        if (good)
            result.text = value.get_ref<const std::string&>();
        break;
    }
    return good ? std::optional(result) : std::nullopt;
}

} // namespace qelvo::engine
