// TextLayout: a text in its style, shaped, wrapped and measured in units. Labels draw it; fields also ask it
// for carets. Nothing is computed before it is asked for, equal texts share all of it, and measuring needs no
// graphics.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math/Align.h"
#include "engine/base/math/Box.h"
#include "engine/draw/Painter.h"
#include "engine/draw/text/Markup.h"

namespace Engine {
class Reading;
class TextBlock;

// What becomes of a text that is wider than its area, or has more lines than it may.
BOOST_DEFINE_ENUM_CLASS(Overflow, Ellipsis, Shrink, Spill)

struct TextStyle {
  std::string Family = "Inter";
  double Size = 20;  // height of an em
  double Line = 0;   // height of a line, the text centred in it; 0: 1.4 times the size
  int Weight = 400;  // 100 to 900
  double Tracking = 0;
  bool Italic = false;
  bool Tabular = true;  // all figures are equally wide
  bool Wrap = false;    // breaks lines that are wider than the area
  int MostLines = 0;    // 0: any number
  Engine::Overflow Overflow = Engine::Overflow::Ellipsis;
  Engine::Align Align = Engine::Align::UpperLeft;
  Engine::Markup Markup = Engine::Markup::None;
  bool Masked = false;  // a dot stands for each character

  bool operator==(const TextStyle&) const = default;
};
void ReadValue(TextStyle& value, const Json& json, Reading& reading);  // by its name in the theme, or whole
void WriteValue(const TextStyle& value, Json& json);

class TextLayout {
 public:
  TextLayout() = default;
  explicit TextLayout(std::string text, const TextStyle& style = {});

  const std::string& GetText() const { return text; }
  void SetText(std::string value);
  const TextStyle& GetStyle() const { return style; }
  void SetStyle(const TextStyle& value);

  // What the text needs when no line is broken for want of room, and what it needs within this width.
  Vector2 GetSize() const;
  Vector2 GetSize(double width) const;

  // The box of the widget in which the text stands. Everything below is in the widget's units.
  const Box& GetArea() const { return area; }
  void SetArea(const Box& value);
  void Draw(Painter& painter, const Tint& tint = {}) const;

  // Offsets are bytes into the text as it was set or, with markup, into the text without its tags.
  // The caret before this offset is as high as its line, and without width.
  Box CaretAt(std::size_t offset) const;
  // The offset whose caret is nearest to the point.
  std::size_t OffsetAt(Vector2 point) const;
  // What lies between two offsets: a box or more for each line.
  std::vector<Box> BoxesOf(std::size_t from, std::size_t to) const;
  // The next and the last offset where a caret may stand: a single character as people count them, however
  // many code points it is made of.
  std::size_t After(std::size_t offset) const;
  std::size_t Before(std::size_t offset) const;
  // The id of the link at this point. Empty when there is none.
  std::string LinkAt(Vector2 point) const;

 private:
  // The text that is really shown, which is dots if it is masked.
  std::string Visible() const;
  std::size_t ToShown(std::size_t offset) const;
  const TextBlock& Natural() const;
  const TextBlock& Shown() const;
  const std::shared_ptr<const TextBlock>& FitInto(Vector2 room) const;
  std::shared_ptr<const TextBlock> ShrinkInto(Vector2 room) const;
  // The upper left corner of what is shown.
  Vector2 Origin() const;

  std::string text;
  TextStyle style;
  Box area;
  mutable std::shared_ptr<const TextBlock> natural, fitted;
  mutable Vector2 fittedInto;
};
}  // namespace Engine
