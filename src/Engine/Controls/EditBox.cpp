/*
 * Edits one line of UTF-8 text, shown by a label inside a scroll view that serves only to clip it.
 * Keyboard input arrives in `insertText` and `deleteBackward`, and both end in `typed`, which
 * applies the limit through `setText` and tells the delegate of a real change. Text set by code
 * takes `setText` directly, so the delegate hears nothing of it. A tap inside focuses the keyboard
 * and starts the caret blinking, and `focusLost` ends that.
 */
#include "Engine/Controls/EditBox.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Utf8.h"
#include "Engine/Controls/ScrollView.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/Touch.h"
#include "Engine/Nodes/ColorLayer.h"

namespace qelvo::engine {

namespace {

constexpr float margin = 12;
constexpr float caretWidth = 2;
constexpr float blinkTime = 0.5f;
constexpr float fontSize = 22;
constexpr Color3 placeHolderColor{160, 160, 160};

TextInput& keyboard() {
    return Director::instance().textInput();
}

/// The text up to a number of characters.
std::string_view first_characters(std::string_view text, size_t count) {
    // Takes characters off a copy and keeps as many bytes as that used up, so that no character is
    // cut in half. One character of "éa" keeps two bytes.
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); --count)
        take_character(rest);
    return text.substr(0, text.size() - rest.size());
}

Ref<LabelTTF> make_label(Node* parent) {
    Ref<LabelTTF> label = create<LabelTTF>("", "Helvetica-Bold", fontSize);
    label->setAnchorPoint({0, 0.5f});
    parent->addChild(label.get());
    return label;
}

} // namespace

EditBox::EditBox() = default;

EditBox::~EditBox() {
    keyboard().unfocus(this);
}

bool EditBox::init(Size size, NineSlice* background) {
    if (!Layer::init())
        return false;
    ignoreAnchorPointForPosition(false);
    setTouchMode(TouchMode::oneByOne);
    setTouchEnabled(true);

    background_ = background;
    addChild(background);
    line_ = create<ScrollView>();
    line_->setTouchEnabled(false);
    addChild(line_.get());
    label_ = make_label(line_.get());
    placeHolder_ = make_label(line_.get());
    placeHolder_->setColor(placeHolderColor);
    caret_ = create<ColorLayer>(Color4{}, Size{caretWidth, fontSize});
    caret_->setVisible(false);
    line_->addChild(caret_.get());

    // Comes last, because it places the children and needs `line_` to exist.
    setContentSize(size);
    return true;
}

void EditBox::setText(std::string_view text) {
    text_ = first_characters(text, maxLength_);
    refresh();
}

void EditBox::setMaxLength(size_t characters) {
    maxLength_ = characters;
    // A lower limit cuts the present text at once; a higher one brings nothing back.
    setText(text_);
}

void EditBox::setPlaceHolder(std::string_view text) {
    placeHolder_->setString(text);
}

void EditBox::setFontColor(Color3 color) {
    label_->setColor(color);
}

void EditBox::setFontSize(float size) {
    label_->setFontSize(size);
    placeHolder_->setFontSize(size);
    caret_->setContentSize({caretWidth, size});
    refresh();
}

void EditBox::setContentSize(Size size) {
    Layer::setContentSize(size);
    if (!line_) // not initialised yet
        return;
    if (background_) {
        background_->setContentSize(size);
        background_->setPosition(size.width / 2, size.height / 2);
    }
    line_->setPosition(margin, 0);
    // A box narrower than both margins, 24 points, gets a line of width 0, not a negative one.
    line_->setContentSize({std::max(0.f, size.width - 2 * margin), size.height});
    refresh();
}

/// Shows the text, its end when it is too long, and the caret behind it.
void EditBox::refresh() {
    label_->setString(text_);
    placeHolder_->setVisible(text_.empty());

    // `left` is 0 while text and caret fit, otherwise minus what sticks out. A room of 200 and a
    // text of 230 give 200 - 2 - 230 = -32, which puts the caret at 198, just inside the right
    // edge.
    const Size room = line_->getContentSize();
    const float end = text_.empty() ? 0 : label_->getContentSize().width;
    const float left = std::min(0.f, room.width - caretWidth - end);
    label_->setPosition(left, room.height / 2);
    placeHolder_->setPosition(0, room.height / 2);
    caret_->setPosition(left + end, (room.height - caret_->getContentSize().height) / 2);
}

bool EditBox::isInside(const Touch& touch) const {
    return covers(touch.getLocation()) && isWithinReach(touch.getLocation());
}

bool EditBox::onTouchBegan(Touch& touch) {
    if (isInside(touch))
        return true;
    keyboard().unfocus(this);
    return false;
}

void EditBox::onTouchEnded(Touch& touch) {
    // A finger that slid off the box before lifting doesn't bring up the keyboard.
    if (!isInside(touch))
        return;
    keyboard().focus(this);
    // A second tap would otherwise leave two blinking actions running against each other.
    caret_->stopAllActions();
    caret_->runAction(repeat_forever(sequence({show(), delay(blinkTime), hide(), delay(blinkTime)})));
}

void EditBox::onExit() {
    keyboard().unfocus(this);
    Layer::onExit();
}

void EditBox::insertText(std::string_view text) {
    typed(text_ + std::string(text));
}

void EditBox::deleteBackward() {
    // For "é", bytes C3 A9, the loop drops A9 and the last step C3. An empty text stays empty, and
    // `typed` then tells nobody.
    std::string text = text_;
    // A character's first byte is the last one that does not continue another.
    while (!text.empty() && (static_cast<unsigned char>(text.back()) & 0xC0) == 0x80)
        text.pop_back();
    if (!text.empty())
        text.pop_back();
    typed(std::move(text));
}

void EditBox::typed(std::string text) {
    // The delegate may release the box while it is being told.
    const KeepAlive alive(this);
    const std::string before = text_;
    setText(text);
    // Compared after the cut to the limit, so typing into a full box isn't reported as a change.
    if (delegate_ && text_ != before)
        delegate_->editBoxTextChanged(this, text_);
}

void EditBox::returnPressed() {
    const KeepAlive alive(this);
    // Before the delegate is told, so that it can focus another box without this call taking the
    // keyboard away again.
    keyboard().unfocus(this);
    if (delegate_)
        delegate_->editBoxReturn(this);
}

void EditBox::focusLost() {
    caret_->stopAllActions();
    caret_->setVisible(false);
}

} // namespace qelvo::engine
