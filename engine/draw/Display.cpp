#include "engine/draw/Display.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <algorithm>

#include "engine/base/Changes.h"
#include "engine/base/Log.h"
#include "engine/device/Heap.h"
#include "engine/draw/Front.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Traces.h"

namespace Engine::Display {
namespace {
bool open = false;

// The frame that the window shows.
struct {
  View Of;
  std::uint64_t Changes = 0;  // before it was drawn
  std::vector<Trace> Traces;
  std::vector<PatchRef> Patches;  // so that no other text can take their place unnoticed
  bool IsKept = false;            // so that the next one may be drawn over it
} shown;

Renderer& Gather(const View& view, const Paint& paint) {
  static Renderer renderer;
  Graphics::FreeDropped();
  Heap::TouchAhead();
  renderer.Begin(view);
  paint(renderer);
  return renderer;
}

// Draws what was gathered, except where the window shows just that already: what moves by itself is mostly
// small.
void ShowChanges(Renderer& renderer) {
  static constexpr double MUCH = 0.5;  // of the window
  std::vector<Trace> traces = FindTraces(renderer.GetBatch(), renderer.GetView());
  const Box whole = traces[0].Around;
  std::vector<Box> areas = FindChanges(shown.Traces, traces);
  if (areas.empty()) return;
  double changed = 0;
  for (const Box& area : areas) changed += area.Width * area.Height;
  const bool isMuch = changed > MUCH * whole.Width * whole.Height;

  if (shown.IsKept && !isMuch) {
    for (const Box& area : areas)
      DrawBatch(TakeWithin(area, renderer.GetBatch(), traces), renderer.GetView(), area);
  } else {
    renderer.Finish();
    areas = {whole};
  }
  shown.IsKept = !isMuch && Front::Copy(areas, int(whole.Width), int(whole.Height));
  if (!shown.IsKept) Front::Swap();
  shown.Traces = std::move(traces);
  shown.Patches = renderer.GetPatches();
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

// Without a screen SDL draws in memory. That serves pictures, but nobody would see a window.
bool IsSeen() {
  const char* const wanted = std::getenv("SDL_VIDEODRIVER");
  return !Graphics::IsOffscreen() || (wanted && wanted == std::string_view(Graphics::OFFSCREEN));
}

// A window that is too high first gets shorter, down to the shape of the shortest phones, and then smaller.
SDL_Point FitIntoDisplay(SDL_Window* window, int width, int height) {
  static constexpr int FRAME = 80;  // for the title bar, above a window that is centred
  static constexpr double WIDEST = 9.0 / 16;
  if (Graphics::IsOffscreen()) return {width, height};  // its display is made up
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
  shown = {};
  return open = true;
}

void Close() {
  open = false;
  shown = {};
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
  if (!open || (shown.Of == view && shown.Changes == changeCount)) return false;
  if (Graphics::TakeLoss() || shown.Of != view) {
    if (shown.IsKept) Front::Swap();  // a picture that is kept keeps its size too, whatever the window's is
    shown = {.Of = view};
  }
  shown.Changes = changeCount;
  ShowChanges(Gather(view, paint));
  return true;
}

Bitmap Capture(const View& view, const Paint& paint) {
  if (view.Width <= 0 || view.Height <= 0 || !Graphics::Start()) return {};
  const Target target(view.Width, view.Height);
  Gather(view, paint).Finish();
  Bitmap bitmap{view.Width, view.Height, {}};
  bitmap.Pixels.resize(std::size_t(view.Width) * view.Height * 4);
  glReadPixels(0, 0, view.Width, view.Height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.Pixels.data());
  TurnOver(bitmap);
  return bitmap;
}
}  // namespace Engine::Display
