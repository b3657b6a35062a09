/*
 * Hands text to SDL's clipboard while its video part runs, and otherwise answers from the copy
 * that SetText keeps.
 */
#include "engine/device/Clipboard.h"

#include <SDL2/SDL.h>
#include <memory>

#include "engine/scene/Loop.h"

namespace Engine::Clipboard {
namespace {
std::string kept;
const bool clipboardJoined = Loop::AfterManagers([] { kept.clear(); });
}  // namespace

void SetText(const std::string& text) {
  kept = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string GetText() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return kept;
  // SDL allocates this text, so SDL_free must release it.
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}
}  // namespace Engine::Clipboard
