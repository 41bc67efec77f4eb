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
    for (uint8_t *pixel = rgba.data(), *end = pixel + rgba.size(); pixel != end; pixel += 4) {
        // Nearly all pixels are clear or opaque, and need no arithmetic.
        const unsigned alpha = pixel[3];
        if (alpha == 0) {
            pixel[0] = pixel[1] = pixel[2] = 0;
        } else if (alpha != 255) {
            for (int channel = 0; channel < 3; ++channel)
                pixel[channel] = static_cast<uint8_t>((pixel[channel] * alpha + 127) / 255);
        }
    }
}

/// Holds nothing that a jump out of it would leak. The samples count as they stand, whatever gamma the file
/// names.
bool decode_png(std::span<const uint8_t>& rest, Image& image) {
    const auto fail = [](png_structp png, const char*) { png_longjmp(png, 1); };
    png_structp png =
        png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, fail, [](png_structp, const char*) {});
    png_infop info = png_create_info_struct(png);
    if (!info || setjmp(png_jmpbuf(png))) {
        png_destroy_read_struct(&png, &info, nullptr);
        return false;
    }
    png_set_read_fn(png, &rest, [](png_structp reader, png_bytep to, size_t count) {
        auto& from = *static_cast<std::span<const uint8_t>*>(png_get_io_ptr(reader));
        if (count > from.size())
            png_error(reader, "cut off");
        std::memcpy(to, from.data(), count);
        from = from.subspan(count);
    });
    png_read_info(png, info);
    const png_uint_32 width = png_get_image_width(png, info), height = png_get_image_height(png, info);
    if (!reasonable(width, height))
        png_error(png, "too large");
    const bool isOpaque =
        !(png_get_color_type(png, info) & PNG_COLOR_MASK_ALPHA) && !png_get_valid(png, info, PNG_INFO_tRNS);

    png_set_expand(png);
    png_set_scale_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    const int passes = png_set_interlace_handling(png);
    png_read_update_info(png, info);
    image = sized_image(static_cast<int>(width), static_cast<int>(height));
    for (int pass = 0; pass < passes; ++pass)
        for (size_t y = 0; y < height; ++y)
            png_read_row(png, &image.rgba[4 * y * width], nullptr);
    png_destroy_read_struct(&png, &info, nullptr);

    if (!isOpaque)
        multiply_by_alpha(image.rgba);
    image.premultiplied = true;
    return true;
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
    Image image;
    if (auto rest = bytes; starts_with(bytes, "\x89PNG") && decode_png(rest, image))
        return image;
    if (starts_with(bytes, "\xff\xd8\xff") && decode_jpeg(bytes, image))
        return image;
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
