#include "Foundation/Crypto/Gzip.h"

#include <algorithm>
#include <climits>
#include <zlib.h>

namespace qelvo::crypto {

namespace {

// The largest window, plus 16 for the gzip header and trailer.
constexpr int gzipWindow = MAX_WBITS + 16;

Bytef* bytes(const char* text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text));
}

} // namespace

std::string gzcompress(std::string_view text) {
    z_stream stream{};
    if (text.empty() || text.size() > UINT_MAX / 2 ||
        deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        return {};

    std::string data(deflateBound(&stream, text.size()), '\0');
    stream.next_in = bytes(text.data());
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = bytes(data.data());
    stream.avail_out = static_cast<uInt>(data.size());
    const int state = deflate(&stream, Z_FINISH);
    data.resize(state == Z_STREAM_END ? stream.total_out : 0);
    deflateEnd(&stream);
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
        text.resize(std::min(limit, std::max(text.size() * 2, data.size() * 4)));
        stream.next_out = bytes(text.data()) + stream.total_out;
        stream.avail_out = static_cast<uInt>(text.size() - stream.total_out);
        state = inflate(&stream, Z_NO_FLUSH);
    }
    text.resize(state == Z_STREAM_END ? stream.total_out : 0);
    inflateEnd(&stream);
    return text;
}

} // namespace qelvo::crypto
