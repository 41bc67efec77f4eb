/*
 * Decodes non-interlaced 8-bit RGBA PNGs into premultiplied pixels, with a single buffer for all
 * stages. The header and the size are checked first. Then the packed data is gathered behind the
 * room for the filtered rows, inflated into that room, unfiltered from the top row down, and
 * premultiplied while the rows close up. When a stage fails the result is false and the buffer may
 * hold leftovers, which decode_image passes on to the slower decoders.
 */
#include "Engine/Textures/Decoders.h"

#include <bit>
#include <cstdlib>
#include <cstring>
#include <libdeflate.h>
#include <memory>
#include <string_view>

namespace qelvo::engine {

namespace {

using namespace std::string_view_literals;
using Bytes = std::span<const uint8_t>;

// A file begins with the signature and the header chunk. A chunk is its length, its name, data and a
// checksum.
constexpr std::string_view beginning = "\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR"sv;
// Bit depth 8, colour type 6 for RGBA, then compression, filter method and interlacing, all zero.
// The sv suffix keeps the zero bytes, at which a plain C string would end.
constexpr std::string_view commonKind = "\x08\x06\0\0\0"sv; // follows width and height
// The first chunk after the header starts at 8 bytes of signature + 12 of frame + 13 of header
// data = 33. The frame is 4 bytes each for length, name and checksum.
constexpr size_t firstChunk = 33, chunkFrame = 12;

// Checks no bounds, so the caller must know that the text fits in behind `at`.
bool has(Bytes bytes, size_t at, std::string_view text) {
    return std::memcmp(&bytes[at], text.data(), text.size()) == 0;
}

uint32_t number_at(Bytes bytes, size_t at) {
    // Big-endian. The first byte is widened to unsigned before the shift, as a byte of 128 or more
    // would reach the sign bit of an int.
    return uint32_t{bytes[at]} << 24 | bytes[at + 1] << 16 | bytes[at + 2] << 8 | bytes[at + 3];
}

void append_data_chunks(Bytes chunks, std::vector<uint8_t>& data) {
    // Subtracts from what is left instead of adding to the claimed length, which could wrap round.
    // With 20 bytes left a chunk may claim at most 8; one that claims more ends the loop.
    while (chunks.size() >= chunkFrame && number_at(chunks, 0) <= chunks.size() - chunkFrame) {
        const Bytes content = chunks.subspan(8, number_at(chunks, 0));
        if (has(chunks, 4, "IDAT"))
            data.insert(data.end(), content.begin(), content.end());
        chunks = chunks.subspan(content.size() + chunkFrame);
    }
}

/// False unless it fills `to` exactly, and with the right checksum.
bool inflate(Bytes from, std::span<uint8_t> to) {
    const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> inflater(
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    // With a null pointer for the size written, libdeflate treats output that is too short as an
    // error, so success means that `to` is full.
    return inflater && libdeflate_zlib_decompress(inflater.get(), from.data(), from.size(), to.data(),
                           to.size(), nullptr) == LIBDEFLATE_SUCCESS;
}

int paeth(int left, int up, int corner) {
    // The guess is left + up - corner, and these are its distances from the three neighbours. For
    // left 10, up 20, corner 12 it is 18, the distances are 8, 2 and 6, and up wins. On a tie left
    // goes before up, and up before corner.
    const int byLeft = std::abs(up - corner), byUp = std::abs(left - corner);
    const int byCorner = std::abs(left + up - 2 * corner);
    return byLeft <= byUp && byLeft <= byCorner ? left : byUp <= byCorner ? up : corner;
}

/// A filtered row holds how far each sample is from a guess that its neighbours give.
bool unfilter(int filter, std::span<uint8_t> row, const uint8_t* above) {
    // The first pixel has no neighbour to the left, so zeros stand in for left and corner. The
    // others read row[i - 4], which must be restored already, hence the order from left to right.
    // The cast wraps the sum at 256, as the format wants.
    const auto add = [row, above](auto guess) {
        for (size_t i = 0; i < 4; ++i)
            row[i] = static_cast<uint8_t>(row[i] + guess(0, above[i], 0));
        for (size_t i = 4; i < row.size(); ++i)
            row[i] = static_cast<uint8_t>(row[i] + guess(row[i - 4], above[i], above[i - 4]));
        return true;
    };
    switch (filter) {
    case 0:
        return true;
    case 1:
        return add([](int left, int, int) { return left; });
    case 2:
        return add([](int, int up, int) { return up; });
    case 3:
        return add([](int left, int up, int) { return (left + up) / 2; });
    case 4:
        return add([](int left, int up, int corner) { return paeth(left, up, corner); });
    default:
        return false;
    }
}

// Four pixels at once, in the vector registers of whatever processor it is.
using FourPixels = uint32_t __attribute__((vector_size(16)));
using EightSamples = uint16_t __attribute__((vector_size(16)));
// Loaded as a little-endian number, a pixel has red in the lowest byte and alpha in the highest;
// the shifts and masks below rely on that.
static_assert(std::endian::native == std::endian::little);

FourPixels premultiplied(FourPixels pixels) {
    const FourPixels alpha = pixels >> 24;
    const auto times = [](FourPixels samples, FourPixels factors) {
        // The largest value, 255 * 255 + 128 = 65153, still fits in 16 bits. For 200 * 200 it is
        // 40128; adding 40128 >> 8 = 156 gives 40284, and >> 8 gives 157, as 40000 / 255 = 156.9
        // rounds to.
        const EightSamples product = EightSamples(samples) * EightSamples(factors) + 128;
        return FourPixels((product + (product >> 8)) >> 8); // divided by 255, rounded
    };
    const FourPixels redAndBlue = times(pixels & 0x00ff00ff, alpha | alpha << 16);
    // Alpha shares its register with green and is multiplied by 255, which leaves it as it was
    // after the division.
    const FourPixels greenAndAlpha = times(pixels >> 8 & 0x00ff00ff, alpha | 0x00ff0000);
    return redAndBlue | greenAndAlpha << 8;
}

} // namespace

bool is_reasonable_size(int64_t width, int64_t height) {
    constexpr int64_t longest = 8192, most = 4096 * 4096;
    // Both limits count: 8192 x 2048 just passes, 8192 x 8192 doesn't. The sides are compared
    // first, so the product stays small.
    return width > 0 && height > 0 && width <= longest && height <= longest && width * height <= most;
}

void premultiply(const uint8_t* from, size_t pixels, uint8_t* to) {
    const auto convert = [&from, &to](size_t bytes) {
        FourPixels some{};
        // Each group is read in full before it is written, which is why `to` may overlap `from`
        // from below. Copying also spares both pointers any alignment.
        std::memcpy(&some, from, bytes);
        some = premultiplied(some);
        std::memcpy(to, &some, bytes);
        from += bytes;
        to += bytes;
    };
    for (; pixels >= 4; pixels -= 4)
        convert(sizeof(FourPixels));
    // The last 0 to 3 pixels; the rest of the register stays zero and isn't written.
    convert(4 * pixels);
}

bool decode_common_png(Bytes bytes, Image& image) {
    if (bytes.size() < firstChunk || !has(bytes, 0, beginning) || !has(bytes, 24, commonKind))
        return false;
    const size_t width = number_at(bytes, 16), height = number_at(bytes, 20);
    if (!is_reasonable_size(static_cast<int64_t>(width), static_cast<int64_t>(height)))
        return false;

    // Each row comes with its filter's number in front. The rows then close up within the same memory, which
    // also holds the packed data, behind them.
    const size_t rowSize = 4 * width, filteredSize = (1 + rowSize) * height;
    std::vector<uint8_t>& pixels = image.rgba;
    // Reserved in one go, since the packed data can't be longer than the file; gathering it then
    // never moves the buffer.
    pixels.reserve(filteredSize + bytes.size());
    pixels.resize(filteredSize);
    append_data_chunks(bytes.subspan(firstChunk), pixels);
    if (!inflate(Bytes(pixels).subspan(filteredSize), {pixels.data(), filteredSize}))
        return false;

    const std::vector<uint8_t> aboveFirst(rowSize);
    // Points past the filter's number, which is therefore at index -1.
    const auto row = [&pixels, rowSize](size_t y) { return &pixels[y * (1 + rowSize) + 1]; };
    for (size_t y = 0; y < height; ++y)
        if (!unfilter(row(y)[-1], {row(y), rowSize}, y == 0 ? aboveFirst.data() : row(y - 1)))
            return false;
    // Has to wait until all rows are unfiltered, as the filters work on plain samples of the row
    // above. Going down is safe for the rows to come: with width 2, row 1 moves from byte 10 to
    // byte 8 and ends before row 2 begins.
    for (size_t y = 0; y < height; ++y)
        premultiply(row(y), width, &pixels[y * rowSize]);
    pixels.resize(rowSize * height);
    image.width = static_cast<int>(width);
    image.height = static_cast<int>(height);
    image.premultiplied = true;
    return true;
}

} // namespace qelvo::engine
