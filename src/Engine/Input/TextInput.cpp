/*
 * Holds at most one receiver and forwards typing to it; without one, input is dropped.
 */
#include "Engine/Input/TextInput.h"

#include <utility>

namespace qelvo::engine {

void TextInput::focus(TextReceiver* receiver) {
    if (receiver == receiver_)
        return;
    // Swapped before the old one is told, so an unfocus() from its focusLost() finds it replaced
    // and does nothing.
    if (TextReceiver* last = std::exchange(receiver_, receiver))
        last->focusLost();
}

void TextInput::unfocus(TextReceiver* receiver) {
    if (receiver_ == receiver)
        focus(nullptr);
}

void TextInput::type(std::string_view text) {
    if (receiver_)
        receiver_->insertText(text);
}

void TextInput::backspace() {
    if (receiver_)
        receiver_->deleteBackward();
}

void TextInput::enter() {
    if (receiver_)
        receiver_->returnPressed();
}

} // namespace qelvo::engine
