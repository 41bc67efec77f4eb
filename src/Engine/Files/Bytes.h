#pragma once

#include <cstddef>
#include <memory>
#include <string_view>
#include <utility>

namespace qelvo::engine {

/// The content of a file. It moves but never copies. An empty file is not the same as no file.
class Bytes {
public:
    /// No file.
    Bytes() = default;
    /// Room for `size` bytes, not yet filled. No file when there is no memory for them.
    explicit Bytes(size_t size) : data_(new (std::nothrow) unsigned char[size]), size_(data_ ? size : 0) {}

    Bytes(Bytes&& other) noexcept : data_(std::move(other.data_)), size_(std::exchange(other.size_, 0)) {}
    Bytes& operator=(Bytes&& other) noexcept {
        data_ = std::move(other.data_);
        size_ = std::exchange(other.size_, 0);
        return *this;
    }

    explicit operator bool() const { return data_ != nullptr; }
    unsigned char* data() { return data_.get(); }
    const unsigned char* data() const { return data_.get(); }
    size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    const unsigned char* begin() const { return data(); }
    const unsigned char* end() const { return data() + size_; }
    std::string_view text() const { return {reinterpret_cast<const char*>(data()), size_}; }

    /// Cuts the end off.
    void shrink(size_t size) { size_ = size < size_ ? size : size_; }
    /// Hands the buffer over; the caller frees it with delete[].
    unsigned char* release() {
        size_ = 0;
        return data_.release();
    }

private:
    std::unique_ptr<unsigned char[]> data_;
    size_t size_ = 0;
};

} // namespace qelvo::engine
