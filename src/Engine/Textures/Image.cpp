#include "Engine/Textures/Image.h"

#include <csetjmp>
#include <cstdio> // jpeglib.h needs it
#include <cstring>

#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

namespace qelvo::engine {

namespace {

// A few bytes can claim any size, so the claim is checked before memory is taken for it.
bool reasonable(int64_t width, int64_t height) {
    constexpr int64_t longest = 8192, most = 4096 * 4096;
    return width > 0 && height > 0 && width <= longest && height <= longest && width * height <= most;
}

Image sized_image(int width, int height) {
    Image image;
    image.width = width;
    image.height = height;
    image.rgba.resize(size_t{4} * width * height);
    return image;
}

void multiply_by_alpha(std::vector<uint8_t>& rgba) {
    for (size_t i = 0; i < rgba.size(); i += 4) {
        const unsigned alpha = rgba[i + 3];
        for (size_t channel = i; channel < i + 3; ++channel)
            rgba[channel] = static_cast<uint8_t>((rgba[channel] * alpha + 127) / 255);
    }
}

std::optional<Image> decode_png(std::span<const uint8_t> bytes) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size()))
        return {};
    if (!reasonable(png.width, png.height)) {
        png_image_free(&png);
        return {};
    }
    const bool opaque = !(png.format & PNG_FORMAT_FLAG_ALPHA);
    png.format = PNG_FORMAT_RGBA;
    Image image = sized_image(static_cast<int>(png.width), static_cast<int>(png.height));
    if (!png_image_finish_read(&png, nullptr, image.rgba.data(), 0, nullptr))
        return {};
    if (!opaque)
        multiply_by_alpha(image.rgba);
    image.premultiplied = true;
    return image;
}

/// The JPEG library reports errors by calling back, and must not be returned to.
struct JpegErrors {
    jpeg_error_mgr manager;
    std::jmp_buf leave;

    [[noreturn]] static void fail(j_common_ptr info) {
        std::longjmp(reinterpret_cast<JpegErrors*>(info->err)->leave, 1);
    }
    // Many good files cause warnings; only the early end of the data spoils the picture.
    static void message(j_common_ptr info, int level) {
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
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, bytes.data(), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    if (!reasonable(jpeg.image_width, jpeg.image_height))
        JpegErrors::fail(reinterpret_cast<j_common_ptr>(&jpeg));

    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    image = sized_image(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = image.rgba.data() + size_t{4} * image.width * jpeg.output_scanline;
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return true;
}

bool starts_with(std::span<const uint8_t> bytes, std::string_view mark) {
    return bytes.size() > mark.size() && std::memcmp(bytes.data(), mark.data(), mark.size()) == 0;
}

} // namespace

std::optional<Image> decode_image(std::span<const uint8_t> bytes) {
    if (starts_with(bytes, "\x89PNG"))
        return decode_png(bytes);
    if (starts_with(bytes, "\xff\xd8\xff")) {
        Image image;
        if (decode_jpeg(bytes, image))
            return image;
    }
    return {};
}

bool write_png(const Image& image, const std::string& path) {
    std::vector<uint8_t> straight = image.rgba;
    if (image.premultiplied) {
        for (size_t i = 0; i < straight.size(); i += 4) {
            const unsigned alpha = straight[i + 3];
            for (size_t channel = i; alpha != 0 && channel < i + 3; ++channel)
                straight[channel] =
                    static_cast<uint8_t>(std::min(255u, (straight[channel] * 255 + alpha / 2) / alpha));
        }
    }
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = static_cast<png_uint_32>(image.width);
    png.height = static_cast<png_uint_32>(image.height);
    png.format = PNG_FORMAT_RGBA;
    return png_image_write_to_file(&png, path.c_str(), 0, straight.data(), 0, nullptr) != 0;
}

bool write_jpeg(const Image& image, const std::string& path) {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file)
        return false;
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors; // its standard way is to end the program
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file);
    jpeg.image_width = static_cast<JDIMENSION>(image.width);
    jpeg.image_height = static_cast<JDIMENSION>(image.height);
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        auto* row = const_cast<JSAMPROW>(&image.rgba[size_t{4} * jpeg.next_scanline * jpeg.image_width]);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    return std::fclose(file) == 0;
}

} // namespace qelvo::engine
