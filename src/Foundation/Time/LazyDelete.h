#pragma once

namespace qelvo {

/// Base of objects made with `new` that have to go while their own code may still be running.
class LazyDelete {
public:
    virtual ~LazyDelete() = default;
    /// Deletes the object one frame later. Asking again changes nothing.
    virtual void lazyDelete();

private:
    bool asked_ = false;
};

} // namespace qelvo
