#pragma once

#include <memory>
#include <string>

namespace qelvo {

/// The MD5 digest of everything appended since the last reset.
class Md5 {
public:
    Md5();
    ~Md5();

    void reset();
    void append(const char* data, size_t length);
    /// 32 lower-case hexadecimal digits. It also closes the message, so call `reset` before the next one.
    std::string toString();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo
