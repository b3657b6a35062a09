/*
 * Turns drawings, solids and specks into one batch of vertices, indices and runs. Begin empties
 * the batch, the Draw calls append to it in order, and Finish hands it to DrawBatch. A drawing's
 * faces and inks become a polygon in pixels, which Add cuts by the clip and splits into triangles,
 * while solids and specks write their vertices directly and ignore the clip. The members toPixels
 * and coat hold for the drawing at hand, and polygon, cut and rest are buffers that the steps
 * share, so their order matters.
 */
#include "engine/draw/Renderer.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Cut.h"
#include "engine/draw/Painter.h"
#include "engine/draw/pictures/Artwork.h"
#include "engine/draw/pictures/Surface.h"
#include "engine/draw/pictures/Texture.h"

namespace Engine {
namespace {
constexpr double WHITE_TEXEL = Atlas::WHITE_SPOT / 2. / Atlas::PAGE_SIZE;

// Red takes the lowest byte and alpha the highest. Adding .5 rounds to the nearest: a channel of
// .5 gives 128. Without the clamp a value above 1 would spill into the next channel.
std::uint32_t Packed(const Color& color) {
  const auto channel = [](float value) { return std::uint32_t(std::clamp(value, 0.f, 1.f) * 255 + .5f); };
  return channel(color.R) | channel(color.G) << 8 | channel(color.B) << 16 | channel(color.A) << 24;
}

// A Source holds its page by reference, so the empty page has to outlive the call that answers it.
const std::shared_ptr<Surface> NO_PAGE;

// Texts and icons are not drawn anew while something grows or shrinks a little, but for each doubling.
double Sharpness(double scale) {
  constexpr double SOFT = 1.1;
  // From above .55 up to 1.1 the answer is 1, which the formula would give too. A scale of 1.5
  // gives 2, 3 gives 4, and .5 gives .5.
  return scale > SOFT / 2 && scale <= SOFT ? 1 : std::exp2(std::ceil(std::log2(scale / SOFT)));
}

constexpr double LARGE = 64;

// Answers what of a box lies within its border and round corners, in whole pixels, so that the inside and the
// edge meet without a seam.
Box InnerOf(Vector2 middle, const Rounding& round) {
  constexpr double NEAR = .01;
  // A round corner's arc comes within .293 of the radius to both sides at its diagonal, so .3 lies
  // inside it. With a half width of 100, a radius of 20 and no border the edge is 5.99: around a
  // middle of 200 the inside goes from 106 to 294. NEAR keeps a rounding error from costing a
  // whole pixel.
  const double edge = .3 * round.Radius + std::max(round.Border, 0.f) - NEAR;
  const double width = round.HalfWidth - edge, height = round.HalfHeight - edge;
  return Box::FromEdges(std::ceil(middle.X - width), std::ceil(middle.Y - height),
                        std::floor(middle.X + width), std::floor(middle.Y + height));
}

// Tells whether a point lies on an end of a stretch: -1 at its beginning, 1 at its end, otherwise 0.
double Outside(double at, double from, double to) {
  constexpr double NEAR = 1e-6;
  return std::abs(at - from) < NEAR ? -1 : std::abs(at - to) < NEAR ? 1 : 0;
}
}  // namespace

// The view is set before SetClip, which reckons in its pixels. AddBoxed calls this in the middle
// of a drawing with the renderer's own view, so toPixels, coat and polygon must stay untouched
// here. Parts keeps one entry, for AddRun reads the last.
void Renderer::Begin(const View& next) {
  view = next;
  batch.Vertices.clear();
  batch.LookVertices.clear();
  batch.Indices.clear();
  batch.Runs.clear();
  batch.Parts.assign(1, {});
  held.clear();
  SetClip({});
}

void Renderer::Finish() {
  DrawBatch(batch, view);
}

// A surface is listed once for each run that uses it, so it can appear repeatedly. The runs keep
// their pages alive until the next Begin.
std::vector<Surface*> Renderer::GetSurfaces() const {
  std::vector<Surface*> surfaces;
  for (const Run& run : batch.Runs) {
    if (run.Page) surfaces.push_back(run.Page.get());
    if (run.With.Of) std::ranges::copy(run.With.GetSurfaces(), std::back_inserter(surfaces));
  }
  return surfaces;
}

void Renderer::Draw(const Drawing& drawing, const Place& place, const Region& region, double opacity) {
  Draw(drawing, place, region, Coat{WHITE.WithOpacity(float(std::min(opacity, 1.)))});
}

void Renderer::Draw(const Drawing& drawing, const Place& place, const Region& region, const Coat& next) {
  if (next.Shade.A <= 0 || region.IsEmpty()) return;
  const double scale = view.PixelsPerUnit;
  // Takes the drawing's units straight to pixels of the view. With 2 pixels per unit, a view
  // corner at 10, 0 and an origin at 15, 5, the drawing begins at pixel 10, 10.
  toPixels = {(place.Origin - view.Corner) * scale, place.Right * scale, place.Up * scale};
  // A plane that is seen from its edge shows nothing.
  if (std::abs(toPixels.Right.X * toPixels.Up.Y - toPixels.Right.Y * toPixels.Up.X) < 1e-9) return;
  coat = next;
  if (region != clip) SetClip(region);
  // Marks where this drawing begins, so that AddRun doesn't join its first run to the one before.
  batch.Parts.push_back(batch.GetEnd());

  for (const auto& stroke : drawing.strokes) {
    if (const auto* face = std::get_if<Drawing::Face>(&stroke)) {
      DrawFace(drawing, *face);
    } else {
      DrawInk(std::get<Drawing::Ink>(stroke));
    }
  }
  // Premultiplied reads the coat for solids and specks too, so it must not outlast its drawing.
  coat = {};
}

// A solid's outline is smoothed by a seam, a pixel wide, that fades outward.
void Renderer::Draw(const Solid& solid, const Engine::Finish& finish, const Color& color) {
  // Sees comes last, since it looks for the least and greatest of the points, and there must be
  // some.
  if (solid.Triangles.empty() || color.A <= 0 || !Sees(solid)) return;
  batch.Parts.push_back(batch.GetEnd());
  const std::uint32_t fill = Packed(Premultiplied(color));
  const auto first = std::uint32_t(batch.LookVertices.size());
  const std::size_t indices = batch.Indices.size();
  for (const SolidPoint& point : solid.Points) {
    const Vector2 at = (point.At - view.Corner) * view.PixelsPerUnit;
    const float u = float(point.Texel.X), v = float(point.Texel.Y);
    batch.LookVertices.push_back({{float(at.X), float(at.Y), u, v, 0, 0, {}, fill, 0},
                                  u,
                                  v,
                                  float(point.Normal.X),
                                  float(point.Normal.Y),
                                  float(point.Normal.Z),
                                  float(point.Shrink)});
  }
  for (const auto& triangle : solid.Triangles)
    for (const int corner : triangle) batch.Indices.push_back(first + corner);
  for (const auto& [from, to] : solid.Outline) {
    // The outline runs counter-clockwise, so outward is to the right: along 1, 0 it is 0, -1. The
    // direction has length 1 and is added to pixels, which makes the seam one pixel wide at
    // whatever scale. Fill 0 is transparent when premultiplied.
    const Vector2 along = (solid.Points[to].At - solid.Points[from].At).Normalised();
    const auto outer = std::uint32_t(batch.LookVertices.size());
    for (const int end : {from, to}) {
      LookVertex faded = batch.LookVertices[first + end];
      faded.Flat.X += float(along.Y);
      faded.Flat.Y -= float(along.X);
      faded.Flat.Fill = 0;
      batch.LookVertices.push_back(faded);
    }
    batch.Indices.insert(batch.Indices.end(),
                         {first + from, outer, outer + 1, first + from, outer + 1, first + to});
  }
  // Pushed without AddRun, so it stays a run of its own. The count includes the seam: two
  // triangles with four outline edges make 6 + 24 indices.
  batch.Runs.push_back({.Is = Run::Kind::Look, .Count = int(batch.Indices.size() - indices), .With = finish});
}

void Renderer::Draw(const std::vector<Speck>& specks, const Engine::Finish& finish) {
  if (specks.empty()) return;
  batch.Parts.push_back(batch.GetEnd());
  for (const Speck& speck : specks) {
    const std::uint32_t fill = Packed(Premultiplied(speck.Shade));
    const auto first = std::uint32_t(batch.LookVertices.size());
    for (std::size_t i = 0; i < speck.Corners.size(); ++i) {
      const Vector2 at = (speck.Corners[i] - view.Corner) * view.PixelsPerUnit;
      const float u = float(QUAD_SHARES[i].X), v = float(QUAD_SHARES[i].Y);
      batch.LookVertices.push_back({{float(at.X), float(at.Y), u, v, 0, 0, {}, fill, 0}, u, v});
    }
    batch.Indices.insert(batch.Indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
  }
  // One run draws all specks of the call: 100 of them take 400 vertices and 600 indices.
  batch.Runs.push_back({.Is = Run::Kind::Look, .Count = 6 * int(specks.size()), .With = finish});
}

// Turns the region's sides into edges in pixels, whose Side() is positive within. The side from 0,
// 0 to 10, 0 gets the inward direction 0, 1, so a point at 3, 2 has 2. This needs corners that run
// counter-clockwise around a convex region. Without corners nothing is cut.
void Renderer::SetClip(const Region& region) {
  clip = region;
  edges.clear();
  const std::vector<Vector2>& corners = clip.Corners();
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Vector2 from = (corners[i] - view.Corner) * view.PixelsPerUnit;
    const Vector2 to = (corners[(i + 1) % corners.size()] - view.Corner) * view.PixelsPerUnit;
    const Vector2 inward = Vector2{from.Y - to.Y, to.X - from.X}.Normalised();
    edges.push_back({inward, -Dot(inward, from)});
  }
}

// No patch means the middle of the atlas's white spot, with no size, so that all corners read the
// same texel. Otherwise pixels become shares: X 256 and Width 128 on a page of 1024 give .25 and
// .125. The page is held by reference, so the patch must outlive the answer.
Renderer::Source Renderer::SourceOf(const PatchRef& patch) {
  if (!patch) return {NO_PAGE, true, {WHITE_TEXEL, WHITE_TEXEL}, {}};
  const Vector2 perPixel{1. / patch->Page->GetWidth(), 1. / patch->Page->GetHeight()};
  return {patch->Page, !patch->Alone, Vector2{double(patch->X), double(patch->Y)} * perPixel,
          Vector2{double(patch->Width), double(patch->Height)} * perPixel};
}

Renderer::Source Renderer::SourceOf(const std::shared_ptr<Texture>& texture) {
  return {texture->GetSurface(), false, {}, {1, 1}};
}

void Renderer::DrawFace(const Drawing& drawing, const Drawing::Face& face) {
  const Source source = std::visit([](const auto& given) { return SourceOf(given); }, face.Source);
  // Without a page only the white source goes on, which is marked as shared. A texture that has no
  // surface is left out.
  if ((!source.Page && !source.Shared) || !Sees(face.Around)) return;
  if (const auto* patch = std::get_if<PatchRef>(&face.Source); patch && *patch) held.push_back(*patch);
  const Vector2 scale{toPixels.Right.Length(), toPixels.Up.Length()}, middle = face.Around.Center();
  const Drawing::Corner* corners = &drawing.corners[face.First];
  // The edge of a box is smoothed half a pixel outward too; its picture goes on there.
  const Vector2 grow{.5 / scale.X, .5 / scale.Y};
  Vector2 shareX, shareY;
  if (face.Boxed && source.Size.X > 0) {
    // How far the picture moves per unit, for the corners that are pushed outward below. It counts
    // on corner 1 lying beside corner 0, and corner 3 above it. A picture across 100 units, at 2
    // pixels per unit, grows by .25 and ends at share 1.0025.
    shareX = (corners[1].Share - corners[0].Share) / (corners[1].At.X - corners[0].At.X);
    shareY = (corners[3].Share - corners[0].Share) / (corners[3].At.Y - corners[0].At.Y);
  }
  polygon.clear();
  for (int i = 0; i < face.Count; ++i) {
    const Drawing::Corner& corner = corners[i];
    Vector2 more;
    if (face.Boxed) {
      more = Vector2{Outside(corner.At.X, face.Around.Left(), face.Around.Right()),
                     Outside(corner.At.Y, face.Around.Bottom(), face.Around.Top())} *
             grow;
    }
    const Vector2 at = corner.At + more, share = corner.Share + shareX * more.X + shareY * more.Y;
    polygon.push_back({toPixels.Outward(at), source.Start + share * source.Size, (at - middle) * scale,
                       Premultiplied(corner.Shade)});
  }

  Rounding round;
  if (face.Boxed) {
    const double least = std::min(scale.X, scale.Y), halfWidth = face.Around.Width / 2 * scale.X,
                 halfHeight = face.Around.Height / 2 * scale.Y;
    // All in pixels. The radius is held to half the shorter side, so that the arcs don't overlap.
    // The shader blends from line to fill at the border's depth; a border of 0 would still tint
    // the outermost pixels with the line, and -100 puts that blend far outside the box.
    round = {float(halfWidth), float(halfHeight),
             float(std::min({face.Radius * least, halfWidth, halfHeight})),
             face.Border > 0 ? float(face.Border * least) : -100};
  }
  const Color line = Premultiplied(face.Line);
  // Only an upright box of mere colour is split, as the inside is cut along whole pixels and drawn
  // without texture or rounding. Others get an empty inside and go to Add whole.
  const Box inner = source.Page || coat.Of || !IsUpright() ? Box() : InnerOf(toPixels.Outward(middle), round);
  if (std::min(inner.Width, inner.Height) < LARGE)
    Add(source, round, line);
  else
    AddBoxed(source, round, line, inner);
}

bool Renderer::IsUpright() const {
  return toPixels.Right.Y == 0 && toPixels.Up.X == 0 && toPixels.Right.X > 0 && toPixels.Up.Y > 0;
}

// Asks whether a single edge has all four corners beyond it. So a turned box near a corner of the
// view can count as seen though it isn't, which costs some drawing but loses nothing.
bool Renderer::Sees(const Box& area) const {
  const Vector2 corners[] = {toPixels.Outward(area.Corner()), toPixels.Outward({area.Right(), area.Bottom()}),
                             toPixels.Outward({area.Right(), area.Top()}),
                             toPixels.Outward({area.Left(), area.Top()})};
  static constexpr double NEAR = .01;  // what only touches an edge would reach in with its soft one
  const auto beyond = [&](const Edge& edge) {
    return std::ranges::all_of(corners, [&](Vector2 corner) { return edge.Side(corner) < NEAR; });
  };
  const Edge sides[] = {
      {{1, 0}, 0}, {{-1, 0}, double(view.Width)}, {{0, 1}, 0}, {{0, -1}, double(view.Height)}};
  return std::ranges::none_of(sides, beyond) && std::ranges::none_of(edges, beyond);
}

bool Renderer::Sees(const Solid& solid) const {
  const auto [left, right] =
      std::ranges::minmax(solid.Points, {}, [](const SolidPoint& point) { return point.At.X; });
  const auto [bottom, top] =
      std::ranges::minmax(solid.Points, {}, [](const SolidPoint& point) { return point.At.Y; });
  const double seam = 1 / view.PixelsPerUnit;
  return Box::FromEdges(left.At.X, bottom.At.Y, right.At.X, top.At.Y).Grown(seam).Overlaps(view.GetArea());
}

void Renderer::DrawInk(const Drawing::Ink& ink) {
  const Box extent = ink.What->GetExtent();
  if (!extent.IsEmpty() && !Sees(extent.Moved(ink.At))) return;
  // How much the place itself enlarges, without the view's own scale. Enlarged 1.5 times, the
  // artwork is asked for twice the view's pixels per unit.
  const double scale = std::max(toPixels.Right.Length(), toPixels.Up.Length()) / view.PixelsPerUnit;
  for (const Artwork::Piece& piece : ink.What->At(view.PixelsPerUnit * Sharpness(scale))) {
    if (!piece.Pixels || !Sees(piece.Area.Moved(ink.At))) continue;
    DrawPiece(ink, piece.Area, piece.Pixels);
    held.push_back(piece.Pixels);
  }
}

void Renderer::DrawPiece(const Drawing::Ink& ink, const Box& area, const PatchRef& patch) {
  const Source source = SourceOf(patch);
  const bool exact = std::abs(area.Width * toPixels.Right.X - patch->Width) < .01 &&
                     std::abs(area.Height * toPixels.Up.Y - patch->Height) < .01;
  Vector2 shift;
  if (exact && IsUpright()) {
    const Vector2 corner = toPixels.Outward(ink.At + area.Corner());
    // When texels and pixels match one to one, whole pixels keep the picture from blurring: a
    // corner at 10.3, 20.6 is shifted by -.3, .4.
    shift = Vector2{std::round(corner.X), std::round(corner.Y)} - corner;
  }
  polygon.clear();
  for (Vector2 share : {Vector2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
    const Vector2 at = area.Corner() + share * area.Size(), inside = at - ink.Extent.Corner();
    // The shade is looked up by the place within the ink's whole extent, so a gradient runs on
    // across the pieces. The texel below counts from the top, hence 1 - share.Y.
    const Color shade = ink.Shades.At(inside.X / ink.Extent.Width, inside.Y / ink.Extent.Height);
    const Vector2 texel = source.Start + Vector2{share.X, 1 - share.Y} * source.Size;
    polygon.push_back({toPixels.Outward(ink.At + at) + shift, texel, {}, Premultiplied(shade)});
  }
  Add(source, {}, CLEAR);
}

Color Renderer::Premultiplied(const Color& color) const {
  const Color shaded = color * coat.Shade;
  return {shaded.R * shaded.A, shaded.G * shaded.A, shaded.B * shaded.A, shaded.A};
}

// Within its edge a box is just colour. That is most of a large box, and drawn much faster by itself.
void Renderer::AddBoxed(const Source& source, const Rounding& round, const Color& line, const Box& inner) {
  const Edge sides[] = {
      {{1, 0}, -inner.Left()}, {{-1, 0}, inner.Right()}, {{0, 1}, -inner.Bottom()}, {{0, -1}, inner.Top()}};
  for (const Edge& side : sides) {
    // Splits off what lies beyond this side into cut, draws that strip with the rounding, and goes
    // on with the rest. Add uses cut as a buffer itself, so the remainder must wait in rest. After
    // four sides the polygon is the inside alone.
    Cut(polygon, [&](const Point& point) { return side.Side(point.At); }, rest);
    Cut(polygon, [&](const Point& point) { return -side.Side(point.At); }, cut);
    std::swap(polygon, cut);
    Add(source, round, line);
    std::swap(polygon, rest);
  }
  if (HidesAll()) {
    // Drops all that was gathered, even the four strips just added, which lie outside the view.
    // The colour becomes the view's Ground in place of a polygon.
    Begin(view);
    view.Ground = polygon[0].Shade;
  } else {
    Add(source, {}, CLEAR);
  }
}

// Tells whether the polygon covers the whole view with one colour, so that nothing drawn before is seen.
bool Renderer::HidesAll() const {
  const auto isSame = [this](const Point& point) { return point.Shade == polygon[0].Shade; };
  if (!edges.empty() || polygon.empty() || polygon[0].Shade.A < 1 || !std::ranges::all_of(polygon, isSame))
    return false;
  std::vector<Vector2> corners;
  for (const Point& point : polygon) corners.push_back(point.At);
  const Region hidden(std::move(corners));
  const double width = view.Width, height = view.Height;
  // The polygon is convex, so holding the view's four corners means holding all of it.
  return hidden.Contains({0, 0}) && hidden.Contains({width, 0}) && hidden.Contains({0, height}) &&
         hidden.Contains({width, height});
}

// The polygon must still be the one being added, already cut, since its corners decide between
// Opaque and Plain.
Run::Kind Renderer::KindOf(const Source& source, const Rounding& round) const {
  const bool isBoxed = round != Rounding();
  if (coat.Of) return Run::Kind::Look;
  if (source.Page) return isBoxed ? Run::Kind::Full : Run::Kind::Texture;
  if (isBoxed) return Run::Kind::Box;
  const bool isOpaque = std::ranges::all_of(polygon, [](const Point& point) { return point.Shade.A >= 1; });
  return isOpaque ? Run::Kind::Opaque : Run::Kind::Plain;
}

void Renderer::AddRun(const Source& source, const Rounding& round, int count) {
  // A look reads its white from a page too.
  const std::shared_ptr<Surface> page = coat.Of && !source.Page ? Atlas::AnyPage() : source.Page;
  const Run run{KindOf(source, round), page, source.Shared, count, {coat.Of}};
  // The first run of a part stays separate even if it would fit the last one, so that the part's
  // recorded beginning remains true.
  const bool isFirst = batch.Runs.size() == batch.Parts.back().Run;
  if (isFirst || !batch.Runs.back().Join(run)) batch.Runs.push_back(run);
}

void Renderer::Add(const Source& source, const Rounding& round, const Color& line) {
  for (const Edge& edge : edges) {
    const auto inside = [&](const Point& point) { return edge.Side(point.At) >= 0; };
    if (std::ranges::all_of(polygon, inside)) continue;
    Cut(polygon, [&](const Point& point) { return edge.Side(point.At); }, cut);
    std::swap(polygon, cut);
  }
  // Returns before the batch is touched, so that no empty run arises and size() - 2 below can't
  // wrap around.
  if (polygon.size() < 3) return;

  const auto first = std::uint32_t(coat.Of ? batch.LookVertices.size() : batch.Vertices.size());
  const std::uint32_t outer = Packed(line);
  for (const Point& point : polygon) {
    const Vertex vertex{float(point.At.X),
                        float(point.At.Y),
                        float(point.Texel.X),
                        float(point.Texel.Y),
                        float(point.FromBox.X),
                        float(point.FromBox.Y),
                        round,
                        Packed(point.Shade),
                        outer};
    if (!coat.Of) {
      batch.Vertices.push_back(vertex);
      continue;
    }
    // Back to the drawing's units, as a share of the coat's area from its upper left. In an area
    // of 100 by 200, a point 25, 50 from its lower left corner gets .25, .75.
    const Vector2 inside = toPixels.Inward(point.At) - coat.Area.Corner();
    batch.LookVertices.push_back(
        {vertex, float(inside.X / coat.Area.Width), float(1 - inside.Y / coat.Area.Height)});
  }
  // A fan around the first corner, which needs a convex polygon. Five corners give three
  // triangles: 0 1 2, 0 2 3 and 0 3 4.
  for (std::uint32_t i = 2; i < polygon.size(); ++i) {
    batch.Indices.insert(batch.Indices.end(), {first, first + i - 1, first + i});
  }
  AddRun(source, round, int(polygon.size() - 2) * 3);
}
}  // namespace Engine
