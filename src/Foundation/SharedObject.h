#pragma once

#include <memory>

/// Engine objects, which count their references themselves, held by std::shared_ptr.
namespace qelvo {

template<class T> void shared_ptr_on_release_with_ccobject_release(T* object) {
    if (object)
        object->release();
}

/// A new T without `init`. The last owner to let go gives back one engine reference, so the object lives on
/// while the engine holds others, as for a node on screen.
template<class T> std::shared_ptr<T> make_shared_ccobject() {
    return {new T, shared_ptr_on_release_with_ccobject_release<T>};
}

/// The same, and `init()` has run. Its result is not looked at.
template<class T> std::shared_ptr<T> make_shared_ccobject_with_init() {
    auto object = make_shared_ccobject<T>();
    object->init();
    return object;
}

} // namespace qelvo
