/*
 * Paints the texture if there is one, else the sprite, else a plain box. Setters ignore equal
 * values; a new sprite or texture reports changed content, while fill and radius only ask for a
 * redraw.
 */
#include "engine/ui/Picture.h"

#include "engine/draw/Painter.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
COMPONENT(Picture, PROPERTY(Sprite), PROPERTY(Texture), PROPERTY(Fill), PROPERTY(Radius), BASE(Visual))

void Picture::SetSprite(const Engine::Sprite& value) {
  // With a texture set, even the same sprite is a change, since it takes the texture's place.
  if (sprite == value && !texture) return;
  sprite = value;
  texture = nullptr;
  ContentChanged();
}

void Picture::SetTexture(const std::shared_ptr<Engine::Texture>& value) {
  if (texture == value) return;
  texture = value;
  ContentChanged();
}

void Picture::SetFill(double value) {
  // Clamped before comparing, so 1.5 on a full picture changes nothing.
  value = std::clamp(value, 0., 1.);
  if (fill == value) return;
  fill = value;
  Redraw();
}

void Picture::SetRadius(double value) {
  if (radius == value) return;
  radius = value;
  Redraw();
}

Vector2 Picture::GetContentSize() const {
  return texture ? Vector2{double(texture->GetWidth()), double(texture->GetHeight())} : sprite.GetSize();
}

void Picture::SizeToTexture() {
  const Vector2 size = GetContentSize();
  // Without any content size the rectangle keeps its own.
  if (size != Vector2{}) Rectangle::Of(*GetObject())->SetSize(size);
}

std::optional<Needs> Picture::Measure(Axis axis) {
  const Vector2 size = texture ? Vector2{} : sprite.GetSize();
  if (size == Vector2{}) return std::nullopt;
  return Needs{Along(size, axis), Along(size, axis)};
}

void Picture::Draw(Painter& painter) {
  drawnSize = GetContentSize();
  const Box area = GetArea();
  if (texture)
    painter.Draw(area, texture, GetColor(), radius, fill);
  else if (!sprite.IsEmpty())
    painter.Draw(area, sprite, GetColor(), radius, fill);
  else
    painter.Fill({area.X, area.Y, area.Width * fill, area.Height}, GetColor(), radius);
}
}  // namespace Engine
