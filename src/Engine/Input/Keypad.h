#pragma once

#include "Engine/Base/Counted.h"

#include <vector>

namespace qelvo::engine {

/// Who answers the device's keys. It does nothing unless a class says so.
class KeypadDelegate : public Counted {
public:
    virtual void keyBackClicked() {}
    virtual void keyMenuClicked() {}
};

/// Tells every delegate of a pressed key. Keeps the delegates alive.
class KeypadDispatcher {
public:
    void add(KeypadDelegate* delegate);
    void remove(KeypadDelegate* delegate);

    void back() { tell(&KeypadDelegate::keyBackClicked); }
    void menu() { tell(&KeypadDelegate::keyMenuClicked); }

private:
    void tell(void (KeypadDelegate::*key)());

    std::vector<Ref<KeypadDelegate>> delegates_;
};

} // namespace qelvo::engine
