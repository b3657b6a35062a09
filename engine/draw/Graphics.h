// Graphics: the one OpenGL context and the window it belongs to, hidden until it is shown.
#pragma once

struct SDL_Window;

namespace Engine::Graphics {
// SDL's driver for windows that are only a picture in memory.
inline constexpr char OFFSCREEN[] = "offscreen";

// Makes the context unless there is one. Without a screen it draws in memory only. False when no context can
// be made, and the log then tells why.
bool Start();
// Everything in the graphics memory is lost, and comes back where it is drawn again.
void Stop();
SDL_Window* GetWindow();
// Whether the window is only a picture in memory. Needs a context.
bool IsOffscreen();
// Changes with each context. 0 while there is none.
unsigned Generation();
// Tells whether the window lost its picture since this was last asked.
bool TakeLoss();

// What a texture's memory was laid out for.
struct Storage {
  int Width = 0, Height = 0, SizeCount = 0;

  bool operator==(const Storage&) const = default;
};

// Gives a texture back, from any thread. It goes before the next frame. The last few that name their storage
// stay as spares: a list drops and brings pictures of one size, and fresh memory may cost a frame.
void Free(unsigned texture, unsigned generation, Storage storage = {});
void FreeDropped();
// Takes a spare texture, with the pixels that it was left with. 0 when there is none.
unsigned TakeSpare(const Storage& storage);
}  // namespace Engine::Graphics
