/*
 * Chooses which shaped block stands for a text in its area, and translates between that block and
 * the widget. Natural holds the text without a limit of width, and FitInto derives from it what is
 * shown: the same block, a wrapped or shortened one, or a smaller one from ShrinkInto. Both are
 * cached, dropped when text or style change, and looked up again when no longer current. Drawing
 * and caret queries go through Shown and shift by Origin; masked texts also need their offsets
 * converted between characters and dots.
 */
#include "engine/draw/text/TextLayout.h"

#include <algorithm>
#include <pango/pango.h>

#include "engine/draw/text/TextBlock.h"
#include "engine/draw/text/TextInk.h"

namespace Engine {
namespace {
constexpr double LEAST_SHRINK = 0.5, TOLERANCE = 0.01;
constexpr std::string_view DOT = "\u2022";

// Answers where each character begins, as people count characters, and where the text ends.
std::vector<std::size_t> CaretPlaces(const std::string& text) {
  // The list is never empty, as the callers need: an empty text has the one place 0.
  if (text.empty()) return {0};
  std::vector<std::size_t> places;
  // Text that is not valid UTF-8 counts as a single character, because the steps below would
  // misread it.
  if (!g_utf8_validate(text.data(), gssize(text.size()), nullptr)) return {0, text.size()};
  // Pango wants one entry more than there are code points, for the end of the text. An e followed
  // by a combining accent of two bytes has three entries, but carets only at 0 and 3.
  std::vector<PangoLogAttr> breaks(g_utf8_strlen(text.data(), gssize(text.size())) + 1);
  pango_get_log_attrs(text.data(), int(text.size()), -1, pango_language_get_default(), breaks.data(),
                      int(breaks.size()));
  const char* at = text.data();
  for (const PangoLogAttr& place : breaks) {
    if (place.is_cursor_position) places.push_back(at - text.data());
    at = g_utf8_next_char(at);
  }
  return places;
}

TextStyle Smaller(TextStyle style, double share) {
  if (style.Wrap) style.Line *= share;
  style.Size *= share;
  style.Tracking *= share;
  return style;
}
}  // namespace

TextLayout::TextLayout(std::string text, const TextStyle& style) : text(std::move(text)), style(style) {}

void TextLayout::SetText(std::string value) {
  if (value == text) return;
  text = std::move(value);
  natural = fitted = nullptr;
}

void TextLayout::SetStyle(const TextStyle& value) {
  if (value == style) return;
  style = value;
  natural = fitted = nullptr;
}

// Nothing is dropped here, since FitInto compares the room with the one it fitted last.
void TextLayout::SetArea(const Box& value) {
  area = value;
}

Vector2 TextLayout::GetSize() const {
  return Natural().GetSize();
}

Vector2 TextLayout::GetSize(double width) const {
  // This replaces the cached fit, so the next Shown fits again if the area gives another room.
  return FitInto({width, TextBlock::ANY_WIDTH})->GetSize();
}

std::string TextLayout::Visible() const {
  if (!style.Masked) return text;
  std::string dots;
  // There is one place more than there are characters: "abc" has four places and gets three dots.
  for (std::size_t left = CaretPlaces(text).size(); left > 1; --left) dots += DOT;
  return dots;
}

const TextBlock& TextLayout::Natural() const {
  if (!natural || !natural->IsCurrent()) natural = TextBlock::Find(Visible(), style);
  return *natural;
}

const std::shared_ptr<const TextBlock>& TextLayout::FitInto(Vector2 room) const {
  const bool shrinks = style.Overflow == Overflow::Shrink;
  // Height counts only for wrapped text that shrinks. Otherwise it is made infinite, so that a
  // change of height alone causes no new fit.
  if (!shrinks || !style.Wrap) room.Y = TextBlock::ANY_WIDTH;
  if (fitted && fitted->IsCurrent() && room == fittedInto) return fitted;
  fittedInto = room;
  const Vector2 needed = Natural().GetSize();
  const bool fits = needed.X <= room.X + TOLERANCE && needed.Y <= room.Y + TOLERANCE;
  if (fits || (style.Overflow == Overflow::Spill && !style.Wrap)) return fitted = natural;
  return fitted = shrinks ? ShrinkInto(room) : TextBlock::Find(Visible(), style, room.X);
}

std::shared_ptr<const TextBlock> TextLayout::ShrinkInto(Vector2 room) const {
  const std::string shown = Visible();
  TextStyle whole = Natural().GetStyle();
  if (!style.Wrap) {
    // The text is wider than the room here, so the share is below 1: 150 of 200 units gives 0.75.
    // With 80 it would be 0.4, so half size is used and the block is told the width.
    const double share = room.X / Natural().GetSize().X;
    if (share < LEAST_SHRINK) return TextBlock::Find(shown, Smaller(whole, LEAST_SHRINK), room.X);
    return TextBlock::Find(shown, Smaller(whole, share));
  }
  const auto fits = [&](double share) {
    TextStyle spilling = Smaller(whole, share);
    // Trials spill, and their height and lines are checked here instead.
    spilling.Overflow = Overflow::Spill;
    const auto block = TextBlock::Find(shown, spilling, room.X);
    return block->GetSize().Y <= room.Y + TOLERANCE &&
           (style.MostLines <= 0 || int(block->GetLines().size()) <= style.MostLines);
  };
  if (fits(1)) return TextBlock::Find(shown, whole, room.X);
  // Each step halves the range, to 1/64 after five. If shares up to 0.8 fit, small goes 0.75,
  // 0.78125, 0.796875. It ends on a share that fitted, or on LEAST_SHRINK, which was never tried.
  double small = LEAST_SHRINK, large = 1;
  for (int step = 0; step < 5; ++step) {
    const double middle = (small + large) / 2;
    (fits(middle) ? small : large) = middle;
  }
  return TextBlock::Find(shown, Smaller(whole, small), room.X);
}

const TextBlock& TextLayout::Shown() const {
  return *FitInto(area.Size());
}

Vector2 TextLayout::Origin() const {
  const Vector2 size = Shown().GetSize();
  // The last term goes from the lower edge of the text to its upper one. In an area 100 high, a
  // text of 30 with a vertical share of 1 starts at 70 + 30, the top.
  return area.Corner() + (area.Size() - size) * ShareBefore(style.Align) + Vector2{0, size.Y};
}

void TextLayout::Draw(Painter& painter, const Tint& tint) const {
  const TextBlock& block = Shown();
  const Vector2 origin = Origin(), size = block.GetSize();
  const auto untinted = [](const Color& color) { return WHITE.WithOpacity(color.A); };
  const Tint opacity(untinted(tint.LowerLeft), untinted(tint.LowerRight), untinted(tint.UpperRight),
                     untinted(tint.UpperLeft));
  for (const auto& ink : block.GetInks()) {
    const bool colored = ink->GetPart() == TextInk::Part::Colored;
    // The pointer shares ownership of the block, not of the ink alone, so whoever keeps it keeps
    // the block alive too.
    painter.Draw(origin, std::shared_ptr<Artwork>(fitted, ink.get()), colored ? opacity : tint,
                 Box{0, -size.Y, size.X, size.Y});
  }
}

std::size_t TextLayout::ToShown(std::size_t offset) const {
  if (!style.Masked) return std::min(offset, Shown().GetText().size());
  const auto places = CaretPlaces(text);
  // Each dot has three bytes. With carets at 0, 1, 3 and 4, offset 3 is the third place and
  // becomes 6; offset 2, inside a character, also becomes 6.
  return DOT.size() * (std::ranges::lower_bound(places, std::min(offset, text.size())) - places.begin());
}

Box TextLayout::CaretAt(std::size_t offset) const {
  const TextBlock& block = Shown();
  const std::size_t shown = ToShown(offset);
  const TextBlock::Line& line = block.LineWith(shown);
  return Box{block.CaretAt(line, shown), line.Area.Y, 0, line.Area.Height}.Moved(Origin());
}

std::size_t TextLayout::OffsetAt(Vector2 point) const {
  const std::size_t shown = Shown().OffsetAt(point - Origin());
  // The way back from ToShown: 6 / 3 picks place 2, which is offset 3 in that example.
  return style.Masked ? CaretPlaces(text)[shown / DOT.size()] : shown;
}

std::vector<Box> TextLayout::BoxesOf(std::size_t from, std::size_t to) const {
  std::vector<Box> boxes = Shown().BoxesOf(ToShown(from), ToShown(to));
  for (Box& box : boxes) box = box.Moved(Origin());
  return boxes;
}

std::size_t TextLayout::After(std::size_t offset) const {
  // Offsets of a masked text refer to the real one, not to the dots; otherwise they refer to the
  // text without tags.
  const auto places = CaretPlaces(style.Masked ? text : Natural().GetText());
  const auto next = std::ranges::upper_bound(places, offset);
  return next == places.end() ? places.back() : *next;
}

std::size_t TextLayout::Before(std::size_t offset) const {
  const auto places = CaretPlaces(style.Masked ? text : Natural().GetText());
  // With places 0, 1, 3 and 4, both 2 and 3 lead back to 1. At 0 it stays there.
  const auto next = std::ranges::lower_bound(places, offset);
  return next == places.begin() ? 0 : *std::prev(next);
}

std::string TextLayout::LinkAt(Vector2 point) const {
  return Shown().LinkAt(point - Origin());
}
}  // namespace Engine
