/*
 * Tells a sound's format by its first bytes and limits what the mixer gets to see. Ogg and MP3
 * pass unchanged on their signature alone. A WAV is walked chunk by chunk and gets a new header
 * whose sizes match the bytes really there; `start_` then marks where the content begins. Whatever
 * fails on the way keeps the format `none`.
 */
#include "Engine/Audio/SoundFile.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>
#include <utility>

namespace qelvo::engine {

namespace {

static_assert(std::endian::native == std::endian::little, "WAV headers are read as they lie in memory");

struct ChunkHead {
    char name[4];
    uint32_t size;
};
struct WavFormat {
    uint16_t encoding, channels;
    uint32_t rate, bytesPerSecond;
    uint16_t bytesPerFrame, bitsPerSample;
};
struct WavHead {
    ChunkHead riff;
    char wave[4];
    ChunkHead formatHead;
    WavFormat format;
    ChunkHead data;
};
// The header is copied as one block, so there must be no padding: 8 + 4 + 8 + 16 + 8 = 44.
static_assert(sizeof(WavHead) == 44);

/// Plain samples of 8 or 16 bits, in mono or stereo.
bool is_usual(const WavFormat& f) {
    return f.encoding == 1 && (f.channels == 1 || f.channels == 2) && f.rate >= 4000 && f.rate <= 192000 &&
           (f.bitsPerSample == 8 || f.bitsPerSample == 16);
}

} // namespace

SoundFile::SoundFile(Bytes bytes) : bytes_(std::move(bytes)) {
    const std::string_view text = bytes_.text();
    // `substr` throws for a start past the end, so a file shorter than 8 bytes is compared from
    // its end, as empty text.
    if (text.starts_with("RIFF") && text.substr(std::min<size_t>(text.size(), 8)).starts_with("WAVE"))
        cleanWav();
    else if (text.starts_with("OggS"))
        format_ = Format::ogg;
    else if (text.starts_with("ID3") || (text.size() > 1 && text[0] == '\xff' && (text[1] & 0xe0) == 0xe0))
        format_ = Format::mp3;
}

/// Writes a new header straight before the samples. Whatever else the file holds is left out.
void SoundFile::cleanWav() {
    WavFormat format{};
    // The first 12 bytes are "RIFF", a size that isn't used, and "WAVE".
    for (size_t at = 12; at + sizeof(ChunkHead) <= bytes_.size();) {
        ChunkHead chunk;
        std::memcpy(&chunk, bytes_.data() + at, sizeof chunk);
        at += sizeof chunk;
        // A size that runs past the end is cut to what is there, so a file broken off early plays
        // as far as it goes.
        const size_t size = std::min<size_t>(chunk.size, bytes_.size() - at);
        const std::string_view name(chunk.name, sizeof chunk.name);

        if (name == "fmt " && size >= sizeof format)
            std::memcpy(&format, bytes_.data() + at, sizeof format);
        if (name == "data") {
            // Samples that come before any format chunk fail here too, as the format is still all
            // zeros. This also keeps `frame` from being 0 in the division below.
            if (!is_usual(format))
                return;
            const auto frame = static_cast<uint16_t>(format.channels * format.bitsPerSample / 8);
            // Whole frames only: 1003 bytes of 16-bit stereo, at 4 bytes a frame, give 1000.
            const auto samples = static_cast<uint32_t>(size / frame * frame);
            if (samples == 0)
                return;
            format.bytesPerFrame = frame;
            format.bytesPerSecond = format.rate * frame;
            const WavHead head{{{'R', 'I', 'F', 'F'}, static_cast<uint32_t>(sizeof head - 8 + samples)},
                {'W', 'A', 'V', 'E'}, {{'f', 'm', 't', ' '}, sizeof format}, format,
                {{'d', 'a', 't', 'a'}, samples}};
            // There is room: a good format chunk stood before.
            start_ = at - sizeof head;
            // At the least, `at` is 12 + 8 + 16 + 8 = 44, which puts the header at 0.
            std::memcpy(bytes_.data() + start_, &head, sizeof head);
            bytes_.shrink(at + samples);
            format_ = Format::wav;
            return;
        }
        // Chunks start at even offsets: one of 7 bytes is followed by a byte of padding.
        at += size + size % 2;
    }
}

} // namespace qelvo::engine
