#include "Engine/Layout/EngineLoaders.h"

#include "Engine/Controls/ScrollView.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/Layer.h"

namespace qelvo::engine {

// Layers

void LayerLoader::onHandlePropTypeCheck(Node* node, std::string_view name, bool value) {
    if (name == "touch")
        static_cast<Layer*>(node)->setTouchEnabled(value);
    else
        NodeLoader::onHandlePropTypeCheck(node, name, value);
}

// Sprites

void SpriteLoader::onHandlePropTypeSpriteFrame(Node* node, std::string_view name, SpriteFrame* value) {
    if (name != "frame")
        NodeLoader::onHandlePropTypeSpriteFrame(node, name, value);
    else if (value)
        static_cast<Sprite*>(node)->initWithSpriteFrame(value);
}

void SpriteLoader::onHandlePropTypeFlip(Node* node, std::string_view name, bool x, bool y) {
    if (name != "flip")
        return NodeLoader::onHandlePropTypeFlip(node, name, x, y);
    auto* sprite = static_cast<Sprite*>(node);
    sprite->setFlipX(x);
    sprite->setFlipY(y);
}

void SpriteLoader::onHandlePropTypeBlendFunc(Node* node, std::string_view name, Blend value) {
    if (name == "blend")
        static_cast<Sprite*>(node)->setBlendFunc(value);
    else
        NodeLoader::onHandlePropTypeBlendFunc(node, name, value);
}

// Nine-slice sprites

void NineSliceLoader::onHandlePropTypeSpriteFrame(Node* node, std::string_view name, SpriteFrame* value) {
    if (name == "frame")
        static_cast<NineSlice*>(node)->setSpriteFrame(value);
    else
        NodeLoader::onHandlePropTypeSpriteFrame(node, name, value);
}

void NineSliceLoader::onHandlePropTypeInsets(
    Node* node, std::string_view name, float left, float right, float top, float bottom) {
    if (name == "insets")
        static_cast<NineSlice*>(node)->setInsets({left, right, top, bottom});
    else
        NodeLoader::onHandlePropTypeInsets(node, name, left, right, top, bottom);
}

// Labels

void LabelTTFLoader::onHandlePropTypeText(Node* node, std::string_view name, std::string_view value) {
    if (name == "string")
        static_cast<LabelTTF*>(node)->setString(value);
    else
        NodeLoader::onHandlePropTypeText(node, name, value);
}

void LabelTTFLoader::onHandlePropTypeFontTTF(Node* node, std::string_view name, std::string_view value) {
    if (name == "fontName")
        static_cast<LabelTTF*>(node)->setFontName(value);
    else
        NodeLoader::onHandlePropTypeFontTTF(node, name, value);
}

void LabelTTFLoader::onHandlePropTypeFloatScale(Node* node, std::string_view name, float value) {
    if (name == "fontSize")
        static_cast<LabelTTF*>(node)->setFontSize(value);
    else
        NodeLoader::onHandlePropTypeFloatScale(node, name, value);
}

void LabelTTFLoader::onHandlePropTypeSize(Node* node, std::string_view name, Size value) {
    if (name == "dimensions")
        static_cast<LabelTTF*>(node)->setDimensions(value);
    else
        NodeLoader::onHandlePropTypeSize(node, name, value);
}

void LabelTTFLoader::onHandlePropTypeIntegerList(Node* node, std::string_view name, int value) {
    auto* label = static_cast<LabelTTF*>(node);
    if (name == "horizontalAlignment")
        label->setHorizontalAlignment(static_cast<HorizontalAlignment>(value));
    else if (name == "verticalAlignment")
        label->setVerticalAlignment(static_cast<VerticalAlignment>(value));
    else
        NodeLoader::onHandlePropTypeIntegerList(node, name, value);
}

// Scroll views

void ScrollViewLoader::onHandlePropTypeSize(Node* node, std::string_view name, Size value) {
    if (name == "contentSize")
        static_cast<ScrollView*>(node)->init(value);
    else
        LayerLoader::onHandlePropTypeSize(node, name, value);
}

void ScrollViewLoader::onHandlePropTypeCheck(Node* node, std::string_view name, bool value) {
    auto* view = static_cast<ScrollView*>(node);
    if (name == "clipsToBounds")
        view->setClipsToBounds(value);
    else if (name == "bounces")
        view->setBounces(value);
    else
        LayerLoader::onHandlePropTypeCheck(node, name, value);
}

void ScrollViewLoader::onHandlePropTypeIntegerList(Node* node, std::string_view name, int value) {
    if (name == "direction")
        static_cast<ScrollView*>(node)->setDirection(static_cast<ScrollView::Direction>(value));
    else
        LayerLoader::onHandlePropTypeIntegerList(node, name, value);
}

void ScrollViewLoader::onHandlePropTypeLayoutFile(Node* node, std::string_view name, Node* value) {
    if (name != "container")
        LayerLoader::onHandlePropTypeLayoutFile(node, name, value);
    else if (value)
        static_cast<ScrollView*>(node)->setContainer(value);
}

} // namespace qelvo::engine
