#pragma once

#include <cstddef>
#include <cstdint>

/// The bytes of a run, taken one by one. They decide what happens next; 0 when they are used up.
class Input {
public:
    Input(const uint8_t* data, size_t size) : next_(data), end_(data + size) {}

    uint8_t next() { return empty() ? 0 : *next_++; }
    bool empty() const { return next_ == end_; }

private:
    const uint8_t* next_;
    const uint8_t* end_;
};
