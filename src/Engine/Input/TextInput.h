#pragma once

#include <string_view>

namespace qelvo::engine {

/// Where typed text goes, for instance an edit box.
class TextReceiver {
public:
    /// UTF-8, without control characters.
    virtual void insertText(std::string_view text) = 0;
    /// Takes away the character before the caret.
    virtual void deleteBackward() = 0;
    virtual void returnPressed() = 0;
    /// The keyboard has gone, or another receiver has taken it over.
    virtual void focusLost() {}

protected:
    ~TextReceiver() = default;
};

/// Gives the keyboard to one receiver at a time. The host shows it while somebody has it.
class TextInput {
public:
    void focus(TextReceiver* receiver);
    /// Nothing when the receiver hasn't got it. Receivers call it before they die.
    void unfocus(TextReceiver* receiver);
    bool isWanted() const { return receiver_ != nullptr; }

    void type(std::string_view text);
    void backspace();
    void enter();
    /// The user has put the keyboard away.
    void close() { focus(nullptr); }

private:
    TextReceiver* receiver_ = nullptr;
};

} // namespace qelvo::engine
