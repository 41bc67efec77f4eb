/*
 * Shows a text with tags as one picture on a child sprite. takeText resolves the string and splits
 * it into `text`, the setters write the look into the same object, and StyledTexts makes a texture
 * of it. Most setters only mark the label dirty; forceUpdateTexture does the drawing, called by
 * setString, by visit or at the end of loading. After it, followText fits the box and placePicture
 * moves the sprite. The loader passes layout properties to these same methods.
 */
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/Snap.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Rendering/Renderer.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Foundation/StyleString/UIStyleStringOrganizer.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"

#include <algorithm>

namespace qelvo {

namespace {

struct TextPicture : engine::Sprite {
    void draw() override {
        // Without a texture there is nothing to hand to the renderer.
        if (getTexture())
            engine::Director::instance().renderer().draw(
                {&quad(), 1}, engine::snapped(drawSpace().transform), getTexture(), getBlendFunc());
    }
};

} // namespace

bool UIStyleLabelTTF::init() {
    // The child does the drawing, so the label's colour and opacity must be passed down to it.
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    picture = engine::create<TextPicture>();
    addChild(picture);
    return true;
}

// Text

void UIStyleLabelTTF::setString(std::string_view newSource) {
    // takeText stands first so that it runs in any case, as it also stores the text. The same text
    // is drawn again only if the look has changed or the last text was merely measured.
    if (takeText(newSource) || dirty || measured)
        forceUpdateTexture();
}

void UIStyleLabelTTF::setStringForCalSize(std::string_view newSource) {
    takeText(newSource);
    // Makes the next setString draw even if the text is the same. If "A" is on show and "B" is
    // measured, setString("B") finds no new text, but the picture is still that of "A".
    measured = true;
    stringSize = StyledTexts::getSingleton().measure(text);
    // Must follow the measuring, which fills in the real bounds read here.
    followText();
}

bool UIStyleLabelTTF::takeText(std::string_view newSource) {
    const std::string written(newSource);
    const char* resolved = TabFileFeatureParser::getSingleton().parse(written.c_str(), written.c_str());
    // Compares the resolved wording, so a name from the string table and the text it stands for
    // count as the same.
    if (resolved == source)
        return false;
    source = resolved;
    // The same object serves one string after another, so the parts of the last one go first.
    text.clearAttris();
    UIStyleStringOrganizer::organizeToStyleString(source, text);
    return true;
}

// Look

void UIStyleLabelTTF::setDimensions(engine::Size size) {
    change(text.boundWidth, size.width);
    change(text.boundHeight, size.height);
    // With a free side the box gets its size in followText, once the text is drawn or measured.
    // {200, 0} breaks lines at 200 and leaves the box to the text.
    if (size.width != 0 && size.height != 0)
        setContentSize(size);
}

void UIStyleLabelTTF::setFont(std::string_view name, float size) {
    setFontName(name);
    setFontSize(size);
}

void UIStyleLabelTTF::setFontColor(engine::Color3 color) {
    // The text itself is opaque; fading is left to the node's opacity.
    change(text.defaultAttri.color, {color.r, color.g, color.b, 255});
}

void UIStyleLabelTTF::setShadowColor(engine::Color3 color) {
    change(text.defaultAttri.shadowColor, {color.r, color.g, color.b, 255});
}

void UIStyleLabelTTF::setShadowOffset(engine::Point offset) {
    change(text.defaultAttri.shadowX, offset.x);
    change(text.defaultAttri.shadowY, offset.y);
}

void UIStyleLabelTTF::setHorizonAlignment(UIStyleStringHorizonAlignment alignment) {
    change(text.defaultAttri.hAlignment, alignment);
}

void UIStyleLabelTTF::setVerticalAlignment(UIStyleStringVerticalAlignment alignment) {
    // Not part of `text`, so nothing is drawn anew; the picture only moves.
    verticalAlignment = alignment;
    placePicture();
}

// Picture

void UIStyleLabelTTF::forceUpdateTexture() {
    dirty = measured = false;
    // An empty text gives null, and then both the picture and the size are cleared.
    if (const auto texture = StyledTexts::getSingleton().draw(text)) {
        picture->initWithTexture(texture.get());
        stringSize = texture->getContentSize();
    } else {
        clear_picture(picture);
        stringSize = {};
    }
    // The box comes first, because placePicture works out the free room from its size.
    followText();
    placePicture();
}

/// A box with a free side is as large as the text.
void UIStyleLabelTTF::followText() {
    if (text.boundWidth == 0 || text.boundHeight == 0)
        setContentSize({text.realBoundWidth, text.realBoundHeight});
}

/// Puts the letters where the alignments say; the shadow hangs over.
void UIStyleLabelTTF::placePicture() {
    const engine::Size size = picture->getContentSize();
    // What the box has left beside the picture. A box 200 wide with a picture of 120 leaves 80, so
    // Center puts x at 40 and Right at 80. It is negative when the picture is the larger one.
    const float roomX = getContentSize().width - size.width, roomY = getContentSize().height - size.height;
    const UIStyleStringAttriField& look = text.defaultAttri;

    float x = 0;
    if (look.hAlignment == UIStyleStringHorizonAlignment::Center)
        x = roomX / 2;
    else if (look.hAlignment == UIStyleStringHorizonAlignment::Right)
        x = roomX;

    float y = calFixedY(look.shadowY, verticalAlignment);
    if (verticalAlignment == UIStyleStringVerticalAlignment::Top)
        y += roomY;
    else if (verticalAlignment == UIStyleStringVerticalAlignment::Center)
        y += roomY / 2;

    // Adding the anchor's distance makes x and y mean the picture's lower left corner, whatever
    // its anchor is. shadowFixedX comes from the drawing and is taken off so that the letters line
    // up, not the shadow.
    picture->setPosition(picture->getAnchorPointInPoints() + engine::Point{x - text.shadowFixedX, y});
}

// A shadowY of -2 adds 2 below the letters: Bottom gives -2, so the letters stand on the edge,
// Center gives -1 and Top 0. With a shadowY of 2 the results are 0, 1 and 2.
float UIStyleLabelTTF::calFixedY(float shadowY, UIStyleStringVerticalAlignment alignment) {
    switch (alignment) {
    case UIStyleStringVerticalAlignment::Top:
        return std::max(shadowY, 0.f);
    case UIStyleStringVerticalAlignment::Center:
        return shadowY / 2;
    case UIStyleStringVerticalAlignment::Bottom:
        return std::min(shadowY, 0.f);
    }
    // Reached only with a value outside the enum, which the loader's cast from int lets through.
    return 0;
}

void UIStyleLabelTTF::visit() {
    // Here many changes become one drawing, just before the picture is visited. A hidden label
    // stays dirty until it is visible.
    if (dirty && isVisible())
        forceUpdateTexture();
    ColorNode::visit();
}

void UIStyleLabelTTF::onNodeLoaded(engine::Node*, engine::NodeLoader*) {
    // Visibility isn't asked for here, so even a hidden label has its right size after loading.
    if (dirty)
        forceUpdateTexture();
}

// Layout properties

namespace {

// The cast is unchecked: the loader must be given nodes of this class only.
UIStyleLabelTTF& label(engine::Node* node) {
    return static_cast<UIStyleLabelTTF&>(*node);
}

} // namespace

void UIStyleLabelTTFLoader::onHandlePropTypeText(
    engine::Node* node, std::string_view name, std::string_view value) {
    if (name != "string")
        return NodeLoader::onHandlePropTypeText(node, name, value);
    // Drawn once all properties are known.
    label(node).takeText(value);
    // takeText doesn't set this itself. Without it, a label that got nothing but a text would not
    // be drawn in onNodeLoaded.
    label(node).dirty = true;
}

void UIStyleLabelTTFLoader::onHandlePropTypeFontTTF(
    engine::Node* node, std::string_view name, std::string_view value) {
    if (name == "fontName")
        label(node).setFontName(value);
    else
        NodeLoader::onHandlePropTypeFontTTF(node, name, value);
}

void UIStyleLabelTTFLoader::onHandlePropTypeFloatScale(
    engine::Node* node, std::string_view name, float value) {
    if (name == "fontSize")
        label(node).setFontSize(value);
    else
        NodeLoader::onHandlePropTypeFloatScale(node, name, value);
}

void UIStyleLabelTTFLoader::onHandlePropTypeColor3(
    engine::Node* node, std::string_view name, engine::Color3 value) {
    if (name == "color")
        label(node).setFontColor(value);
    else if (name == "shadowColor")
        label(node).setShadowColor(value);
    else
        NodeLoader::onHandlePropTypeColor3(node, name, value);
}

void UIStyleLabelTTFLoader::onHandlePropTypePoint(
    engine::Node* node, std::string_view name, engine::Point value) {
    if (name == "shadowOffset")
        label(node).setShadowOffset(value);
    else
        NodeLoader::onHandlePropTypePoint(node, name, value);
}

void UIStyleLabelTTFLoader::onHandlePropTypeFloat(engine::Node* node, std::string_view name, float value) {
    if (name == "shadowBlur")
        label(node).setShadowBlur(value);
    else
        NodeLoader::onHandlePropTypeFloat(node, name, value);
}

void UIStyleLabelTTFLoader::onHandlePropTypeIntegerList(
    engine::Node* node, std::string_view name, int value) {
    // The numbers are cast as they are: for the vertical one 0 is Top, 1 Center and 2 Bottom. A
    // new order in the enum would shift the layouts.
    if (name == "horizontalAlignment")
        label(node).setHorizonAlignment(static_cast<UIStyleStringHorizonAlignment>(value));
    else if (name == "verticalAlignment")
        label(node).setVerticalAlignment(static_cast<UIStyleStringVerticalAlignment>(value));
    else
        NodeLoader::onHandlePropTypeIntegerList(node, name, value);
}

void UIStyleLabelTTFLoader::onHandlePropTypeSize(
    engine::Node* node, std::string_view name, engine::Size value) {
    if (name == "dimensions")
        label(node).setDimensions(value);
    else
        NodeLoader::onHandlePropTypeSize(node, name, value);
}

} // namespace qelvo
