// TargetTexture: a texture that a camera draws into. When the last holder drops it, its memory waits for the
// next one of its size.
#pragma once
#include "engine/draw/Traces.h"
#include "engine/draw/pictures/Atlas.h"
#include "engine/draw/pictures/Texture.h"

namespace Engine {
class Renderer;

class TargetTexture final : public Texture {
 public:
  // The texture is transparent until something is drawn into it.
  static std::shared_ptr<TargetTexture> Take(int width, int height);
  ~TargetTexture();

  // Draws what the renderer has gathered, in this size of the texture, unless it shows just that already.
  void Show(Renderer& renderer, int size = 0);

 private:
  std::vector<Trace> shown;    // of its picture
  std::vector<PatchRef> held;  // so that no other text can take their place unnoticed
};
}  // namespace Engine
