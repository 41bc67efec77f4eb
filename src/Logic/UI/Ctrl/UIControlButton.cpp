/*
 * A button whose picture, title and attached nodes all hang on one content node, so that they zoom
 * and change colour together. Each way of making one ends in initWithLabelAndBackgroundSprite,
 * which builds this tree; needsLayout then centres picture and title and sets the colour. A touch
 * passes through onTouchBegan and onTouchMoved, which keep the highlight up to date, to
 * onTouchEnded, which decides whether it was a click. The loader takes layout properties for the
 * first state and drops those for the other two.
 */
#include "Logic/UI/Ctrl/UIControlButton.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Sounds.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int zoomTag = 0xB001;
constexpr float pressedScale = 0.9f;
// In points. Where moving counts, a finger clicks when it lifts near its start. One that has been far away
// meanwhile has scrolled the list, and clicks nothing.
constexpr float nearStart = 15, farAway = 60;
constexpr engine::Color3 disabledColor = colors::grey;

} // namespace

// The result is autoreleased: a caller who wants to keep it must add it to a parent or hold a
// reference.
UIControlButton* UIControlButton::create(engine::LabelTTF* title, engine::Sprite* background) {
    UIControlButton* button = engine::autoreleased(new UIControlButton);
    button->initWithLabelAndBackgroundSprite(title, background);
    return button;
}

UIControlButton* UIControlButton::create(
    const std::string& title, const std::string& fontName, float fontSize) {
    UIControlButton* button = engine::autoreleased(new UIControlButton);
    button->initWithTitleAndFontNameAndFontSize(title, fontName, fontSize);
    return button;
}

UIControlButton* UIControlButton::create(engine::Sprite* background) {
    UIControlButton* button = engine::autoreleased(new UIControlButton);
    button->initWithBackgroundSprite(background);
    return button;
}

bool UIControlButton::init() {
    // Empty children instead of none, as the other methods use picture and title without a test
    // for null.
    return initWithBackgroundSprite(engine::create<engine::Sprite>());
}

bool UIControlButton::initWithTitleAndFontNameAndFontSize(
    const std::string& title, const std::string& fontName, float fontSize) {
    return initWithLabelAndBackgroundSprite(
        engine::create<engine::LabelTTF>(title, fontName, fontSize), engine::create<engine::Sprite>());
}

bool UIControlButton::initWithBackgroundSprite(engine::Sprite* background) {
    return initWithLabelAndBackgroundSprite(engine::create<engine::LabelTTF>(), background);
}

bool UIControlButton::initWithLabelAndBackgroundSprite(engine::LabelTTF* title, engine::Sprite* background) {
    if (!Control::init())
        return false;
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    setOpacity(255);
    ignoreAnchorPointForPosition(false);
    setAnchorPoint({0.5f, 0.5f});

    contentNode = engine::create<engine::ColorNode>();
    contentNode->setCascadeColorEnabled(true);
    contentNode->setCascadeOpacityEnabled(true);
    // The anchor in the middle makes the button shrink towards its centre when pressed. As it is
    // ignored for the position, the node still lies corner on corner with the button.
    contentNode->setAnchorPoint({0.5f, 0.5f});
    contentNode->ignoreAnchorPointForPosition(true);
    addChild(contentNode, 0, 0);

    backgroundSprite = background;
    contentNode->addChild(backgroundSprite);
    titleLabel = title;
    titleLabel->enableShadow({1.5f, -1.5f});
    contentNode->addChild(titleLabel, 1);

    const engine::Size text = titleLabel->getContentSize(), picture = backgroundSprite->getContentSize();
    // Large enough for both: a text of 80 x 20 and a picture of 60 x 40 give 80 x 40. This also
    // places the children, through needsLayout, so they must exist by now.
    setContentSize({std::max(text.width, picture.width), std::max(text.height, picture.height)});
    return true;
}

// Look

void UIControlButton::setTitleLabelString(const std::string& text) {
    // The title is a plain engine label, so a name such as "@Str{KEY}" must be resolved before it
    // gets there.
    titleLabel->setString(TabFileFeatureParser::getSingleton().parse(text.c_str(), text.c_str()));
}

void UIControlButton::setTitleLabelTTF(const std::string& fontName) {
    titleLabel->setFontName(fontName);
}
void UIControlButton::setTitleTTFSize(float size) {
    titleLabel->setFontSize(size);
}
void UIControlButton::setLabelColor(engine::Color3 color) {
    titleLabel->setColor(color);
}
void UIControlButton::setLabelAnchorPoint(engine::Point anchor) {
    titleLabel->setAnchorPoint(anchor);
}

engine::Point UIControlButton::getLabelAnchorPoint() const {
    return titleLabel->getAnchorPoint();
}

void UIControlButton::setTitleLabelOffset(engine::Point offset) {
    // Kept, because each layout puts the title back to the middle and adds the offset again.
    titleLabelOffset = offset;
    needsLayout();
}

void UIControlButton::setBackgroundSpriteFrame(engine::SpriteFrame* frame) {
    // Changes the picture in place; the button keeps its size.
    backgroundSprite->initWithSpriteFrame(frame);
}

void UIControlButton::setTitleLabel(engine::LabelTTF* label) {
    if (!label || label == titleLabel)
        return;
    // Copied while the old label is still in the tree, since removing it may free it.
    label->setAnchorPoint(titleLabel->getAnchorPoint());
    titleLabel->removeFromParent();
    titleLabel = label;
    contentNode->addChild(titleLabel, 1);
    needsLayout();
}

void UIControlButton::setBackgroundSprite(engine::Sprite* picture) {
    if (!picture || picture == backgroundSprite)
        return;
    backgroundSprite->removeFromParent();
    backgroundSprite = picture;
    contentNode->addChild(backgroundSprite, -1); // below what is attached
    needsLayout();
}

void UIControlButton::setContentColor(engine::Color3 color) {
    // A lasting tint belongs on the content node: needsLayout sets the button's own colour to
    // white or grey each time and would wipe it out there.
    contentNode->setColor(color);
}

void UIControlButton::attachNode(engine::Node* node, int vertical, int horizontal, engine::Point offset) {
    // 0, 1 and 2 mean bottom, middle and top for `vertical`, and left, middle and right for
    // `horizontal`. Other values attach nothing.
    if (!node || vertical < 0 || vertical > 2 || horizontal < 0 || horizontal > 2)
        return;
    contentNode->addChild(node);
    const engine::Size picture = backgroundSprite->getContentSize();
    // Measured from the picture's middle. For a picture of 100 x 40, vertical 2 and horizontal 0
    // give {-50, 20}, the upper left corner. This is worked out once; a later change of size
    // doesn't move the node.
    const engine::Point edge{static_cast<float>(horizontal - 1) * picture.width / 2,
        static_cast<float>(vertical - 1) * picture.height / 2};
    node->setPosition(backgroundSprite->getPosition() + edge + offset);
}

void UIControlButton::detachNode(engine::Node* node) {
    contentNode->removeChild(node);
}

void UIControlButton::setContentSize(engine::Size size) {
    Control::setContentSize(size);
    needsLayout();
}

void UIControlButton::needsLayout() {
    // setContentSize leads here, and may be called before init has built the children.
    if (!contentNode)
        return;
    const engine::Size size = getContentSize();
    const engine::Point middle{size.width / 2, size.height / 2};
    contentNode->setContentSize(size);
    backgroundSprite->setPosition(middle);
    titleLabel->setPosition(middle + titleLabelOffset);
    // Reaches picture, title and attached nodes because colours cascade, so a disabled button
    // turns grey as a whole.
    setColor(isEnabled() ? colors::white : disabledColor);
}

// State

void UIControlButton::setEnabled(bool enabled, std::function<void()> handle) {
    // Runs in onTouchEnded when the button is clicked while disabled.
    disableHandle = std::move(handle);
    setEnabled(enabled);
}

void UIControlButton::setMoveClickable(bool on) {
    moveClickable = on;
    // The dispatcher is told of moveClickable when the button registers, so a change has to be
    // passed on.
    refreshTouch();
}

void UIControlButton::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    // Comes before the test below, so that a running zoom ends even if zooming has been switched
    // off, and two zooms never compete.
    contentNode->stopActionByTag(zoomTag);
    if (!zoomOnTouchDown)
        return;
    // A disabled or selected button may be highlighted, but goes to scale 1 instead of shrinking.
    const bool pressed = highlighted && isEnabled() && !isSelected();
    contentNode->runAction(engine::scale_to(0.05f, pressed ? pressedScale : 1))->setTag(zoomTag);
}

/// A button that closes its window has no time left to grow back.
void UIControlButton::onExit() {
    Control::onExit();
    contentNode->stopActionByTag(zoomTag);
    contentNode->setScale(1);
}

void UIControlButton::playClickedSound(bool enabled) {
    client().playSound(enabled ? sounds::click : sounds::refusal, true);
}

// Touches

void UIControlButton::registerWithTouchDispatcher() {
    engine::Director::instance().touches().add(this, getTouchPriority(), moveClickable);
}

bool UIControlButton::isTouchInside(const engine::Touch& touch) const {
    return covers(touch.getLocation()) && !isCutOff(touch.getLocation());
}

bool UIControlButton::onTouchBegan(engine::Touch& touch) {
    // isEnabled isn't asked here: a disabled button takes the touch too, or onTouchEnded could
    // neither play the refusal nor run disableHandle.
    if (!isTouchInside(touch) || !isWithinReach(touch.getLocation()))
        return false;
    setHighlighted(true);
    sendEvent(touchDown);
    return true;
}

void UIControlButton::onTouchMoved(engine::Touch& touch) {
    const bool was = isHighlighted();
    // The button may have been disabled or selected while the finger was down. It then loses its
    // highlight and sends no drag events.
    if (!isEnabled() || isSelected()) {
        if (was)
            setHighlighted(false);
        return;
    }
    const bool inside = isTouchInside(touch);
    // `was` keeps the state from before this change, and the events below depend on it. A finger
    // that leaves sends touchDragExit once and touchDragOutside from then on; one that returns
    // sends touchDragEnter first.
    if (inside != was)
        setHighlighted(inside);
    if (inside)
        sendEvent(was ? touchDragInside : touchDragEnter);
    else
        sendEvent(was ? touchDragExit : touchDragOutside);
}

void UIControlButton::onTouchEnded(engine::Touch& touch) {
    // A handler may close the window that holds the button, and members are still used after
    // disableHandle has run.
    const engine::KeepAlive self(this);
    setHighlighted(false);

    // Both limits must hold. A finger that lifts 10 points from its start clicks, but not if it
    // was 80 points away in between.
    const bool stayed =
        distance(touch.getStartLocation(), touch.getLocation()) < nearStart && touch.getReach() < farAway;
    // With moveClickable on, only the place where the finger lifts counts, however far it has
    // moved.
    const bool clicked = isTouchInside(touch) && (moveClickable || stayed);
    if (clicked && soundEffectEnable)
        playClickedSound(isEnabled());
    // An enabled button sends one of these two and is done. A disabled one ends with touchCancel
    // even when clicked, so listeners for touchUpInside need not ask whether it is enabled.
    if (isEnabled())
        return sendEvent(clicked ? touchUpInside : touchUpOutside);
    if (clicked)
        call_copy(disableHandle);
    sendEvent(touchCancel);
}

void UIControlButton::onTouchCancelled(engine::Touch&) {
    setHighlighted(false);
    sendEvent(touchCancel);
}

// Layout properties

namespace {

// The cast is unchecked, so the node must be a UIControlButton or derived from it.
UIControlButton& button(engine::Node* node) {
    return static_cast<UIControlButton&>(*node);
}

// Layouts may give a property for three states, but this button has one look. Those for "|2" and
// "|3" are dropped here, so that they don't reach the base loader. A derived loader that wants
// them must take them before it calls this one.
bool is_other_state(std::string_view name) {
    return name.ends_with("|2") || name.ends_with("|3");
}

} // namespace

void UIControlButtonLoader::onHandlePropTypeCheck(engine::Node* node, std::string_view name, bool value) {
    if (name == "zoomOnTouchDown")
        button(node).setZoomOnTouchDown(value);
    else if (name == "moveClickable")
        button(node).setMoveClickable(value);
    else
        LayerLoader::onHandlePropTypeCheck(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypeText(
    engine::Node* node, std::string_view name, std::string_view value) {
    if (name == "title|1")
        button(node).setTitleLabelString(std::string(value));
    else if (!is_other_state(name))
        LayerLoader::onHandlePropTypeText(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypeFontTTF(
    engine::Node* node, std::string_view name, std::string_view value) {
    if (name == "titleTTF|1")
        button(node).setTitleLabelTTF(std::string(value));
    else if (!is_other_state(name))
        LayerLoader::onHandlePropTypeFontTTF(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypeFloatScale(
    engine::Node* node, std::string_view name, float value) {
    if (name == "titleTTFSize|1")
        button(node).setTitleTTFSize(value);
    else if (!is_other_state(name))
        LayerLoader::onHandlePropTypeFloatScale(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypeColor3(
    engine::Node* node, std::string_view name, engine::Color3 value) {
    if (name == "titleColor|1")
        button(node).setLabelColor(value);
    else if (!is_other_state(name))
        LayerLoader::onHandlePropTypeColor3(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypeSpriteFrame(
    engine::Node* node, std::string_view name, engine::SpriteFrame* value) {
    if (name == "backgroundSpriteFrame|1")
        button(node).setBackgroundSpriteFrame(value);
    else if (!is_other_state(name))
        LayerLoader::onHandlePropTypeSpriteFrame(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypePoint(
    engine::Node* node, std::string_view name, engine::Point value) {
    if (name == "labelAnchorPoint")
        button(node).setLabelAnchorPoint(value);
    else
        LayerLoader::onHandlePropTypePoint(node, name, value);
}

void UIControlButtonLoader::onHandlePropTypeSize(
    engine::Node* node, std::string_view name, engine::Size value) {
    // Sets the size of the whole button. Picture and title are centred in it at once, but the
    // picture is not stretched.
    if (name == "preferedSize")
        button(node).setContentSize(value);
    else
        LayerLoader::onHandlePropTypeSize(node, name, value);
}

} // namespace qelvo
