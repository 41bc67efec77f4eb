#pragma once

#include "Engine/Input/TextInput.h"
#include "Engine/Nodes/Layer.h"

#include <string>

namespace qelvo::engine {

class EditBox;
class LabelTTF;
class NineSlice;
class ScrollView;

class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    /// The player has typed or deleted something.
    virtual void editBoxTextChanged(EditBox*, const std::string& /*text*/) {}
    /// The keyboard has just been put away with its "done" key.
    virtual void editBoxReturn(EditBox*) {}
};

/// A line of text to type into. A tap brings up the keyboard, a touch elsewhere puts it away.
class EditBox : public Layer, private TextReceiver {
public:
    EditBox();
    ~EditBox() override;
    bool init() override { return init({}, nullptr); }
    /// The background grows with the box; null leaves it out.
    bool init(Size size, NineSlice* background);

    /// Never longer than the greatest length.
    void setText(std::string_view text);
    const std::string& getText() const { return text_; }
    /// In characters, of whatever language.
    void setMaxLength(size_t characters);

    /// Shown while there is no text.
    void setPlaceHolder(std::string_view text);
    void setFontColor(Color3 color);
    void setFontSize(float size);

    /// Not retained.
    void setDelegate(EditBoxDelegate* delegate) { delegate_ = delegate; }

    void setContentSize(Size size) override;
    bool onTouchBegan(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onExit() override;

private:
    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void returnPressed() override;
    void focusLost() override;

    bool isInside(const Touch& touch) const;
    void typed(std::string text);
    void refresh();

    std::string text_;
    size_t maxLength_ = std::string::npos;
    EditBoxDelegate* delegate_ = nullptr;

    // Children.
    Ref<NineSlice> background_;
    Ref<ScrollView> line_; // clips what doesn't fit
    Ref<LabelTTF> label_;
    Ref<LabelTTF> placeHolder_;
    Ref<Node> caret_;
};

} // namespace qelvo::engine
