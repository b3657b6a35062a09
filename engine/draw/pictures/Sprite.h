// Sprite: what a picture shows: a texture or a part of one, a vector icon, or a shape. The last two are drawn
// at the size shown. A value, cheap to copy.
#pragma once
#include <memory>
#include <variant>

#include "engine/base/math/Box.h"
#include "engine/base/records/Json.h"
#include "engine/draw/Shape.h"

namespace Engine {
class Reading;
class Texture;

struct Edges {
  double Left = 0, Bottom = 0, Right = 0, Top = 0;
  bool operator==(const Edges&) const = default;
};

// A part of a texture, in its pixels from the lower left corner.
// Borders keep their size, and what is between them stretches.
struct Cutout {
  std::shared_ptr<Texture> Source;
  Box Part;  // empty: all of it
  Edges Borders;
  bool operator==(const Cutout&) const = default;
};

struct Icon {
  char32_t CodePoint = 0;  // in the icon font
  bool operator==(const Icon&) const = default;
};

class Sprite {
 public:
  using Content = std::variant<std::monostate, Cutout, Icon, std::shared_ptr<const Shape>>;

  Sprite() = default;  // shows nothing
  Sprite(std::shared_ptr<Texture> texture, const Box& part = {}, const Edges& borders = {});
  Sprite(Icon icon) : content(icon) {}
  Sprite(const Shape& shape) : content(std::make_shared<const Shape>(shape)) {}

  bool operator==(const Sprite& other) const;
  bool IsEmpty() const { return content.index() == 0; }
  // The size that the sprite has by itself, in pixels of its texture.
  // Zero for icons and shapes, which take any size.
  Vector2 GetSize() const;
  const Content& GetContent() const { return content; }

 private:
  Content content;
};

void ReadValue(Icon& value, const Json& json, Reading& reading);  // by its name in the theme, or "F2DC"
void WriteValue(const Icon& value, Json& json);
// Reads an icon or a picture's file by name, a shape, or { "picture": "pictures/frame.png", "borders": … }.
void ReadValue(Sprite& value, const Json& json, Reading& reading);
void WriteValue(const Sprite& value, Json& json);
}  // namespace Engine
