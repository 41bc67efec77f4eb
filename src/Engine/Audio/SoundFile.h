#pragma once

#include "Engine/Files/Bytes.h"

#include <string_view>

namespace qelvo::engine {

/// The bytes of a sound file as the mixer may have them. It reads more formats than these, and trusts what
/// their headers say, but files come from outside.
class SoundFile {
public:
    enum class Format { none, wav, ogg, mp3 };

    SoundFile() = default;
    explicit SoundFile(Bytes bytes);

    /// `none` for anything that can't be played.
    Format format() const { return format_; }
    std::string_view content() const { return bytes_.text().substr(start_); }

private:
    void cleanWav();

    Bytes bytes_;
    size_t start_ = 0;
    Format format_ = Format::none;
};

} // namespace qelvo::engine
