// Picture: a sprite or a texture on a canvas; without either, a plain box in its colour.
#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "engine/ui/Visual.h"

namespace Engine {
class Picture : public Visual {
 public:
  // Layouts give the picture the size that its sprite has by itself, if any.
  const Engine::Sprite& GetSprite() const { return sprite; }
  void SetSprite(const Engine::Sprite& value);
  // A texture is shown in place of the sprite, and takes any size.
  const std::shared_ptr<Engine::Texture>& GetTexture() const { return texture; }
  void SetTexture(const std::shared_ptr<Engine::Texture>& value);

  // How much of the width is shown, from the left: 0 to 1.
  double GetFill() const { return fill; }
  void SetFill(double value);
  // The radius of the corners. Icons have none, and shapes bring their own.
  double GetRadius() const { return radius; }
  void SetRadius(double value);

  // Makes the rectangle as large as what it shows has pixels.
  void SizeToTexture();

 protected:
  void Draw(Painter& painter) override;
  std::optional<Needs> Measure(Axis axis) override;
  bool IsStale() const override { return drawnSize != GetContentSize(); }

 private:
  Vector2 GetContentSize() const;

  Engine::Sprite sprite;
  std::shared_ptr<Engine::Texture> texture;
  double fill = 1, radius = 0;
  Vector2 drawnSize;  // pictures arrive later
};
}  // namespace Engine
