/*
 * Measures styled texts with one label of its own and keeps each height under text, font size and
 * dimensions, so that a repeated question costs only a map lookup.
 */
#include "Logic/UI/Ctrl/Texts/TextHeights.h"

#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

TextHeights::TextHeights() : label(engine::create<UIStyleLabelTTF>()) {}

TextHeights::~TextHeights() = default;

float TextHeights::of(const std::string& text, float fontSize, engine::Size dimensions) {
    const auto [entry, isNew] = known.try_emplace({text, fontSize, dimensions.width, dimensions.height});
    if (isNew) {
        label->setFontSize(fontSize);
        label->setDimensions(dimensions);
        // This call measures at once with the look the label has, so size and dimensions must be
        // set before it.
        label->setStringForCalSize(text);
        entry->second = label->getStringSize().height;
    }
    return entry->second;
}

} // namespace qelvo
