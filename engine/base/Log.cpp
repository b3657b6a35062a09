#include "engine/base/Log.h"

#include <cstdio>

namespace Engine {
void Log(LogLevel level, std::string text, const Object*) {
  static constexpr const char* NAMES[] = {"info", "warning", "error", "exception"};
  std::fprintf(stderr, "%s: %s\n", NAMES[int(level)], text.c_str());
}
}  // namespace Engine
