/*
 * Builds PNG and JPEG files in memory with libpng and libjpeg, decodes them with the engine and
 * compares pixels, flags and refusals. The helpers write a picture and hand back its encoded bytes
 * as a string, which `bytes` presents to the decoder as a span. PNGs take a detour through a file
 * in a temporary folder, while JPEGs are compressed straight to memory.
 */
#include "Engine/Textures/Image.h"

#include "Engine/Textures/Decoders.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/Canvas.h"

#include <cstdio>
#include <gtest/gtest.h>
#include <jpeglib.h>
#include <png.h>
#include <random>

using namespace qelvo::engine;

namespace {

// The span only points into `text`. A temporary string therefore lasts just to the end of the full
// expression, which is enough when the decoding call stands in that same expression.
std::span<const uint8_t> bytes(const std::string& text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

// Uses EXPECT because ASSERT returns without a value and does not compile in a function that
// returns a string.
std::string png(const Image& image) {
    const TempDir folder;
    EXPECT_TRUE(write_png(image, folder.path("a.png")));
    return folder.read("a.png");
}

// The order of the fields matters: one test fills them by position as depth, colours and
// interlacing, and others name a single field and keep the remaining defaults.
struct PngKind {
    int depth = 8, colors = PNG_COLOR_TYPE_RGBA, interlace = PNG_INTERLACE_NONE, filter = PNG_ALL_FILTERS;
};

// `rows` must hold `side` pointers, each to a full row in the layout that `kind` describes: 4
// bytes a pixel by default, 2 for 16-bit grey. The file is closed before it is read back, since
// stdio may still hold its last bytes.
std::string png(png_bytepp rows, png_uint_32 side, PngKind kind) {
    const TempDir folder;
    std::FILE* file = std::fopen(folder.path("a.png").c_str(), "wb");
    png_structp writer = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(writer);
    png_init_io(writer, file);
    png_set_IHDR(writer, info, side, side, kind.depth, kind.colors, kind.interlace, 0, 0);
    png_set_filter(writer, 0, kind.filter);
    png_set_rows(writer, info, rows);
    png_write_png(writer, info, 0, nullptr);
    png_destroy_write_struct(&writer, &info);
    std::fclose(file);
    return folder.read("a.png");
}

std::string jpeg(int width, int height, Color3 color) {
    jpeg_compress_struct info{};
    jpeg_error_mgr errors;
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    // With a null pointer and size 0, libjpeg allocates the buffer itself. Both variables are
    // final only after jpeg_finish_compress, and the caller must free the buffer, so the bytes are
    // copied into the string first.
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&info, &data, &size);
    info.image_width = width;
    info.image_height = height;
    info.input_components = 3;
    info.in_color_space = JCS_RGB;
    jpeg_set_defaults(&info);
    jpeg_start_compress(&info, TRUE);
    std::vector<uint8_t> row;
    for (int x = 0; x < width; ++x)
        row.insert(row.end(), {color.r, color.g, color.b});
    uint8_t* rows = row.data();
    for (int y = 0; y < height; ++y)
        jpeg_write_scanlines(&info, &rows, 1);
    jpeg_finish_compress(&info);
    jpeg_destroy_compress(&info);
    std::string result(reinterpret_cast<char*>(data), size);
    free(data);
    return result;
}

TEST(Image, pngs_come_premultiplied_and_survive_writing) {
    // The pixel with alpha 128 is the telling one: with alpha 255, plain and premultiplied colours
    // are the same.
    const Image drawn = canvas::picture(2, 1, {{255, 100, 0, 128}, {9, 8, 7, 255}});
    const auto read = decode_image(bytes(png(drawn)));
    ASSERT_TRUE(read);
    EXPECT_TRUE(read->premultiplied);
    EXPECT_EQ(read->width, 2);
    EXPECT_EQ(read->height, 1);
    EXPECT_EQ(read->rgba, drawn.rgba);
}

TEST(Image, jpegs_are_opaque_and_not_marked) {
    const auto read = decode_image(bytes(jpeg(16, 8, {200, 200, 200})));
    ASSERT_TRUE(read);
    EXPECT_FALSE(read->premultiplied);
    EXPECT_EQ(read->width, 16);
    EXPECT_EQ(read->height, 8);
    // JPEG is lossy, so the colour may be off by 2. It stores no alpha, so the 255 comes from the
    // decoder.
    EXPECT_NEAR(read->rgba[0], 200, 2);
    EXPECT_EQ(read->rgba[3], 255);
}

TEST(Image, damaged_huge_and_fake_pictures_are_refused) {
    const std::string goodPng = png(canvas::plain(64, 64, {1, 2, 3})), goodJpeg = jpeg(64, 64, {1, 2, 3});
    std::string hugePng = goodPng; // its header claims 100,000 × 100,000 pixels
    // Width and height start at byte 16, after the 8-byte signature and the length and name of the
    // first chunk. 0x000186A0 is 100,000. The explicit length 8 keeps the zero bytes in the
    // string.
    hugePng.replace(16, 8, std::string("\0\x01\x86\xa0\0\x01\x86\xa0", 8));
    std::string hugeJpeg = goodJpeg; // and this one's 65,535 × 65,535
    // After the marker FF C0 come two bytes of length and one of precision, so height and width
    // start 5 bytes on.
    hugeJpeg.replace(hugeJpeg.find("\xff\xc0") + 5, 4, "\xff\xff\xff\xff");

    const std::pair<const char*, std::string> cases[] = {
        {"nothing", ""},
        {"a text", "No picture at all"},
        {"the first bytes of a PNG", goodPng.substr(0, 4)},
        {"half a PNG", goodPng.substr(0, goodPng.size() / 2)},
        {"half a JPEG", goodJpeg.substr(0, goodJpeg.size() / 2)},
        {"the first bytes of a JPEG", goodJpeg.substr(0, 3)},
        {"a huge PNG", hugePng},
        {"a huge JPEG", hugeJpeg},
    };
    for (const auto& [name, content] : cases)
        EXPECT_FALSE(decode_image(bytes(content))) << name;
}

} // namespace

// Both bytes of a sample are equal, so byte order does not matter, and the 8-bit result must be
// that byte. Values run from 100 to 180. A side of 9 goes one past the 8 × 8 pattern of Adam7.
TEST(Image, deep_and_interlaced_pictures_keep_their_samples) {
    for (const int interlace : {PNG_INTERLACE_NONE, PNG_INTERLACE_ADAM7}) {
        constexpr int side = 9;
        uint8_t samples[side][side][2]; // grey, in 16 bits
        png_bytep rows[side];
        for (int y = 0; y < side; ++y) {
            rows[y] = samples[y][0];
            for (int x = 0; x < side; ++x)
                samples[y][x][0] = samples[y][x][1] = static_cast<uint8_t>(100 + y * side + x);
        }
        const auto image = decode_image(bytes(png(rows, side, {16, PNG_COLOR_TYPE_GRAY, interlace})));
        ASSERT_TRUE(image);
        for (int i = 0; i < side * side; ++i)
            EXPECT_EQ(image->rgba[4 * i], 100 + i);
    }
}

TEST(Image, common_pngs_decode_exactly_whatever_their_filter) {
    constexpr size_t side = 259; // several data chunks, and rows that end between two vectors
    std::vector<uint8_t> samples(4 * side * side), expected(samples.size());
    std::generate(samples.begin(), samples.end(), std::minstd_rand(1));
    // `i | 3` is the index of the alpha byte of the same pixel. Colours are multiplied by it and
    // rounded: 200 with alpha 128 gives (25600 + 127) / 255 = 100. Alpha itself stays.
    for (size_t i = 0; i < samples.size(); ++i)
        expected[i] =
            i % 4 == 3 ? samples[i] : static_cast<uint8_t>((samples[i] * samples[i | 3] + 127) / 255);
    png_bytep rows[side];
    for (size_t y = 0; y < side; ++y)
        rows[y] = &samples[4 * side * y];

    for (const int filter :
        {PNG_FILTER_NONE, PNG_FILTER_SUB, PNG_FILTER_UP, PNG_FILTER_AVG, PNG_FILTER_PAETH}) {
        Image image;
        EXPECT_TRUE(decode_common_png(bytes(png(rows, side, {.filter = filter})), image)) << filter;
        EXPECT_TRUE(image.rgba == expected) << filter;
    }
    // The interlaced file goes through `decode_image`, and must give the same bytes as the direct
    // calls above.
    const auto interlaced = decode_image(bytes(png(rows, side, {.interlace = PNG_INTERLACE_ADAM7})));
    EXPECT_TRUE(interlaced && interlaced->rgba == expected);
}
