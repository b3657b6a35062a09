#include "engine/draw/Front.h"

#include <SDL2/SDL.h>
#include <cstring>
#include <dlfcn.h>

#include "engine/draw/Graphics.h"

namespace Engine::Front {
namespace {
// What an X server offers for it. SDL has no call for that.
struct Glx {
  void* (*GetCurrentDisplay)() = nullptr;
  unsigned long (*GetCurrentDrawable)() = nullptr;
  void (*CopySubBuffer)(void* display, unsigned long drawable, int x, int y, int width, int height) = nullptr;

  Glx();
  bool IsThere() const { return CopySubBuffer && GetCurrentDisplay && GetCurrentDisplay(); }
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
      !find(getExtensions, "glXQueryExtensionsString"))
    return;
  void* const display = GetCurrentDisplay();
  const char* const extensions = display ? getExtensions(display, 0) : nullptr;
  if (extensions && std::strstr(extensions, "GLX_MESA_copy_sub_buffer"))
    CopySubBuffer = reinterpret_cast<decltype(CopySubBuffer)>(findMore("glXCopySubBufferMESA"));
}
}  // namespace

void Swap() {
  SDL_GL_SwapWindow(Graphics::GetWindow());
}

bool Copy(const std::vector<Box>& areas) {
  if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
    return true;  // the picture is all there is
  static const Glx glx;
  if (!glx.IsThere()) return false;
  for (const Box& area : areas)
    glx.CopySubBuffer(glx.GetCurrentDisplay(), glx.GetCurrentDrawable(), int(area.X), int(area.Y),
                      int(area.Width), int(area.Height));
  return true;
}
}  // namespace Engine::Front
