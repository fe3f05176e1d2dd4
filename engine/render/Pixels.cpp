// Decoding and writing of picture files.
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

#include <csetjmp>
#include <fstream>

#include "engine/render/Picture.h"

namespace {

// Twice the side of our largest picture. Pictures from outside could otherwise ask for any amount of memory.
constexpr unsigned kMaxSide = 4096;

// Has libpng convert whatever kind of PNG it gets to RGBA with 8 bits a channel. Width and height
// are set after the last step that can fail, so a failure returns empty pixels of size 0 x 0.
Pixels DecodePng(std::string_view bytes) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    Pixels pixels;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return pixels;
    image.format = PNG_FORMAT_RGBA;
    // Checked from the header, before memory is taken: at most 4096 x 4096 x 4 bytes, which is 64
    // MiB.
    if (image.width <= kMaxSide && image.height <= kMaxSide) {
        pixels.rgba.resize(PNG_IMAGE_SIZE(image));
        if (png_image_finish_read(&image, nullptr, pixels.rgba.data(), 0, nullptr)) {
            pixels.width = static_cast<int>(image.width);
            pixels.height = static_cast<int>(image.height);
        } else {
            pixels.rgba.clear();
        }
    }
    // Frees what reading the header left behind when the sizes were refused. After a finished read
    // there is nothing left to free, which libpng allows.
    png_image_free(&image);
    return pixels;
}

// `base` must come first: libjpeg hands back a pointer to it, which LeaveJpeg() turns into one to
// the whole struct.
struct JpegErrors {
    jpeg_error_mgr base;
    std::jmp_buf way_out;
};

// libjpeg relies on its error handler not returning. The jump lands in ReadJpeg(), where setjmp()
// then yields 1.
[[noreturn]] void LeaveJpeg(j_common_ptr jpeg) {
    std::longjmp(reinterpret_cast<JpegErrors*>(jpeg->err)->way_out, 1);
}

// False when the file is broken. What this function changes belongs to its caller: after a jump its own
// variables would be undefined.
bool ReadJpeg(std::string_view bytes, jpeg_decompress_struct& jpeg, std::jmp_buf& way_out, Pixels& pixels) {
    // Nothing with a destructor may begin between here and the jump.
    if (setjmp(way_out)) return false;
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    if (jpeg.image_width > kMaxSide || jpeg.image_height > kMaxSide)
        LeaveJpeg(reinterpret_cast<j_common_ptr>(&jpeg));
    // Must stand between reading the header, which sets the defaults, and the start, which acts on
    // them.
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    pixels.width = static_cast<int>(jpeg.output_width);
    pixels.height = static_cast<int>(jpeg.output_height);
    const size_t row = jpeg.output_width * size_t{4};
    pixels.rgba.resize(row * jpeg.output_height);
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW line = pixels.rgba.data() + jpeg.output_scanline * row;
        jpeg_read_scanlines(&jpeg, &line, 1);
    }
    jpeg_finish_decompress(&jpeg);
    return true;
}

Pixels DecodeJpeg(std::string_view bytes) {
    Pixels pixels;
    jpeg_decompress_struct jpeg{};
    JpegErrors errors{};
    jpeg.err = jpeg_std_error(&errors.base);
    errors.base.error_exit = LeaveJpeg;
    // A file that ends early causes only this warning, and its missing rows would be grey.
    errors.base.emit_message = [](j_common_ptr jpeg, int) {
        if (jpeg->err->msg_code == JWRN_JPEG_EOF) LeaveJpeg(jpeg);
    };
    if (!ReadJpeg(bytes, jpeg, errors.way_out, pixels)) pixels = {};
    // Reached after success and failure alike, since the jump ends inside ReadJpeg(). `jpeg` began
    // zeroed, so this also works if the failure came before anything was allocated.
    jpeg_destroy_decompress(&jpeg);
    return pixels;
}

}  // namespace

Color Pixels::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    const uint8_t* p = &rgba[(static_cast<size_t>(y) * width + x) * 4];
    return {p[0], p[1], p[2], p[3]};
}

void Pixels::Set(int x, int y, Color color) {
    if (x < 0 || y < 0 || x >= width || y >= height) return;
    uint8_t* p = &rgba[(static_cast<size_t>(y) * width + x) * 4];
    p[0] = color.r, p[1] = color.g, p[2] = color.b, p[3] = color.a;
}

// Goes by the first bytes and not by the file's name. Anything else, an empty file included, gives
// empty pixels.
Pixels DecodePicture(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG")) return DecodePng(bytes);
    if (bytes.starts_with("\xff\xd8\xff")) return DecodeJpeg(bytes);
    return {};
}

std::string EncodePng(const Pixels& pixels) {
    if (pixels.Empty()) return {};
    std::vector<uint8_t> rgba = pixels.rgba;
    // PNG stores colours not multiplied by alpha, so they are divided back with rounding: 64 at
    // alpha 128 gives (64 * 255 + 64) / 128 = 128. A colour above its alpha is held at 255, and
    // alpha 0 gives black instead of a division by 0.
    if (pixels.premultiplied) {
        for (size_t i = 0; i < rgba.size(); i += 4)
            for (size_t k = i; k < i + 3; k++)
                rgba[k] = rgba[i + 3] ? std::min(255, (rgba[k] * 255 + rgba[i + 3] / 2) / rgba[i + 3]) : 0;
    }
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(pixels.width);
    image.height = static_cast<png_uint_32>(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    // An upper bound for the buffer. Writing sets `size` to the bytes really used, and the rest is
    // cut off.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, rgba.data(), 0, nullptr)) return {};
    bytes.resize(size);
    return bytes;
}

// The flush comes before the check, so that a write that fails late, as on a full disk, still
// shows in the result.
bool WritePng(const std::string& path, const Pixels& pixels) {
    const std::string bytes = EncodePng(pixels);
    std::ofstream file(path, std::ios::binary);
    return !bytes.empty() &&
           file.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush().good();
}
