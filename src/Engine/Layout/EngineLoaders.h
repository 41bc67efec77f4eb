#pragma once

#include "Engine/Layout/NodeLoader.h"

/// Bases for the loaders of classes that derive from the engine's: `LoaderOf<UIMessage, LayerLoader>`.
namespace qelvo::engine {

/// Adds touch.
class LayerLoader : public NodeLoader {
public:
    void onHandlePropTypeCheck(Node* node, std::string_view name, bool value) override;
};

using ControlLoader = LayerLoader;

/// Adds picture, flips and blending.
class SpriteLoader : public NodeLoader {
public:
    void onHandlePropTypeSpriteFrame(Node* node, std::string_view name, SpriteFrame* value) override;
    void onHandlePropTypeFlip(Node* node, std::string_view name, bool x, bool y) override;
    void onHandlePropTypeBlendFunc(Node* node, std::string_view name, Blend value) override;
};

/// Adds picture and insets.
class NineSliceLoader : public NodeLoader {
public:
    void onHandlePropTypeSpriteFrame(Node* node, std::string_view name, SpriteFrame* value) override;
    void onHandlePropTypeInsets(
        Node* node, std::string_view name, float left, float right, float top, float bottom) override;
};

/// Adds text, font, box and alignments.
class LabelTTFLoader : public NodeLoader {
public:
    void onHandlePropTypeText(Node* node, std::string_view name, std::string_view value) override;
    void onHandlePropTypeFontTTF(Node* node, std::string_view name, std::string_view value) override;
    void onHandlePropTypeFloatScale(Node* node, std::string_view name, float value) override;
    void onHandlePropTypeSize(Node* node, std::string_view name, Size value) override;
    void onHandlePropTypeIntegerList(Node* node, std::string_view name, int value) override;
};

/// Adds bounds, direction and the layout that becomes the container. `contentSize` is the size of the view
/// and gives it an empty container, so it comes first.
class ScrollViewLoader : public LayerLoader {
public:
    void onHandlePropTypeSize(Node* node, std::string_view name, Size value) override;
    void onHandlePropTypeCheck(Node* node, std::string_view name, bool value) override;
    void onHandlePropTypeIntegerList(Node* node, std::string_view name, int value) override;
    void onHandlePropTypeLayoutFile(Node* node, std::string_view name, Node* value) override;
};

} // namespace qelvo::engine
