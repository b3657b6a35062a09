#include "engine/draw/Front.h"

#include <SDL2/SDL.h>
#include <cstring>
#include <dlfcn.h>

#include "engine/base/Log.h"
#include "engine/draw/Graphics.h"

namespace Engine::Front {
namespace {
// The X library would end the program otherwise.
int LogRefusal(void*, void*) {
  Log(LogLevel::Warning, "The X server refused a call.");
  return 0;
}

// What an X server offers for it. SDL has no call for that.
struct Glx {
  void* (*GetCurrentDisplay)() = nullptr;
  unsigned long (*GetCurrentDrawable)() = nullptr;
  void (*CopySubBuffer)(void* display, unsigned long drawable, int x, int y, int width, int height) = nullptr;
  int (*GetGeometry)(void* display, unsigned long drawable, unsigned long* root, int* x, int* y,
                     unsigned* width, unsigned* height, unsigned* border, unsigned* depth) = nullptr;

  Glx();
  bool IsThere() const { return CopySubBuffer && GetCurrentDisplay && GetCurrentDisplay(); }
  bool HasSize(int width, int height) const;
};

Glx::Glx() {
  void* const library = dlopen("libGL.so.1", RTLD_LAZY | RTLD_NOLOAD);  // there if SDL draws by it
  if (!library) return;
  const auto find = [library](auto& function, const char* name) {
    function = reinterpret_cast<std::remove_reference_t<decltype(function)>>(dlsym(library, name));
    return function != nullptr;
  };
  void* (*findMore)(const char*) = nullptr;
  const char* (*getExtensions)(void*, int) = nullptr;
  if (!find(GetCurrentDisplay, "glXGetCurrentDisplay") ||
      !find(GetCurrentDrawable, "glXGetCurrentDrawable") || !find(findMore, "glXGetProcAddressARB") ||
      !find(getExtensions, "glXQueryExtensionsString") || !find(GetGeometry, "XGetGeometry"))
    return;
  void* const display = GetCurrentDisplay();
  const char* const extensions = display ? getExtensions(display, 0) : nullptr;
  if (!extensions || !std::strstr(extensions, "GLX_MESA_copy_sub_buffer")) return;
  // A window may still shrink between the question for its size and the copy.
  void* (*setErrorHandler)(int (*)(void*, void*)) = nullptr;
  if (!find(setErrorHandler, "XSetErrorHandler")) return;
  setErrorHandler(&LogRefusal);
  CopySubBuffer = reinterpret_cast<decltype(CopySubBuffer)>(findMore("glXCopySubBufferMESA"));
}

bool Glx::HasSize(int width, int height) const {
  unsigned long root = 0;
  int x = 0, y = 0;
  unsigned nowWide = 0, nowHigh = 0, border = 0, depth = 0;
  return GetGeometry(GetCurrentDisplay(), GetCurrentDrawable(), &root, &x, &y, &nowWide, &nowHigh, &border,
                     &depth) &&
         int(nowWide) == width && int(nowHigh) == height;
}
}  // namespace

void Swap() {
  SDL_GL_SwapWindow(Graphics::GetWindow());
}

bool Copy(const std::vector<Box>& areas, int width, int height) {
  if (Graphics::IsOffscreen()) return true;
  static const Glx glx;
  // A window that just got smaller has a smaller picture too, and an area beyond it would end the program.
  if (!glx.IsThere() || !glx.HasSize(width, height)) return false;
  for (const Box& area : areas)
    glx.CopySubBuffer(glx.GetCurrentDisplay(), glx.GetCurrentDrawable(), int(area.X), int(area.Y),
                      int(area.Width), int(area.Height));
  return true;
}
}  // namespace Engine::Front
