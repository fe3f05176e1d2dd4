// Photos for tests.
#pragma once

#include <stdio.h>
// jpeglib.h relies on stdio.h.
#include <jpeglib.h>

#include <string>
#include <vector>

// Compresses the same grey row `height` times with the library's default settings and returns the
// finished file as bytes. Both sides must be at least 1, as libjpeg refuses an empty image.
inline std::string EncodeJpeg(int width, int height, uint8_t grey) {
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors{};
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = width, jpeg.image_height = height;
    jpeg.input_components = 1, jpeg.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<uint8_t> row(width, grey);
    JSAMPROW line = row.data();
    for (int y = 0; y < height; y++) jpeg_write_scanlines(&jpeg, &line, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    std::string result(reinterpret_cast<char*>(bytes), size);
    // jpeg_mem_dest got this buffer from malloc and leaves it to the caller; the string has its
    // copy by now.
    free(bytes);
    return result;
}
