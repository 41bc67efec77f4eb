/*
 * Turns the bytes of a PNG or JPEG file into RGBA pixels. decode_image tries the fast PNG decoder
 * first, then the PNG or the JPEG library, chosen by the first bytes, and hands the same image and
 * its memory from one attempt to the next. Both libraries give up by a long jump back to the
 * setjmp in their decoder, which frees the library's state and returns false.
 */
#include "Engine/Textures/Image.h"

#include "Engine/Textures/Decoders.h"

#include <csetjmp>
#include <cstdio> // jpeglib.h needs it
#include <cstring>

#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

namespace qelvo::engine {

namespace {

void resize(Image& image, int width, int height) {
    image.width = width;
    image.height = height;
    // Starts the product with a size_t, so it isn't computed as int.
    image.rgba.resize(size_t{4} * width * height);
}

/// Holds nothing that a jump out of it would leak. The samples count as they stand, whatever gamma the file
/// names.
bool decode_png(std::span<const uint8_t>& rest, Image& image) {
    // libpng requires that an error handler doesn't return. The second handler, for warnings, does
    // nothing, so they go unreported.
    const auto fail = [](png_structp png, const char*) { png_longjmp(png, 1); };
    png_structp png =
        png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, fail, [](png_structp, const char*) {});
    png_infop info = png_create_info_struct(png);
    // A null `png` gives a null `info`, so one test covers both. Neither pointer changes between
    // here and the last possible jump, so their values still hold after it.
    if (!info || setjmp(png_jmpbuf(png))) {
        png_destroy_read_struct(&png, &info, nullptr);
        return false;
    }
    // Hands out the file piece by piece, shrinking `rest` as it goes; a request for more than is
    // left fails the decoding.
    png_set_read_fn(png, &rest, [](png_structp reader, png_bytep to, size_t count) {
        auto& from = *static_cast<std::span<const uint8_t>*>(png_get_io_ptr(reader));
        if (count > from.size())
            png_error(reader, "cut off");
        std::memcpy(to, from.data(), count);
        from = from.subspan(count);
    });
    png_read_info(png, info);
    const png_uint_32 width = png_get_image_width(png, info), height = png_get_image_height(png, info);
    // Jumps back to the setjmp above, before any memory is taken for the pixels.
    if (!is_reasonable_size(width, height))
        png_error(png, "too large");
    // Must be asked before the transformations below, after which every picture has an alpha
    // channel.
    const bool isOpaque =
        !(png_get_color_type(png, info) & PNG_COLOR_MASK_ALPHA) && !png_get_valid(png, info, PNG_INFO_tRNS);

    // Brings all kinds to four bytes a pixel, the row size that the loop below counts on:
    // palettes, low bit depths and transparent colours are expanded, 16 bits scaled to 8, grey
    // spread over three channels, and alpha 255 added where there is none.
    png_set_expand(png);
    png_set_scale_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    const int passes = png_set_interlace_handling(png);
    png_read_update_info(png, info);
    resize(image, static_cast<int>(width), static_cast<int>(height));
    // An interlaced picture takes 7 passes over the same rows, each filling in more pixels; any
    // other takes one.
    for (int pass = 0; pass < passes; ++pass)
        for (size_t y = 0; y < height; ++y)
            png_read_row(png, &image.rgba[4 * y * width], nullptr);
    png_destroy_read_struct(&png, &info, nullptr);

    // With alpha 255 premultiplying changes nothing, so opaque pictures skip it and are still
    // marked.
    if (!isOpaque)
        premultiply(image.rgba.data(), image.rgba.size() / 4, image.rgba.data());
    image.premultiplied = true;
    return true;
}

/// The JPEG library reports errors by calling back, and must not be returned to.
struct JpegErrors {
    // Must stay the first member: `fail` gets a pointer to it and casts that to the whole struct.
    jpeg_error_mgr manager;
    std::jmp_buf leave;

    [[noreturn]] static void fail(j_common_ptr info) {
        std::longjmp(reinterpret_cast<JpegErrors*>(info->err)->leave, 1);
    }
    // Many good files cause warnings; only the early end of the data spoils the picture.
    static void message(j_common_ptr info, int level) {
        // Warnings have a negative level, mere trace messages zero or more. At an early end the
        // library would otherwise carry on and make up the missing rows.
        if (level < 0 && info->err->msg_code == JWRN_JPEG_EOF)
            fail(info);
    }
    // A small file can ask for thousands of passes over a large picture.
    static void progress(j_common_ptr info) {
        if (reinterpret_cast<j_decompress_ptr>(info)->input_scan_number > 100)
            fail(info);
    }
};

/// Holds nothing that a jump out of it would leak; `image` belongs to the caller.
bool decode_jpeg(std::span<const uint8_t> bytes, Image& image) {
    // Zeroed, so that jpeg_destroy_decompress finds nothing to free if creating fails. The error
    // handlers are set before that too, as creating can already report an error.
    jpeg_decompress_struct jpeg{};
    JpegErrors errors;
    jpeg.err = jpeg_std_error(&errors.manager);
    errors.manager.error_exit = JpegErrors::fail;
    errors.manager.emit_message = JpegErrors::message;
    jpeg_progress_mgr progress{};
    progress.progress_monitor = JpegErrors::progress;

    if (setjmp(errors.leave)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    // Not earlier, because creating the decompressor clears this field.
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, bytes.data(), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    if (!is_reasonable_size(jpeg.image_width, jpeg.image_height))
        JpegErrors::fail(reinterpret_cast<j_common_ptr>(&jpeg));

    // An extension of libjpeg-turbo that writes alpha as 255, so the rows fit the image without
    // conversion.
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    resize(image, static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
        // The library advances output_scanline itself, so the row's address is worked out anew
        // each time.
        JSAMPROW row = image.rgba.data() + size_t{4} * image.width * jpeg.output_scanline;
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return true;
}

bool starts_with(std::span<const uint8_t> bytes, std::string_view mark) {
    // Strictly longer than the mark: a file that is nothing but the mark isn't accepted.
    return bytes.size() > mark.size() && std::memcmp(bytes.data(), mark.data(), mark.size()) == 0;
}

} // namespace

std::optional<Image> decode_image(std::span<const uint8_t> bytes) {
    return decode_image(bytes, {});
}

std::optional<Image> decode_image(std::span<const uint8_t> bytes, std::vector<uint8_t> memory) {
    // Clearing keeps the capacity, which is what the caller's memory is wanted for.
    memory.clear();
    Image image{.rgba = std::move(memory)};
    if (decode_common_png(bytes, image))
        return image;
    // decode_png uses up the span it is given, so it gets a copy.
    if (auto rest = bytes; starts_with(bytes, "\x89PNG") && decode_png(rest, image))
        return image;
    if (starts_with(bytes, "\xff\xd8\xff") && decode_jpeg(bytes, image))
        return image;
    return {};
}

} // namespace qelvo::engine
