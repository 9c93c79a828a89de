#include "engine/drawing/Jpeg.h"

#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>

#include "engine/drawing/Pixels.h"

namespace Engine {
namespace {

/// More than the screen of any phone.
constexpr std::uint64_t MostPixels = 8'000'000;

struct JpegFailure {
    jpeg_error_mgr manager;
    std::jmp_buf way;
};

[[noreturn]] void GiveUp(j_common_ptr reader) {
    std::longjmp(reinterpret_cast<JpegFailure*>(reader->err)->way, 1);
}

void ChooseScale(jpeg_decompress_struct& reader) {
    const std::uint64_t pixels = std::uint64_t{reader.image_width} * reader.image_height;
    reader.scale_num = 1;
    reader.scale_denom = 1;
    while (reader.scale_denom < 8 && pixels > MostPixels * reader.scale_denom * reader.scale_denom)
        reader.scale_denom *= 2;
}

/// Printers' colours, stored inverted.
void FromInks(std::uint32_t* row, int width) {
    for (int x = 0; x < width; ++x) {
        const auto mixed = [inks = row[x]](int shift) {
            return static_cast<std::uint8_t>((inks >> shift & 0xFF) * (inks >> 24) / 255);
        };
        row[x] = Pixels::Pack({mixed(0), mixed(8), mixed(16), 255});
    }
}

/// The way back from a damaged file leaves no destructor out: nothing here has one.
bool ReadInto(Bitmap& bitmap, std::span<const std::uint8_t> bytes) {
    jpeg_decompress_struct reader{};
    JpegFailure failure;
    reader.err = jpeg_std_error(&failure.manager);
    failure.manager.error_exit = GiveUp;
    failure.manager.output_message = [](j_common_ptr) {};
    if (setjmp(failure.way)) {
        jpeg_destroy_decompress(&reader);
        return false;
    }
    jpeg_create_decompress(&reader);
    jpeg_mem_src(&reader, bytes.data(), bytes.size());
    jpeg_read_header(&reader, TRUE);
    const bool hasInks = reader.jpeg_color_space == JCS_CMYK || reader.jpeg_color_space == JCS_YCCK;
    reader.out_color_space = hasInks ? JCS_CMYK : JCS_EXT_BGRA;
    ChooseScale(reader);
    jpeg_start_decompress(&reader);
    bitmap = Bitmap(static_cast<int>(reader.output_width), static_cast<int>(reader.output_height));
    while (reader.output_scanline < reader.output_height) {
        std::uint32_t* pixels = bitmap.Row(static_cast<int>(reader.output_scanline));
        auto* row = reinterpret_cast<JSAMPROW>(pixels);
        jpeg_read_scanlines(&reader, &row, 1);
        if (hasInks) FromInks(pixels, bitmap.Width());
    }
    jpeg_finish_decompress(&reader);
    jpeg_destroy_decompress(&reader);
    return true;
}

}  // namespace

Bitmap ReadJpeg(std::span<const std::uint8_t> bytes) {
    Bitmap bitmap;
    return ReadInto(bitmap, bytes) ? std::move(bitmap) : Bitmap();
}

}  // namespace Engine
