#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"

#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"

namespace qelvo {

void UILabelTTF::setString(std::string_view text) {
    if (!text.starts_with('@'))
        return LabelTTF::setString(text);
    const std::string name(text);
    LabelTTF::setString(TabFileFeatureParser::getSingleton().parse(name.c_str(), name.c_str()));
}

void UILabelTTFLoader::onHandlePropTypeFloatScale(engine::Node* node, std::string_view name, float value) {
    LabelTTFLoader::onHandlePropTypeFloatScale(node, name, value);
    if (name == "fontSize")
        static_cast<UILabelTTF*>(node)->enableShadow({1.5f, -1.5f});
}

} // namespace qelvo
