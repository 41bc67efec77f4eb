/*
 * Passes a key press to a copy of the delegate list, whose references keep each one alive until it
 * has been told.
 */
#include "Engine/Input/Keypad.h"

#include <algorithm>

namespace qelvo::engine {

void KeypadDispatcher::add(KeypadDelegate* delegate) {
    if (std::find(delegates_.begin(), delegates_.end(), delegate) == delegates_.end())
        delegates_.emplace_back(delegate);
}

void KeypadDispatcher::remove(KeypadDelegate* delegate) {
    std::erase_if(delegates_, [delegate](const auto& d) { return d == delegate; });
}

void KeypadDispatcher::tell(void (KeypadDelegate::*key)()) {
    const auto delegates = delegates_; // a delegate may leave, or bring others
    // One that was removed during the round is still told.
    for (const auto& delegate : delegates)
        (delegate.get()->*key)();
}

} // namespace qelvo::engine
