/*
 * Builds, compares and measures sprites by the kind of content that their variant holds.
 */
#include "engine/draw/pictures/Sprite.h"

#include "engine/draw/pictures/Texture.h"

namespace Engine {
Sprite::Sprite(std::shared_ptr<Texture> texture, const Box& part, const Edges& borders) {
  // A null texture leaves the sprite empty, so GetSize finds a source in the cutouts made here.
  if (texture) content = Cutout{std::move(texture), part, borders};
}

bool Sprite::operator==(const Sprite& other) const {
  const auto* shape = std::get_if<std::shared_ptr<const Shape>>(&content);
  const auto* otherShape = std::get_if<std::shared_ptr<const Shape>>(&other.content);
  // The variant's own comparison would compare shapes by pointer, not by value.
  return shape && otherShape ? **shape == **otherShape : content == other.content;
}

Vector2 Sprite::GetSize() const {
  const Cutout* cutout = std::get_if<Cutout>(&content);
  if (!cutout) return {};
  if (!cutout->Part.IsEmpty()) return cutout->Part.Size();
  return {double(cutout->Source->GetWidth()), double(cutout->Source->GetHeight())};
}
}  // namespace Engine
