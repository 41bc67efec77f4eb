// Apart from decoding, so that a change there doesn't make the build paint all pictures again.

#include "Engine/Textures/Image.h"

#include <cstdio> // jpeglib.h needs it

#include <jpeglib.h>
#include <png.h>

namespace qelvo::engine {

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
    png.flags =
        PNG_IMAGE_FLAG_FAST; // rows without filters: drawings come out no larger, and decode much faster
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
