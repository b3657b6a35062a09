#include "engine/device/Ffmpeg.h"

#include <dlfcn.h>

namespace Engine {
const Ffmpeg& Ffmpeg::Get() {
  static const Ffmpeg functions;
  return functions;
}

// The codecs and tools that these two libraries build on are loaded with them, and found through them.
void* Ffmpeg::Find(const char* name) {
  static void* const libraries[] = {
      dlopen("libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR), RTLD_LAZY),
      dlopen("libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR), RTLD_LAZY)};
  for (void* library : libraries)
    if (void* function = library ? dlsym(library, name) : nullptr) return function;
  throw std::runtime_error("films need FFmpeg's libraries: install libavformat and libswscale");
}
}  // namespace Engine
