/*
 * Packs and unpacks gzip data with zlib. The functions on caller buffers do their work in a single
 * zlib call, after a shared check of the arguments. Packing a string goes through the buffer
 * version with room for the worst case, while unpacking a string runs its own loop, because the
 * final size isn't known beforehand. A stream that was initialised is ended again on each way out.
 */
#include "Foundation/Crypto/Gzip.h"

#include "Foundation/ScopeGuard.h"

#include <algorithm>
#include <climits>
#include <zlib.h>

namespace qelvo::crypto {

namespace {

// The largest window, plus 16 for the gzip header and trailer.
constexpr int gzipWindow = MAX_WBITS + 16;

// zlib declares its input pointer without const, so one helper serves input and output alike.
Bytef* bytes(const char* text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text));
}

/// False for arguments that zlib can't take.
bool connect(z_stream& stream, const unsigned char* in, unsigned long inLen, unsigned char* out,
    const unsigned long* outLen) {
    // The input stops at INT_MAX because gzcompress may return the bytes left over as an int.
    if (!in || !out || !outLen || inLen == 0 || inLen > INT_MAX || *outLen == 0)
        return false;
    stream.next_in = const_cast<Bytef*>(in);
    stream.avail_in = static_cast<uInt>(inLen);
    stream.next_out = out;
    // zlib counts the room in 32 bits; a larger buffer is simply used only up to that size.
    stream.avail_out = static_cast<uInt>(std::min<unsigned long>(*outLen, UINT_MAX));
    return true;
}

} // namespace

int gzcompress(const unsigned char* in, unsigned long inLen, unsigned char* out, unsigned long* outLen) {
    z_stream stream{};
    if (!connect(stream, in, inLen, out, outLen) ||
        deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        return -1;
    const ScopeGuard end([&stream] { deflateEnd(&stream); });

    // With Z_FINISH, anything but the end of the stream means that the packed data didn't fit. If
    // zlib has taken all input but still holds output back, there is no count to report, hence -1.
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END)
        return stream.avail_in > 0 ? static_cast<int>(stream.avail_in) : -1;
    *outLen = stream.total_out;
    return 0;
}

int gzuncompress(const unsigned char* in, unsigned long inLen, unsigned char* out, unsigned long* outLen) {
    z_stream stream{};
    if (!connect(stream, in, inLen, out, outLen) || inflateInit2(&stream, gzipWindow) != Z_OK)
        return -1;
    const ScopeGuard end([&stream] { inflateEnd(&stream); });

    const int state = inflate(&stream, Z_NO_FLUSH);
    // A completely filled buffer counts as success too, even when the stream hasn't reached its
    // end.
    if (state != Z_STREAM_END && (state != Z_OK || stream.avail_out > 0))
        return -1;
    *outLen = stream.total_out;
    return 0;
}

unsigned long getGzipOriginalSize(const std::vector<unsigned char>& data, unsigned long len) {
    if (len < 16 || len > data.size())
        return 0;
    unsigned long size = 0;
    // The size is stored with its low byte first, so the loop goes backwards from the last byte.
    // The bytes 10 27 00 00 give 0, 0, 0x27 and then 0x2710, which is 10000.
    for (unsigned long i = 1; i <= 4; ++i)
        size = size << 8 | data[len - i];
    return size;
}

std::string gzcompress(std::string_view text) {
    constexpr unsigned long wrapperBytes = 18;
    // `size` goes in as the room and comes back as the length written, to which the string is then
    // cut.
    unsigned long size = compressBound(text.size()) + wrapperBytes;
    std::string data(size, '\0');
    data.resize(gzcompress(bytes(text.data()), text.size(), bytes(data.data()), &size) == 0 ? size : 0);
    return data;
}

std::string gzuncompress(std::string_view data, size_t limit) {
    z_stream stream{};
    if (data.empty() || data.size() > UINT_MAX || inflateInit2(&stream, gzipWindow) != Z_OK)
        return {};

    // The output grows with what really comes: the size in the trailer is the sender's claim.
    std::string text;
    stream.next_in = bytes(data.data());
    stream.avail_in = static_cast<uInt>(data.size());
    int state = Z_OK;
    while (state == Z_OK && text.size() < limit) {
        // Starts at four times the input and doubles from there: 1000 bytes get 4000, then 8000,
        // then 16000, but never more than `limit`.
        text.resize(std::min(limit, std::max(text.size() * 2, data.size() * 4)));
        // Growing may move the string, so the write position is worked out anew from the bytes
        // produced so far.
        stream.next_out = bytes(text.data()) + stream.total_out;
        stream.avail_out = static_cast<uInt>(text.size() - stream.total_out);
        state = inflate(&stream, Z_NO_FLUSH);
    }
    // A cut-off stream ends the loop with an error state, and one that is too long leaves it at
    // Z_OK; both give an empty text.
    text.resize(state == Z_STREAM_END ? stream.total_out : 0);
    inflateEnd(&stream);
    return text;
}

} // namespace qelvo::crypto
