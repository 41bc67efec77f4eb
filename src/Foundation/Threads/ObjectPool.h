#pragma once

#include "Foundation/Threads/Queue.h"

#include <atomic>

namespace qelvo::concurrent {

/// Keeps objects that are idle for the next who needs one, as they were left. Any thread may call it.
template<class T> class ObjectPool {
public:
    /// Up to one more than `capacity` stay.
    explicit ObjectPool(int capacity) : capacity_(capacity) {}
    ~ObjectPool() {
        for (T* object = nullptr; idle_.pop(object);)
            delete object;
    }

    /// The caller's until it is returned.
    T* applyObject() {
        T* object = nullptr;
        if (!idle_.pop(object))
            return new T();
        --count_;
        return object;
    }

    void returnObject(T* object) {
        if (count_++ <= capacity_)
            return idle_.push(object);
        --count_;
        delete object;
    }

private:
    int capacity_;
    std::atomic<int> count_ = 0;
    Queue<T*> idle_;
};

} // namespace qelvo::concurrent
