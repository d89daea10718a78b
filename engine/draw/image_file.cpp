#include "engine/draw/image_file.h"

#include "engine/base/write_whole.h"

#include <jpeglib.h>
#include <png.h>

#include <csetjmp>
#include <cstdio>

namespace orbrush {
namespace {

constexpr unsigned LARGEST_SIDE = 8192;

std::optional<Pixels> DecodePng(std::string_view bytes) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    std::optional<Pixels> pixels;
    if (png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()) && image.width <= LARGEST_SIDE &&
        image.height <= LARGEST_SIDE) {
        image.format = PNG_FORMAT_BGRA;
        pixels.emplace(int(image.width), int(image.height));
        if (png_image_finish_read(&image, nullptr, pixels->data.data(), 0, nullptr))
            Premultiply(pixels->data.data(), pixels->data.size());
        else
            pixels.reset();
    }
    png_image_free(&image);
    return pixels;
}

struct JpegErrors : jpeg_error_mgr {
    std::jmp_buf back;
};

// Nothing here may need a destructor between setjmp and a longjmp, hence the caller's pixels.
bool DecodeJpegInto(Pixels& pixels, std::string_view bytes) {
    jpeg_decompress_struct jpeg;
    JpegErrors errors;
    jpeg.err = jpeg_std_error(&errors);
    errors.output_message = [](j_common_ptr) {};
    errors.error_exit = [](j_common_ptr info) { std::longjmp(static_cast<JpegErrors*>(info->err)->back, 1); };
    if (setjmp(errors.back)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    const bool fits = jpeg.image_width <= LARGEST_SIDE && jpeg.image_height <= LARGEST_SIDE;
    if (fits) {
        jpeg.out_color_space = JCS_EXT_BGRA;
        jpeg_start_decompress(&jpeg);
        pixels = Pixels(int(jpeg.output_width), int(jpeg.output_height));
        while (jpeg.output_scanline < jpeg.output_height) {
            auto* row = reinterpret_cast<unsigned char*>(pixels.Row(int(jpeg.output_scanline)));
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
        jpeg_finish_decompress(&jpeg);
    }
    jpeg_destroy_decompress(&jpeg);
    return fits;
}

} // namespace

std::optional<Pixels> DecodeImage(std::string_view bytes) {
    if (bytes.substr(0, 4) == "\x89PNG")
        return DecodePng(bytes);
    Pixels pixels;
    if (bytes.substr(0, 2) == "\xFF\xD8" && DecodeJpegInto(pixels, bytes))
        return pixels;
    return std::nullopt;
}

std::string EncodePng(const Pixels& pixels) {
    Pixels plain = pixels;
    RemovePremultiplication(plain.data.data(), plain.data.size());
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = unsigned(pixels.width);
    image.height = unsigned(pixels.height);
    image.format = PNG_FORMAT_BGRA;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, plain.data.data(), 0, nullptr))
        size = 0;
    bytes.resize(size);
    return bytes;
}

bool WritePng(const std::string& file, const Pixels& pixels) {
    const std::string bytes = EncodePng(pixels);
    std::error_code problem;
    return !bytes.empty() && WriteWhole(file, bytes, problem);
}

} // namespace orbrush
