// TextBlock: a text that has been shaped and broken into lines. Its upper left corner is the origin; y grows
// upward, so its lines lie below 0.
#pragma once
#include <limits>
#include <memory>
#include <pango/pango.h>
#include <string>
#include <vector>

#include "engine/base/math/Box.h"
#include "engine/draw/text/TextLayout.h"

namespace Engine {
class TextInk;

class TextBlock {
 public:
  static constexpr double ANY_WIDTH = std::numeric_limits<double>::infinity();

  struct Line {
    PangoLayoutLine* Shaped = nullptr;
    std::size_t Begin = 0;   // the first byte of the line in the text
    std::size_t Offset = 0;  // where the text of its layout begins in the whole one
    Box Area;
    double Baseline = 0;
  };
  // A stretch of one font and look, as it stands in its line.
  struct Run {
    const PangoGlyphItem* Shaped = nullptr;
    std::size_t Begin = 0, End = 0;
    double X = 0, Width = 0, Em = 0;
    const MarkedText::Style* Look = nullptr;
    // Whether the run keeps its own colours, whatever the tint.
    bool HasOwnColors() const;
  };

  // Texts that are equal in all of this share one block.
  static std::shared_ptr<const TextBlock> Find(const std::string& text, const TextStyle& style,
                                               double width = ANY_WIDTH);

  TextBlock(const std::string& text, const TextStyle& style, double width);
  ~TextBlock();
  TextBlock(const TextBlock&) = delete;

  const std::string& GetText() const { return marked.Text; }
  const TextStyle& GetStyle() const { return style; }
  Vector2 GetSize() const { return size; }
  const std::vector<Line>& GetLines() const { return lines; }
  // The runs from left to right.
  std::vector<Run> RunsOf(const Line& line) const;

  // Whether the names that the text's tags use still mean what they did.
  bool IsCurrent() const;

  const Line& LineWith(std::size_t offset) const;
  const Line& LineNear(double y) const;
  // The place of the caret in this line.
  double CaretAt(const Line& line, std::size_t offset) const;
  std::size_t OffsetAt(Vector2 point) const;
  std::vector<Box> BoxesOf(std::size_t from, std::size_t to) const;
  // Empty when there is no link at this point.
  std::string LinkAt(Vector2 point) const;

  // What the text is painted with.
  // Each ink has a few lines, so that of a long text only what is in view takes memory.
  const std::vector<std::unique_ptr<TextInk>>& GetInks() const { return inks; }
  // Frees what was painted far from this part, since that was scrolled out of sight.
  void KeepNear(const TextInk& part) const;

 private:
  enum class Fit { Any, Wrap, Ellipsis };
  void AddAllLines(Fit fit, double width);
  void AddLines(std::size_t from, std::string_view text, Fit fit, double width);
  PangoAttrList* Attributes(std::size_t from, std::size_t length) const;
  void Place();
  void AddInks();
  bool HasOwnColors(const Line& line) const;
  // The index of the span at this offset. -1 before the first span.
  int SpanAt(std::size_t offset) const;

  MarkedText marked;
  TextStyle style;
  int names;
  Vector2 size;
  std::vector<PangoLayout*> layouts;
  std::vector<Line> lines;
  std::vector<std::unique_ptr<TextInk>> inks;
};
}  // namespace Engine
