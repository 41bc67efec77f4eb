/*
 * Turns a given text into the one to show before the engine's label gets it. Typed marks are taken
 * out, a text that starts with '@' is resolved by the parser, and others pass as they are. The
 * marks are looked for first, so a text that has them is not resolved.
 */
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"

#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Foundation/StyleString/AsTyped.h"

namespace qelvo {

void UILabelTTF::setString(std::string_view text) {
    if (text.find(typedMark) != text.npos)
        return LabelTTF::setString(without_typed_marks(text));
    if (!text.starts_with('@'))
        return LabelTTF::setString(text);
    // A string_view need not end in a null character, which parse needs.
    const std::string name(text);
    LabelTTF::setString(TabFileFeatureParser::getSingleton().parse(name.c_str(), name.c_str()));
}

void UILabelTTFLoader::onHandlePropTypeFloatScale(engine::Node* node, std::string_view name, float value) {
    LabelTTFLoader::onHandlePropTypeFloatScale(node, name, value);
    if (name == "fontSize")
        static_cast<UILabelTTF*>(node)->enableShadow({1.5f, -1.5f});
}

void UILabelTTFLoader::onHandlePropTypePoint(engine::Node* node, std::string_view name, engine::Point value) {
    // A zero offset passes 0 as the second argument, which leaves the label without a shadow.
    if (name == "shadowOffset")
        static_cast<UILabelTTF*>(node)->enableShadow(value, value == engine::Point() ? 0 : 1);
    else
        LabelTTFLoader::onHandlePropTypePoint(node, name, value);
}

} // namespace qelvo
