// Encoding: Cairo's premultiplied pixels through libpng and libjpeg.
#include "sandbox/assets/Encoding.h"

#include <cstdio>
#include <cstdlib>
#include <jpeglib.h>
#include <png.h>
#include <stdexcept>
#include <vector>
#include <zlib.h>

namespace Sandbox {

// Turns a finished Cairo image surface into the bytes of a PNG or JPEG file, held in a string.
// Each encoder views the surface's memory through Pixels and hands it to the library row by row
// from the top. Only the PNG path converts pixels, as it keeps opacity and needs straight colours,
// while JPEG reads Cairo's bytes as they lie.
static constexpr int JPEG_QUALITY = 92;

struct Pixels {
  explicit Pixels(cairo_surface_t* surface) {
    // Cairo may still hold drawing back, so this must come before the memory is read.
    cairo_surface_flush(surface);
    Data = cairo_image_surface_get_data(surface);
    Width = cairo_image_surface_get_width(surface);
    Height = cairo_image_surface_get_height(surface);
    Stride = cairo_image_surface_get_stride(surface);
  }
  // Stride counts bytes and may exceed 4 * Width, so it is added before the cast.
  const uint32_t* Row(int y) const { return reinterpret_cast<const uint32_t*>(Data + y * Stride); }

  unsigned char* Data;
  int Width, Height, Stride;
};

static void WriteStraight(const uint32_t* from, int count, unsigned char* to) {
  for (int i = 0; i < count; i++, to += 4) {
    uint32_t pixel = from[i], alpha = pixel >> 24;
    uint32_t red = pixel >> 16 & 255, green = pixel >> 8 & 255, blue = pixel & 255;
    // An alpha of 0 would divide by zero, and 255 needs no change. Half the alpha is added to
    // round: red 64 at alpha 128 gives (16320 + 64) / 128 = 128.
    if (alpha != 255 && alpha != 0) {
      red = (red * 255 + alpha / 2) / alpha;
      green = (green * 255 + alpha / 2) / alpha;
      blue = (blue * 255 + alpha / 2) / alpha;
    }
    to[0] = red, to[1] = green, to[2] = blue, to[3] = alpha;
  }
}

std::string EncodePng(cairo_surface_t* surface) {
  Pixels pixels(surface);
  std::string bytes;
  png_structp png = png_create_write_struct(
      PNG_LIBPNG_VER_STRING, nullptr,
      [](png_structp, png_const_charp message) { throw std::runtime_error(message); }, nullptr);
  png_infop info = png_create_info_struct(png);
  png_set_write_fn(
      png, &bytes,
      [](png_structp png, png_bytep data, size_t size) {
        static_cast<std::string*>(png_get_io_ptr(png))->append(reinterpret_cast<char*>(data), size);
      },
      nullptr);
  png_set_IHDR(png, info, pixels.Width, pixels.Height, 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
               PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
  png_set_compression_level(png, 1);
  png_set_filter(png, PNG_FILTER_TYPE_BASE, PNG_FILTER_NONE);  // flat colours need none
  png_write_info(png, info);
  std::vector<unsigned char> row(pixels.Width * 4);
  for (int y = 0; y < pixels.Height; y++) {
    WriteStraight(pixels.Row(y), pixels.Width, row.data());
    png_write_row(png, row.data());
  }
  png_write_end(png, info);
  png_destroy_write_struct(&png, &info);
  return bytes;
}

std::string EncodeJpeg(cairo_surface_t* surface) {
  Pixels pixels(surface);
  jpeg_compress_struct jpeg{};
  jpeg_error_mgr errors;
  jpeg.err = jpeg_std_error(&errors);
  errors.error_exit = [](j_common_ptr) {
    throw std::runtime_error("A picture could not be written as JPEG.");
  };
  jpeg_create_compress(&jpeg);
  // With null and 0, libjpeg allocates the buffer itself with malloc and replaces it as it grows,
  // hence the free below.
  unsigned char* data = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&jpeg, &data, &size);
  jpeg.image_width = pixels.Width;
  jpeg.image_height = pixels.Height;
  jpeg.input_components = 4;
  jpeg.in_color_space = JCS_EXT_BGRX;
  // Derives its settings from the colour space above and resets quality and sampling, so it stands
  // between them.
  jpeg_set_defaults(&jpeg);
  jpeg_set_quality(&jpeg, JPEG_QUALITY, true);
  jpeg.comp_info[0].h_samp_factor = jpeg.comp_info[0].v_samp_factor =
      1;  // full colour: flat areas meet sharply
  jpeg_start_compress(&jpeg, true);
  while (jpeg.next_scanline < jpeg.image_height) {
    JSAMPROW row = pixels.Data + jpeg.next_scanline * pixels.Stride;
    jpeg_write_scanlines(&jpeg, &row, 1);
  }
  jpeg_finish_compress(&jpeg);
  // The data and size are final only after jpeg_finish_compress, and destroying the compressor
  // doesn't free the buffer.
  std::string bytes(reinterpret_cast<char*>(data), size);
  jpeg_destroy_compress(&jpeg);
  std::free(data);
  return bytes;
}

}  // namespace Sandbox
