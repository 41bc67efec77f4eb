#pragma once

namespace qelvo {

/// Closes a class against derivation: `class Coin : private virtual FinalClass<Coin, true>`.
/// Only T may build this base, so that a class derived from T can't be built.
template<class T, bool> class FinalClass {
    friend T;
    FinalClass() {}
};

} // namespace qelvo
