/*
 * Keeps the one window with its context, and gathers the textures that their owners give back.
 * Start tries the usual video driver before the one that draws in memory. Each context has a
 * number, and a texture's name counts only together with the number it was made under. Free just
 * files names under a lock, as it may run on any thread; FreeDropped deletes them later and has to
 * run where the context is current.
 */
#include "engine/draw/Graphics.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <algorithm>
#include <atomic>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Changes.h"
#include "engine/base/Log.h"
#include "engine/base/Priority.h"

namespace Engine::Graphics {
namespace {
SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
// Atomic, since Free compares it on any thread. The count goes on after a stop, so a later context
// doesn't get an old number: 1, then 0 while stopped, then 2.
std::atomic<unsigned> generation = 0;
unsigned lastGeneration = 0;
bool wasLost = false;

struct Spare {
  GLuint Texture;
  unsigned Owner;
  Storage Room;
};

// The list of dropped textures is never destroyed: textures may outlive it at the program's end.
struct Dropped {
  std::mutex Mutex;
  std::vector<GLuint> Textures;
  std::vector<Spare> Spares;  // the oldest first
};
Dropped& dropped = *new Dropped;

// SDL wants the attributes before the window is created. A failure may leave a window without a
// context behind, which StartVideo then drops.
bool MakeContext() {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  window = SDL_CreateWindow(
      "", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 540, 960,
      SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (window) context = SDL_GL_CreateContext(window);
  return context;
}

void DropContext() {
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  context = nullptr;
  window = nullptr;
}

bool StartVideo(const char* driver) {
  if (driver) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, SDL_HINT_OVERRIDE);
  // The extra load keeps the driver after its last window: it takes longer to load than all the rest.
  if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) SDL_GL_LoadLibrary(nullptr);
  if (SDL_WasInit(SDL_INIT_VIDEO) && MakeContext()) return true;
  // The driver is chosen when the video system starts. A failed try shuts it down, so that the
  // next one can start with another driver.
  DropContext();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return false;
}

// Phones take a context away while the app sleeps; SDL has made another one by the time it tells. What the
// window showed is lost too when something covered it.
int OnEvent(void*, SDL_Event* event) {
  const bool isReset = event->type == SDL_RENDER_DEVICE_RESET;
  const bool isUncovered = event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED;
  if (!isReset && !isUncovered) return 0;  // it may come from another thread
  // The new number disowns what the old context held: Free ignores its textures, TakeSpare passes
  // over its spares, and looks compile their programs again.
  if (isReset) {
    context = SDL_GL_GetCurrentContext();
    generation = ++lastGeneration;
  }
  wasLost = true;
  NoteChange();
  return 0;
}
}  // namespace

bool Start() {
  if (context) return true;
  if (!StartVideo(nullptr) && !StartVideo(OFFSCREEN)) {
    Log(LogLevel::Error, std::string("Nothing can be drawn: OpenGL ES 3 is missing (") + SDL_GetError() +
                             "). Install Mesa's drivers (libgl1-mesa-dri, libegl1).");
    return false;
  }
  Priority::PlaceRenderer();
  generation = ++lastGeneration;
  SDL_GL_SetSwapInterval(0);
  SDL_AddEventWatch(OnEvent, nullptr);
  return true;
}

void Stop() {
  if (!context) return;
  SDL_DelEventWatch(OnEvent, nullptr);
  // With the number at 0, FreeDropped only empties its list. The textures themselves go with the
  // context.
  generation = 0;
  FreeDropped();
  DropContext();
}

SDL_Window* GetWindow() {
  return window;
}

bool IsOffscreen() {
  return SDL_GetCurrentVideoDriver() == std::string_view(OFFSCREEN);
}

unsigned Generation() {
  return generation;
}

bool TakeLoss() {
  return std::exchange(wasLost, false);
}

void Free(unsigned texture, unsigned owner, Storage storage) {
  static constexpr int MOST_SPARES = 32, LARGEST_SPARE = 512 * 512;
  std::lock_guard lock(dropped.Mutex);
  // A name from a lost context may by now belong to another texture, so it is forgotten instead of
  // deleted.
  if (owner != generation) return;
  if (storage == Storage() || storage.Width * storage.Height > LARGEST_SPARE)
    return dropped.Textures.push_back(texture);

  dropped.Spares.push_back({texture, owner, storage});
  // The 33rd spare pushes out the oldest, whose texture is deleted only if it belongs to the
  // present context.
  if (dropped.Spares.size() <= MOST_SPARES) return;
  if (dropped.Spares.front().Owner == owner) dropped.Textures.push_back(dropped.Spares.front().Texture);
  dropped.Spares.erase(dropped.Spares.begin());
}

unsigned TakeSpare(const Storage& storage) {
  std::lock_guard lock(dropped.Mutex);
  const auto spare = std::ranges::find_if(
      dropped.Spares, [&](const Spare& each) { return each.Owner == generation && each.Room == storage; });
  if (spare == dropped.Spares.end()) return 0;
  const GLuint texture = spare->Texture;
  dropped.Spares.erase(spare);
  return texture;
}

void FreeDropped() {
  std::lock_guard lock(dropped.Mutex);
  if (generation) glDeleteTextures(GLsizei(dropped.Textures.size()), dropped.Textures.data());
  dropped.Textures.clear();
}
}  // namespace Engine::Graphics
