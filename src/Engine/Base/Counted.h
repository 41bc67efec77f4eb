#pragma once

#include <utility>

namespace qelvo::engine {

/// Base of everything that is shared by reference count. `new` gives a count of 1.
/// Counts belong to the main thread: worker threads carry plain data instead.
class Counted {
public:
    Counted() = default;
    /// A copy is an object of its own, so its count starts at 1.
    Counted(const Counted&) {}
    Counted& operator=(const Counted&) { return *this; }
    virtual ~Counted() = default;

    void retain() { ++count_; }
    void release() {
        if (--count_ > 0)
            return;
        // Destructors may take a reference and give it back, which must not destroy the object again.
        count_ = dying;
        delete this;
    }
    /// Gives up the caller's reference when the frame ends.
    void autorelease();
    unsigned count() const { return count_; }
    /// Its destructor is running.
    bool isDying() const { return count_ >= dying; }

    /// A fresh object with the same settings; null for classes that can't be copied.
    /// The caller gets it autoreleased.
    virtual Counted* clone() const { return nullptr; }
    /// Called once a frame while the scheduler knows this object.
    virtual void update(float /*dt*/) {}

private:
    static constexpr unsigned dying = 1u << 31;

    unsigned count_ = 1;
};

/// Releases what was autoreleased since the last call, also what those releases add.
void empty_autorelease_pool();

/// A fresh `new` that nobody has to release: it lives until the frame ends, longer when someone retains it.
template<class T> T* autoreleased(T* fresh) {
    fresh->autorelease();
    return fresh;
}

/// An owner of one reference.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(T* object) : object_(object) {
        if (object_)
            object_->retain();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    ~Ref() {
        if (object_)
            object_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    /// Takes over the caller's reference, as that of a fresh `new`.
    static Ref adopt(T* object) {
        Ref ref;
        ref.object_ = object;
        return ref;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    explicit operator bool() const { return object_ != nullptr; }
    bool operator==(const Ref&) const = default;
    bool operator==(const T* other) const { return object_ == other; }

private:
    T* object_ = nullptr;
};

/// Keeps an object alive while one of its own functions runs. Null is fine.
/// The reference goes back at once, so that counts read elsewhere stay exact.
class KeepAlive {
public:
    explicit KeepAlive(Counted* object) : object_(object) {}

private:
    Ref<Counted> object_;
};

/// Makes a T, runs its `init` with the arguments and autoreleases it; null when `init` fails.
template<class T, class... Args> T* create(Args&&... args) {
    T* object = new T;
    object->autorelease();
    return object->init(std::forward<Args>(args)...) ? object : nullptr;
}

} // namespace qelvo::engine
