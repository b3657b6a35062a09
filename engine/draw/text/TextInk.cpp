/*
 * Paints a few lines of a text block into atlas tiles, once for each scale asked for, and keeps
 * the pieces for later frames. At drives the work: Strokes turns runs into pixel positions, Extent
 * finds the area they cover, Paint cuts it into tiles and PaintTile fills each through a
 * TextSheet. Pixels count downward from the baseline of this ink's first line, while the finished
 * pieces are boxes in units with y upward.
 */
#include "engine/draw/text/TextInk.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/text/Font.h"
#include "engine/draw/text/TextSheet.h"

namespace Engine {
namespace {
// A tile of this width fits one atlas page with two pixels to spare.
constexpr int WIDEST = Atlas::PAGE_SIZE - 2;
// No screen shows more tiles of one line.
constexpr int MOST_TILES = 64;
// One text may be seen at a few scales in the same frame.
constexpr std::size_t MOST_SCALES = 3;
}  // namespace

// A run of letters and its origin in pixels: right from the text's left edge, down from the first baseline.
struct TextInk::Stroke {
  TextBlock::Run Run;
  double X, Y;
  PixelArea Around;  // from the highest to the lowest letters

  // Pango measures from the origin of the run with y downward, as pixels do here, so ink.y is
  // negative for letters above the baseline and is added to Y unchanged.
  PixelArea Extent(double scale) const {
    PangoRectangle ink;
    pango_glyph_string_extents(Run.Shaped->glyphs, Run.Shaped->item->analysis.font, &ink, nullptr);
    const double left = X + FromPango(ink.x) * scale, top = Y + FromPango(ink.y) * scale;
    return {left, top, left + FromPango(ink.width) * scale, top + FromPango(ink.height) * scale};
  }
  // Answers the area of a line through or under the letters, so far above their baseline.
  PixelArea Rule(double height, double scale) const {
    // An em of 20 at scale 2 gives 2.8, rounded to 3 pixels. An underline, at height -.12, then
    // begins 4.8 pixels below Y before rounding. Small text still gets a full pixel.
    const double thickness = std::max(1., std::round(Run.Em * .07 * scale)),
                 top = std::round(Y - height * Run.Em * scale);
    return {X, top, X + Run.Width * scale, top + thickness};
  }
  std::vector<PixelArea> Rules(double scale) const {
    std::vector<PixelArea> rules;
    if (Run.Look->Underlined) rules.push_back(Rule(-.12, scale));
    if (Run.Look->Struck) rules.push_back(Rule(.3, scale));
    return rules;
  }
};

// The result refers into painted, so it holds only until a call paints another scale or Forget is
// called.
const std::vector<Artwork::Piece>& TextInk::At(double pixelsPerUnit) {
  const auto known = std::ranges::find(painted, pixelsPerUnit, &Painted::Scale);
  if (known != painted.end()) return known->Pieces;
  // Drops the scale that was painted first, even if it was used last, since a hit does not reorder
  // the list.
  if (painted.size() >= MOST_SCALES) painted.erase(painted.begin());
  block.KeepNear(*this);
  return painted.emplace_back(pixelsPerUnit, Paint(pixelsPerUnit)).Pieces;
}

Box TextInk::GetExtent() const {
  const TextBlock::Line &first = block.GetLines()[firstLine],
                        &last = block.GetLines()[firstLine + lineCount - 1];
  const double reach = block.GetStyle().Size;  // letters may stand out of their line
  return Box::FromEdges(0, last.Area.Bottom(), block.GetSize().X, first.Area.Top()).Grown(reach);
}

std::vector<TextInk::Stroke> TextInk::Strokes(double scale) const {
  std::vector<Stroke> strokes;
  const double middle = Font::MiddleOf(block.GetStyle().Family);
  const std::span lines = std::span(block.GetLines()).subspan(firstLine, lineCount);
  // Rows count from the first line of this ink, not of the block: baselines at -20 and -48 at
  // scale 1.5 give rows 0 and 42.
  for (const TextBlock::Line& line : lines) {
    // Baselines stand on whole pixels, or letters would be blurred.
    const double row = std::round((lines.front().Baseline - line.Baseline) * scale);
    for (const TextBlock::Run& run : block.RunsOf(line)) {
      const double x = (line.Area.X + run.X) * scale,
                   raise = run.Look->Raise ? run.Look->Raise->Units + run.Look->Raise->Share * run.Em : 0;
      // Raised letters have a smaller y. The band around them is 1.2 em high whatever the letters:
      // an em of 20 at scale 2 makes half 24 and the band 48 pixels.
      const double y = row - raise * scale, center = y - middle * run.Em * scale, half = .6 * run.Em * scale;
      strokes.push_back({run, x, y, {x, center - half, x + run.Width * scale, center + half}});
    }
  }
  return strokes;
}

// A run with opacity 0 is taken by neither part, yet its marker is still painted.
bool TextInk::Takes(const TextBlock::Run& run) const {
  return run.Look->Opacity > 0 && run.HasOwnColors() == (part == Part::Colored);
}

PixelArea TextInk::Extent(const std::vector<Stroke>& strokes, double scale) const {
  PixelArea whole;
  for (const Stroke& stroke : strokes) {
    // The coloured part paints the markers of tinted runs too, so they must widen the area before
    // Takes turns the run away.
    if (part == Part::Colored && stroke.Run.Look->Marker) whole.Add(stroke.Around);
    if (!Takes(stroke.Run)) continue;
    whole.Add(stroke.Extent(scale));
    for (const PixelArea& rule : stroke.Rules(scale)) whole.Add(rule);
  }
  // The edges become whole numbers, so TextSheet can turn them into int without loss.
  return {std::floor(whole.Left) - 1, std::floor(whole.Top) - 1, std::ceil(whole.Right) + 1,
          std::ceil(whole.Bottom) + 1};
}

std::vector<Artwork::Piece> TextInk::Paint(double scale) const {
  const std::vector<Stroke> strokes = Strokes(scale);
  const PixelArea whole = Extent(strokes, scale);
  const double baseline = block.GetLines()[firstLine].Baseline,
               end = std::min(whole.Right, whole.Left + MOST_TILES * WIDEST);
  std::vector<Piece> pieces;
  // If WIDEST were 1000, an area 2300 pixels wide would give tiles of 1000, 1000 and 300.
  for (double left = whole.Left; left < end; left += WIDEST) {
    const PixelArea tile{left, whole.Top, std::min(left + WIDEST, end), whole.Bottom};
    const double width = tile.Right - left, height = tile.Bottom - tile.Top;
    // Turns y upward again: with the baseline at -20, a tile that ends 12 pixels below it at scale
    // 2 has its lower edge at -26.
    const Box area{left / scale, baseline - tile.Bottom / scale, width / scale, height / scale};
    pieces.push_back({area, PaintTile(strokes, tile, scale)});
  }
  return pieces;
}

PatchRef TextInk::PaintTile(const std::vector<Stroke>& strokes, const PixelArea& tile, double scale) const {
  const bool colored = part == Part::Colored;
  TextSheet sheet(tile, scale, colored);
  // All markers come before any letters, or the marker of one run could cover letters that reach
  // over from its neighbour.
  for (const Stroke& stroke : strokes)
    if (colored && stroke.Run.Look->Marker) sheet.Fill(stroke.Around, *stroke.Run.Look->Marker);
  for (const Stroke& stroke : strokes) {
    // Letters may reach out of their run, so it is skipped only when it is more than an em away
    // from the tile.
    const bool outside = stroke.Around.Right + stroke.Run.Em * scale < tile.Left ||
                         stroke.Around.Left - stroke.Run.Em * scale > tile.Right;
    if (outside || !Takes(stroke.Run)) continue;
    const Color ink = stroke.Run.Look->Ink.value_or(WHITE) * WHITE.WithOpacity(stroke.Run.Look->Opacity);
    sheet.Write(stroke.Run, stroke.X, stroke.Y, ink);
    for (const PixelArea& rule : stroke.Rules(scale)) sheet.Fill(rule, ink);
  }
  return Atlas::Add(int(tile.Right - tile.Left), int(tile.Bottom - tile.Top), sheet.Pixels());
}
}  // namespace Engine
