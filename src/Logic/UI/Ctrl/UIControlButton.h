#pragma once

#include "Engine/Controls/Control.h"
#include "Engine/Layout/EngineLoaders.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The game's push button: a picture and a title that shrink while they are pressed and turn grey while they
/// are disabled. Windows bind their handler in the layout file, `"on": {"onClickBtnOK": 32}`.
class UIControlButton : public engine::Control {
public:
    // Autoreleased, and as large as title and picture need.
    static UIControlButton* create(engine::LabelTTF* title, engine::Sprite* background);
    static UIControlButton* create(const std::string& title, const std::string& fontName, float fontSize);
    static UIControlButton* create(engine::Sprite* background);

    /// An empty title and no picture.
    bool init() override;
    bool initWithLabelAndBackgroundSprite(engine::LabelTTF* title, engine::Sprite* background);
    bool initWithTitleAndFontNameAndFontSize(
        const std::string& title, const std::string& fontName, float fontSize);
    bool initWithBackgroundSprite(engine::Sprite* background);

    /// A text, or "@Str{KEY}" for a text of the string table.
    void setTitleLabelString(const std::string& text);
    void setTitleLabelTTF(const std::string& fontName);
    void setTitleTTFSize(float size);
    void setLabelColor(engine::Color3 color);
    void setLabelAnchorPoint(engine::Point anchor);
    engine::Point getLabelAnchorPoint() const;
    /// From the middle of the button.
    void setTitleLabelOffset(engine::Point offset);
    engine::Point getTitleLabelOffset() const { return titleLabelOffset; }
    void setBackgroundSpriteFrame(engine::SpriteFrame* frame);
    /// Another label or picture takes the place of the present one. Null is ignored.
    void setTitleLabel(engine::LabelTTF* label);
    engine::LabelTTF* getTitleLabel() const { return titleLabel; }
    void setBackgroundSprite(engine::Sprite* picture);
    engine::Sprite* getBackgroundSprite() const { return backgroundSprite; }
    /// Tints title, picture and attached nodes.
    void setContentColor(engine::Color3 color);

    /// Puts a node on the button, to shrink with it. Alignments: 0 is the picture's left or lower edge, 1 its
    /// middle, 2 the other edge.
    void attachNode(engine::Node* node, int vertical, int horizontal, engine::Point offset);
    void detachNode(engine::Node* node);

    using engine::Control::setEnabled;
    /// A disabled button runs `disableHandle` when it is clicked.
    void setEnabled(bool enabled, std::function<void()> disableHandle);
    void setDisableHandle(std::function<void()> handle) { disableHandle = std::move(handle); }
    std::function<void()> getDisableHandle() const { return disableHandle; }

    void setZoomOnTouchDown(bool on) { zoomOnTouchDown = on; }
    bool getZoomOnTouchDown() const { return zoomOnTouchDown; }
    void setSoundEffectEnable(bool on) { soundEffectEnable = on; }
    bool getSoundEffectEnable() const { return soundEffectEnable; }
    /// On at first. Off suits buttons in lists: the list still scrolls under the finger, and a finger that
    /// has moved does not click.
    void setMoveClickable(bool on);
    bool getMoveClickable() const { return moveClickable; }
    static void playClickedSound(bool enabled);

    void setContentSize(engine::Size size) override;
    void setPreferredSize(engine::Size size) { setContentSize(size); }
    engine::Size getPreferredSize() const { return getContentSize(); }
    void setHighlighted(bool highlighted) override;
    void needsLayout() override;
    void draw() override {}
    void onExit() override;

    bool isTouchInside(const engine::Touch& touch) const;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    void registerWithTouchDispatcher() override;

private:
    // Children all the time.
    engine::ColorNode* contentNode = nullptr;
    engine::LabelTTF* titleLabel = nullptr;
    engine::Sprite* backgroundSprite = nullptr;

    engine::Point titleLabelOffset;
    std::function<void()> disableHandle;
    bool zoomOnTouchDown = true;
    bool moveClickable = true;
    bool soundEffectEnable = true;
};

/// Takes the properties of the normal state, "|1". Those of other states are read and ignored.
class UIControlButtonLoader : public engine::LayerLoader {
public:
    void onHandlePropTypeCheck(engine::Node* node, std::string_view name, bool value) override;
    void onHandlePropTypeText(engine::Node* node, std::string_view name, std::string_view value) override;
    void onHandlePropTypeFontTTF(engine::Node* node, std::string_view name, std::string_view value) override;
    void onHandlePropTypeFloatScale(engine::Node* node, std::string_view name, float value) override;
    void onHandlePropTypeColor3(engine::Node* node, std::string_view name, engine::Color3 value) override;
    void onHandlePropTypeSpriteFrame(
        engine::Node* node, std::string_view name, engine::SpriteFrame* value) override;
    void onHandlePropTypePoint(engine::Node* node, std::string_view name, engine::Point value) override;
    void onHandlePropTypeSize(engine::Node* node, std::string_view name, engine::Size value) override;
};

} // namespace qelvo
