#pragma once

#include "Engine/Base/Geometry.h"

#include <string>

namespace qelvo::engine {
class EditBox;
class Node;
} // namespace qelvo::engine

namespace qelvo {

/// What differs from one text field to the next.
struct TextFieldLook {
    const char* backgroundKey; // a frame of the image table
    size_t maxLength;          // in characters
    std::string placeHolder;
    engine::Color3 color = {255, 255, 255};
};

/// Fills a place of a layout with a line to type into, which then belongs to that place.
engine::EditBox* add_text_field(engine::Node& place, const TextFieldLook& look);

} // namespace qelvo
