#pragma once

#include "Engine/Drawing/LabelProtocol.h"
#include "Engine/Layout/LayoutOwner.h"
#include "Engine/Layout/NodeLoader.h"
#include "Engine/Nodes/ColorNode.h"
#include "Foundation/StyleString/UIStyleString.h"

#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

enum class UIStyleStringVerticalAlignment { Top, Center, Bottom };

/// A text whose parts may differ in colour, size and font: "Costs <color=255,80,80>12<> coins". It may also
/// name a text of the string table, "@Str{KEY}".
///
/// Its box is as large as the text, or fixed when both dimensions are set. It stands on its lower left corner
/// unless it gets another anchor.
class UIStyleLabelTTF : public engine::ColorNode,
                        public engine::LabelProtocol,
                        public engine::NodeLoaderListener {
public:
    bool init() override;

    /// Draws the text at once, so that all sizes are right afterwards.
    void setString(std::string_view text) override;
    /// Only finds out how large the text would be: see `getStringSize`. The label goes on showing its
    /// picture.
    void setStringForCalSize(std::string_view text);
    // Null is the empty text.
    void setString(const char* text) { setString(std::string_view(text ? text : "")); }
    void setStringForCalSize(const char* text) { setStringForCalSize(std::string_view(text ? text : "")); }
    /// The present text with its tags.
    const std::string& getString() const override { return source; }
    const std::string& getPlainText() const { return text.plainText; }
    /// Of the text drawn or measured last, with its shadow.
    engine::Size getStringSize() const { return stringSize; }

    /// Lines break at the width. 0 leaves a side free.
    void setDimensions(engine::Size size) override;
    engine::Size getDimensions() const override { return {text.boundWidth, text.boundHeight}; }

    // How text outside of tags looks. Many changes cost one drawing, before the label is next seen.

    void setFontName(std::string_view name) { change(text.defaultAttri.font, std::string(name)); }
    void setFontSize(float size) { change(text.defaultAttri.fontSize, size); }
    void setFont(std::string_view name, float size);
    float getFontSize() const { return text.defaultAttri.fontSize; }
    /// The node's own colour tints tags as well.
    void setFontColor(engine::Color3 color);
    void setShadowColor(engine::Color3 color);
    void setShadowOffset(engine::Point offset);
    void setShadowBlur(float blur) { change(text.defaultAttri.shadowBlur, blur); }
    void setHorizonAlignment(UIStyleStringHorizonAlignment alignment);
    void setVerticalAlignment(UIStyleStringVerticalAlignment alignment);

    /// Draws now what else would wait until the label is seen.
    void forceUpdateTexture();
    /// How far the picture moves up, so that its shadow doesn't count for the alignment.
    static float calFixedY(float shadowY, UIStyleStringVerticalAlignment alignment);

    void visit() override;
    void onNodeLoaded(engine::Node* node, engine::NodeLoader* loader) override;

private:
    friend class UIStyleLabelTTFLoader;

    /// True when it is another text than before.
    bool takeText(std::string_view newSource);
    void followText();
    void placePicture();
    template<class T> void change(T& attribute, const T& value) {
        dirty = dirty || attribute != value;
        attribute = value;
    }

    std::string source;
    UIStyleString text;
    UIStyleStringVerticalAlignment verticalAlignment = UIStyleStringVerticalAlignment::Top;
    engine::Size stringSize;
    engine::Sprite* picture = nullptr; // a child all the time
    bool dirty = false;                // the picture doesn't show what was set
    bool measured = false;             // the picture shows an earlier text, and that is meant
};

/// Collects text and look from the layout file, so that the label is drawn only once.
class UIStyleLabelTTFLoader : public engine::NodeLoader {
public:
    void onHandlePropTypeText(engine::Node* node, std::string_view name, std::string_view value) override;
    void onHandlePropTypeFontTTF(engine::Node* node, std::string_view name, std::string_view value) override;
    void onHandlePropTypeFloatScale(engine::Node* node, std::string_view name, float value) override;
    void onHandlePropTypeColor3(engine::Node* node, std::string_view name, engine::Color3 value) override;
    void onHandlePropTypePoint(engine::Node* node, std::string_view name, engine::Point value) override;
    void onHandlePropTypeFloat(engine::Node* node, std::string_view name, float value) override;
    void onHandlePropTypeIntegerList(engine::Node* node, std::string_view name, int value) override;
    void onHandlePropTypeSize(engine::Node* node, std::string_view name, engine::Size value) override;
};

} // namespace qelvo
