// Encoding: a finished picture as PNG or JPEG, made to be quick rather than small.
#pragma once
#include <cairo.h>
#include <string>

namespace Sandbox {

std::string EncodePng(cairo_surface_t* surface);
std::string EncodeJpeg(cairo_surface_t* surface);  // drops opacity

}  // namespace Sandbox
