// Graphics: the one OpenGL context and the window it belongs to, hidden until it is shown.
#pragma once

struct SDL_Window;

namespace Engine::Graphics {
// Makes the context unless there is one. Without a screen it draws in memory only. False when there can be
// none; the log tells why.
bool Start();
// Everything in the graphics memory is lost, and comes back where it is drawn again.
void Stop();
SDL_Window* GetWindow();
// Another number for each context; 0 without one.
unsigned Generation();

// Gives a texture back, from any thread: it goes before the next frame.
void Free(unsigned texture, unsigned generation);
void FreeDropped();
}  // namespace Engine::Graphics
