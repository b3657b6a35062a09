#include "engine/draw/Display.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <algorithm>

#include "engine/base/Changes.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/device/Heap.h"
#include "engine/draw/Graphics.h"

namespace Engine::Display {
namespace {
bool open = false;
View shownView;
std::uint64_t shownChanges = 0, changesAfterDrawing = 0;
double shownAt = 0;

void Render(const View& view, const Paint& paint) {
  static Renderer renderer;
  Graphics::FreeDropped();
  Heap::TouchAhead();
  renderer.Begin(view);
  paint(renderer);
  renderer.Finish();
}

// A picture in graphics memory that is drawn into in place of the window.
class Target {
 public:
  Target(int width, int height) {
    glGenFramebuffers(1, &frame);
    glGenRenderbuffers(1, &pixels);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glBindRenderbuffer(GL_RENDERBUFFER, pixels);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
  }
  ~Target() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteRenderbuffers(1, &pixels);
    glDeleteFramebuffers(1, &frame);
  }
  Target(const Target&) = delete;

 private:
  GLuint frame = 0, pixels = 0;
};

// True when nothing has changed but what drawing itself asks for: looks that move by themselves, and pictures
// for later. Half the frames are enough for those, which spares a device at rest much of its work.
bool MayPause() {
  static constexpr double PAUSE = 0.03;
  return changeCount == changesAfterDrawing && RealTime() - shownAt < PAUSE;
}

constexpr std::string_view UNSEEN = "offscreen";

// Without a screen SDL draws in memory. That serves pictures, but nobody would see a window.
bool IsSeen() {
  const char* const wanted = std::getenv("SDL_VIDEODRIVER");
  return SDL_GetCurrentVideoDriver() != UNSEEN || (wanted && wanted == UNSEEN);
}

// A window that is too high first gets shorter, down to the shape of the shortest phones, and then smaller.
SDL_Point FitIntoDisplay(SDL_Window* window, int width, int height) {
  static constexpr int FRAME = 80;  // for the title bar, above a window that is centred
  static constexpr double WIDEST = 9.0 / 16;
  if (SDL_GetCurrentVideoDriver() == UNSEEN) return {width, height};  // its display is made up
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0 || room.h <= FRAME)
    return {width, height};
  if (height <= room.h - FRAME) return {std::min(width, room.w), height};
  height = room.h - FRAME;
  return {std::min({width, room.w, int(height * WIDEST)}), height};
}

void TurnOver(Bitmap& bitmap) {
  const std::ptrdiff_t row = std::ptrdiff_t(bitmap.Width) * 4;
  for (auto low = bitmap.Pixels.begin(), high = bitmap.Pixels.end() - row; low < high;
       low += row, high -= row) {
    std::swap_ranges(low, low + row, high);
  }
}
}  // namespace

bool Open(const std::string& title, int width, int height) {
  if (!Graphics::Start()) return false;
  if (!IsSeen()) {
    Log(LogLevel::Error, "There is no screen to open the window on. Check DISPLAY or WAYLAND_DISPLAY");
    Close();
    return false;
  }
  SDL_Window* window = Graphics::GetWindow();
  SDL_SetWindowTitle(window, title.c_str());
  const SDL_Point size = FitIntoDisplay(window, width, height);
  SDL_SetWindowSize(window, size.x, size.y);
  SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
  SDL_ShowWindow(window);
  shownChanges = 0;
  return open = true;
}

void Close() {
  open = false;
  Graphics::Stop();
}

bool IsOpen() {
  return open;
}

void SetIcon(const Bitmap& icon) {
  SDL_Surface* const surface =
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(icon.Pixels.data()), icon.Width,
                                         icon.Height, 32, icon.Width * 4, SDL_PIXELFORMAT_RGBA32);
  if (!surface) return Log(LogLevel::Warning, std::string("The window gets no icon: ") + SDL_GetError());
  SDL_SetWindowIcon(Graphics::GetWindow(), surface);
  SDL_FreeSurface(surface);
}

Vector2 GetSize() {
  if (!open) return {};
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(Graphics::GetWindow(), &width, &height);
  return {double(width), double(height)};
}

double GetDpi() {
  float dpi = 0;
  if (open) SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(Graphics::GetWindow()), nullptr, &dpi, nullptr);
  return dpi;
}

bool Show(const View& view, const Paint& paint) {
  if (!open || (shownView == view && (shownChanges == changeCount || MayPause()))) return false;
  shownChanges = changeCount;
  shownView = view;
  shownAt = RealTime();
  Render(view, paint);
  changesAfterDrawing = changeCount;
  SDL_GL_SwapWindow(Graphics::GetWindow());
  return true;
}

Bitmap Capture(const View& view, const Paint& paint) {
  if (view.Width <= 0 || view.Height <= 0 || !Graphics::Start()) return {};
  const Target target(view.Width, view.Height);
  Render(view, paint);
  Bitmap bitmap{view.Width, view.Height, {}};
  bitmap.Pixels.resize(std::size_t(view.Width) * view.Height * 4);
  glReadPixels(0, 0, view.Width, view.Height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.Pixels.data());
  TurnOver(bitmap);
  return bitmap;
}
}  // namespace Engine::Display
