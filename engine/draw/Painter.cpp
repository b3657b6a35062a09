/*
 * Turns each call into records of the drawing: corners with a place, a picture share and a colour,
 * and strokes that paint in the order of the calls. Every face goes through AddFace, which claims
 * the corners pushed last, so no others may be pushed in between. Bordered pictures and blurred
 * shadows are split into nine parts by Divide and ForEachPart. Those parts share one Around, over
 * which the tint is spread.
 */
#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>

#include "engine/draw/Cut.h"
#include "engine/draw/pictures/IconArtwork.h"
#include "engine/draw/pictures/Soft.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/draw/pictures/Texture.h"

namespace Engine {
namespace {
constexpr Box WHOLE{0, 0, 1, 1};

Tint operator*(const Tint& tint, const Color& color) {
  return {tint.LowerLeft * color, tint.LowerRight * color, tint.UpperRight * color, tint.UpperLeft * color};
}

// A length cut into three stretches, of which the outer ones keep their size, and the cuts through the
// picture that is laid over it.
struct Thirds {
  std::array<double, 4> At, Share;
};

Thirds Divide(double start, double length, double low, double high, double sourceStart, double sourceLength,
              double sourceLow, double sourceHigh) {
  // Outer stretches that don't fit shrink together: 20 and 30 on a length of 25 give 0.5, so both
  // cuts fall at 10 and the middle vanishes. The cuts through the picture stay, so its corners are
  // squeezed, not cropped.
  const double fit = low + high > length ? length / (low + high) : 1;
  return {{start, start + low * fit, start + length - high * fit, start + length},
          {sourceStart, sourceStart + sourceLow, sourceStart + sourceLength - sourceHigh,
           sourceStart + sourceLength}};
}

template <typename Add>
void ForEachPart(const Thirds& across, const Thirds& up, Add add) {
  for (int y = 0; y < 3; ++y) {
    for (int x = 0; x < 3; ++x) {
      const Box area = Box::FromEdges(across.At[x], up.At[y], across.At[x + 1], up.At[y + 1]);
      const Box share = Box::FromEdges(across.Share[x], up.Share[y], across.Share[x + 1], up.Share[y + 1]);
      // Missing borders and a squeezed-out middle leave parts without size. DrawCutout and ShareOf
      // divide by a part's size, so these must not reach them.
      if (!area.IsEmpty()) add(area, share);
    }
  }
}

// Calls `add` for what of a box lies outside the hole, in up to four boxes.
template <typename Add>
void ForEachOutside(const Box& box, const Box& hole, Add add) {
  const Box hidden = box.Intersection(hole);
  if (hidden.IsEmpty()) return add(box);
  // The strips below and above take the full width, those at the sides only the height of the
  // hidden part. So none overlap, and a translucent colour isn't laid on twice.
  for (const Box& part : {Box::FromEdges(box.Left(), box.Bottom(), box.Right(), hidden.Bottom()),
                          Box::FromEdges(box.Left(), hidden.Top(), box.Right(), box.Top()),
                          Box::FromEdges(box.Left(), hidden.Bottom(), hidden.Left(), hidden.Top()),
                          Box::FromEdges(hidden.Right(), hidden.Bottom(), box.Right(), hidden.Top())}) {
    if (!part.IsEmpty()) add(part);
  }
}

// Answers which part of the picture belongs to a part of the area, when `share` belongs to all of it.
Box ShareOf(const Box& part, const Box& area, const Box& share) {
  // In an area 10 wide with a share from 0.2 to 0.6, the part from 5 to 10 gets 0.4 to 0.6.
  const Vector2 scale{share.Width / area.Width, share.Height / area.Height};
  const Vector2 corner = share.Corner() + (part.Corner() - area.Corner()) * scale;
  return {corner.X, corner.Y, part.Width * scale.X, part.Height * scale.Y};
}

// Answers what is seen of a picture that fills a place and keeps its proportions: its middle.
Box CropTo(Vector2 place, const Box& picture) {
  // The larger ratio makes the picture cover the place both ways. A place of 200 by 100 shows 100
  // by 50 of a picture of 100 by 100, from 25 up.
  const Vector2 seen = place / std::max(place.X / picture.Width, place.Y / picture.Height);
  const Vector2 corner = picture.Center() - seen / 2;
  return {corner.X, corner.Y, seen.X, seen.Y};
}
}  // namespace

void Painter::Fill(const Box& area, const Color& color, double radius) {
  Draw(area, Shape{.Fill = color, .Radius = radius});
}

void Painter::Draw(const Box& area, const Shape& shape, const Tint& tint) {
  if (area.IsEmpty()) return;
  if (shape.Under.Shade.A > 0) DrawShadow(area, shape, tint.At(.5, .5));

  Drawing::Face face{.Boxed = true, .Around = area, .Radius = shape.Radius};
  if (shape.Blend.Round) {
    face.Source = FindRoundBlend(shape.Blend);
    AddQuad(face, area, WHOLE, tint);
    // The last quad carries only fill and border, so the blend's picture must leave the face
    // first.
    face.Source = PatchRef();
  } else if (!shape.Blend.Stops.empty()) {
    DrawBlend(face, shape.Blend, tint);
  }

  // Over stops the fill is clear. The last quad then has just the border to show, and AddQuad
  // drops it when there is none.
  const Color fill = shape.Blend.Stops.empty() ? shape.Fill : CLEAR;
  if (shape.Border > 0 && shape.Line.A > 0) {
    face.Border = shape.Border;
    // A face has one line colour for all its corners, so a tint of several colours counts by its
    // middle.
    face.Line = shape.Line * tint.At(.5, .5);
  }
  AddQuad(face, area, WHOLE, tint * fill);
}

void Painter::Draw(const Box& area, const Sprite& sprite, const Tint& tint, double radius, double part) {
  const Sprite::Content& content = sprite.GetContent();
  if (const Cutout* cutout = std::get_if<Cutout>(&content)) DrawCutout(area, *cutout, tint, radius, part);
  if (const Icon* icon = std::get_if<Icon>(&content)) DrawIcon(area, *icon, tint, part);
  if (const auto* shape = std::get_if<std::shared_ptr<const Shape>>(&content)) {
    // A shape is made narrower and keeps its own rounding, whereas a cutout is cut off at `part`.
    Draw({area.X, area.Y, area.Width * part, area.Height}, **shape, tint);
  }
}

void Painter::Draw(const Box& area, const std::shared_ptr<Texture>& texture, const Tint& tint, double radius,
                   double part) {
  if (texture) DrawCutout(area, {texture}, tint, radius, part);
}

void Painter::DrawQuad(const std::array<Vector2, 4>& corners, const std::shared_ptr<Texture>& texture,
                       const Color& tint) {
  if (!texture || tint.A <= 0) return;
  for (std::size_t i = 0; i < corners.size(); ++i)
    drawing.corners.push_back({corners[i], QUAD_SHARES[i], tint});
  const auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X, corners[3].X});
  const auto [bottom, top] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y, corners[3].Y});
  AddFace({.Source = texture, .Around = Box::FromEdges(left, bottom, right, top)}, 4);
}

void Painter::Draw(Vector2 at, std::shared_ptr<Artwork> artwork, const Color& tint) {
  Draw(at, std::move(artwork), tint, WHOLE);
}

void Painter::Draw(Vector2 at, std::shared_ptr<Artwork> artwork, const Tint& tint, const Box& extent) {
  if (!artwork || tint.IsClear()) return;
  drawing.strokes.push_back(Drawing::Ink{std::move(artwork), at, tint, extent.IsEmpty() ? WHOLE : extent});
}

void Painter::AddQuad(const Drawing::Face& face, const Box& area, const Box& share, const Tint& tint) {
  // A clear tint alone is no reason to leave: a box with just a border comes here with a clear
  // fill.
  if (tint.IsClear() && face.Line.A <= 0) return;
  const auto add = [&](double x, double y, double shareX, double shareY) {
    // Measured by the whole face, so that a tint runs on from part to part: one from 50 to 100 in
    // a face 100 wide takes it at 0.5 and 1.
    const double across = (x - face.Around.X) / face.Around.Width,
                 up = (y - face.Around.Y) / face.Around.Height;
    // Shares count from below and texture coordinates from the top, hence 1 - shareY.
    drawing.corners.push_back({{x, y}, {shareX, 1 - shareY}, tint.At(across, up)});
  };
  add(area.Left(), area.Bottom(), share.Left(), share.Bottom());
  add(area.Right(), area.Bottom(), share.Right(), share.Bottom());
  add(area.Right(), area.Top(), share.Right(), share.Top());
  add(area.Left(), area.Top(), share.Left(), share.Top());
  AddFace(face, 4);
}

void Painter::AddFace(Drawing::Face face, int corners) {
  face.Count = corners;
  // With 12 corners in the list, 4 of them new, the face begins at 8.
  face.First = int(drawing.corners.size()) - corners;
  drawing.strokes.push_back(std::move(face));
}

void Painter::DrawShadow(const Box& area, const Shape& shape, const Color& tint) {
  const Shadow& shadow = shape.Under;
  const Box fallen = area.Moved({0, -shadow.Fall});
  const Color color = shadow.Shade * tint;
  if (shadow.Blur <= 0) return Fill(fallen, color, shape.Radius);

  const SoftBox soft = FindSoftBox(area.Size(), shape.Radius, shadow.Blur);
  const Box spread = fallen.Grown(soft.Spread);
  const Vector2 corner = soft.Corner, share = soft.CornerShare;
  const Thirds across = Divide(spread.X, spread.Width, corner.X, corner.X, 0, 1, share.X, share.X);
  const Thirds up = Divide(spread.Y, spread.Height, corner.Y, corner.Y, 0, 1, share.Y, share.Y);
  const Drawing::Face face{.Source = soft.Pixels, .Around = spread};
  // A shadow is seen around its shape, not through it; most of its pixels need not be drawn. The corners
  // reach in by 0.3 of the radius.
  const Box hidden = area.Grown(-.3 * shape.Radius - 1);
  // A round corner cuts the diagonal at about 0.293 of the radius from either side, so a box drawn
  // in by 0.3 stays within the shape. A radius of 20 draws it in by 7, one unit of that to spare.
  ForEachPart(across, up, [&](const Box& part, const Box& source) {
    ForEachOutside(part, hidden,
                   [&](const Box& seen) { AddQuad(face, seen, ShareOf(seen, part, source), color); });
  });
}

// The colours of a gradient change evenly between two stops, so each such stretch is a polygon of its own.
void Painter::DrawBlend(const Drawing::Face& face, const Gradient& blend, const Tint& tint) {
  const Box& area = face.Around;
  const Vector2 from = area.Corner() + blend.From * area.Size(), way = (blend.To - blend.From) * area.Size();
  // When both ends coincide, this keeps the division finite, and the share is 0 everywhere.
  const double square = std::max(Dot(way, way), 1e-9);
  const auto share = [&](Vector2 point) { return Dot(point - from, way) / square; };
  const std::vector<Vector2> whole{
      area.Corner(), {area.Right(), area.Bottom()}, {area.Right(), area.Top()}, {area.Left(), area.Top()}};
  std::vector<Vector2> above, part;
  const std::size_t count = blend.Stops.size();
  // One round more than there are stops. In the first and the last, low and high are the same
  // stop, whose shade runs on to the edge: stops at 0.2 and 0.8 give three stretches. There must
  // be a stop, which Draw checks.
  for (std::size_t i = 0; i <= count; ++i) {
    const Gradient::Stop &low = blend.Stops[i ? i - 1 : 0], &high = blend.Stops[std::min(i, count - 1)];
    const double length = high.At - low.At;
    // A constant 1 cuts nothing off, for the first stretch here and for the last one below.
    Cut(whole, [&](Vector2 point) { return i ? share(point) - low.At : 1; }, above);
    Cut(above, [&](Vector2 point) { return i < count ? high.At - share(point) : 1; }, part);
    if (part.size() < 3) continue;
    for (Vector2 point : part) {
      const double along = length > 0 ? (share(point) - low.At) / length : 0;
      const Vector2 inside = (point - area.Corner()) * Vector2{1 / area.Width, 1 / area.Height};
      drawing.corners.push_back(
          {point, {}, Mix(low.Shade, high.Shade, float(along)) * tint.At(inside.X, inside.Y)});
    }
    AddFace(face, int(part.size()));
  }
}

void Painter::DrawCutout(const Box& area, const Cutout& cutout, const Tint& tint, double radius,
                         double part) {
  const double width = cutout.Source->GetWidth(), height = cutout.Source->GetHeight();
  if (area.IsEmpty() || width <= 0 || part <= 0) return;
  const Edges& edges = cutout.Borders;
  Box source = cutout.Part.IsEmpty() ? Box{0, 0, width, height} : cutout.Part;
  // With borders the picture is stretched between them. Without, it keeps its proportions and
  // loses what overhangs.
  if (edges == Edges{}) source = CropTo(area.Size(), source);
  // A border counts as units on the area and as pixels in the picture: 16 of a picture 64 wide
  // stay 16 units and take a share of 0.25.
  const Thirds across = Divide(area.X, area.Width, edges.Left, edges.Right, source.X / width,
                               source.Width / width, edges.Left / width, edges.Right / width);
  const Thirds up = Divide(area.Y, area.Height, edges.Bottom, edges.Top, source.Y / height,
                           source.Height / height, edges.Bottom / height, edges.Top / height);
  const double end = area.X + area.Width * part;
  const Drawing::Face face{.Source = cutout.Source, .Boxed = true, .Around = area, .Radius = radius};
  ForEachPart(across, up, [&](Box shown, Box share) {
    // Shown up to 50, a part from 20 to 80 keeps half. Its share shrinks alike, so the picture is
    // cut, not squeezed, while the face stays whole and holds rounding and tint in place.
    const double kept = std::clamp((end - shown.X) / shown.Width, 0., 1.);
    shown.Width *= kept;
    share.Width *= kept;
    if (kept > 0) AddQuad(face, shown, share, tint);
  });
}

void Painter::DrawIcon(const Box& area, const Icon& icon, const Tint& tint, double part) {
  const double size = std::min(area.Width, area.Height);
  if (size <= 0) return;
  const Vector2 at = area.Center() - Vector2{size, size} / 2;
  Draw(at, std::make_shared<IconArtwork>(icon.CodePoint, size, part), tint, {0, 0, size, size});
}
}  // namespace Engine
