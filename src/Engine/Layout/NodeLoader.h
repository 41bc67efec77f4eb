#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"
#include "Engine/Rendering/Blend.h"

#include <string>
#include <string_view>

namespace qelvo::engine {

class Node;
class SpriteFrame;

/// Makes the nodes of one class for the layout reader and gives them their properties.
/// There is one handler for each kind of property. A loader overrides those whose properties its class adds,
/// and leaves other names to its base; the last base reports what nobody took.
class NodeLoader : public Counted {
public:
    /// Null leaves the node and its children out.
    virtual Node* createNode();

    virtual void onHandlePropTypePosition(Node* node, std::string_view name, Point value);
    virtual void onHandlePropTypeSize(Node* node, std::string_view name, Size value);
    virtual void onHandlePropTypePoint(Node* node, std::string_view name, Point value);
    /// For x and y.
    virtual void onHandlePropTypeScale(Node* node, std::string_view name, Point value);
    virtual void onHandlePropTypeFloat(Node* node, std::string_view name, float value);
    virtual void onHandlePropTypeFloatScale(Node* node, std::string_view name, float value);
    virtual void onHandlePropTypeInteger(Node* node, std::string_view name, int value);
    /// One of a few choices: 0, 1 or 2.
    virtual void onHandlePropTypeIntegerList(Node* node, std::string_view name, int value);
    virtual void onHandlePropTypeInsets(
        Node* node, std::string_view name, float left, float right, float top, float bottom);
    virtual void onHandlePropTypeByte(Node* node, std::string_view name, uint8_t value);
    virtual void onHandlePropTypeCheck(Node* node, std::string_view name, bool value);
    virtual void onHandlePropTypeText(Node* node, std::string_view name, std::string_view value);
    virtual void onHandlePropTypeFontTTF(Node* node, std::string_view name, std::string_view value);
    virtual void onHandlePropTypeColor3(Node* node, std::string_view name, Color3 value);
    /// Null when there is no such picture.
    virtual void onHandlePropTypeSpriteFrame(Node* node, std::string_view name, SpriteFrame* value);
    virtual void onHandlePropTypeBlendFunc(Node* node, std::string_view name, Blend value);
    virtual void onHandlePropTypeFlip(Node* node, std::string_view name, bool x, bool y);
    /// The root of another layout, complete; null when it can't be made.
    virtual void onHandlePropTypeLayoutFile(Node* node, std::string_view name, Node* value);
};

/// The loader of a class that adds no properties to those of `Base`.
template<class T, class Base = NodeLoader> class LoaderOf : public Base {
public:
    Node* createNode() override { return create<T>(); }
};

} // namespace qelvo::engine
