/*
 * Flattens the tree into stretches of nodes sorted by layer, then paints them from the lowest up
 * or searches them for the visuals under a point. Collect fills the shared static lists, in which
 * a standing names its clip and layer by index. DrawAll and FindCollected read these lists, so
 * they must follow a collect directly, and the next collect overwrites them. The space has to be
 * settled before any of this.
 */
#include "engine/ui/Layers.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Group.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Visual.h"

namespace Engine {
namespace {
// How far a shadow or an ornament may reach beyond its rectangle. What lies farther out of view isn't
// painted.
constexpr double OVERHANG = 100;

Region RegionOf(const Box& area, const Engine::Place& place) {
  return Region({place.Outward(area.Corner()), place.Outward({area.Left(), area.Top()}),
                 place.Outward({area.Right(), area.Top()}), place.Outward({area.Right(), area.Bottom()})});
}

// The upright box around a turned one: each side sums what both axes add to it. For 100 by 20
// turned a quarter, Right is (0, 1) and Up is (-1, 0), which gives a width of 20 and a height of
// 100.
Box BoundsOf(const Box& area, const Engine::Place& place) {
  const Vector2 middle = place.Outward(area.Center());
  const double width = std::abs(place.Right.X) * area.Width + std::abs(place.Up.X) * area.Height;
  const double height = std::abs(place.Right.Y) * area.Width + std::abs(place.Up.Y) * area.Height;
  return {middle.X - width / 2, middle.Y - height / 2, width, height};
}
}  // namespace

// Places in a frame lose their last digits, which tremble when it turns: what stands still must look the
// same.
Engine::Place Layers::PlaceOf(const Rectangle& rectangle) {
  // Rounds to 1/65536 of a unit, so 0.3 becomes 19661 / 65536.
  static constexpr double STEPS = 1 << 16;
  const Transform& world = rectangle.GetWorld();
  if (!frame) return Engine::Place::From(world);
  const auto within = [](Vector3 point) {
    const Vector3 at = frame->Inward(point) * STEPS;
    // Adding 0. turns -0 into 0, so both compare and print alike.
    return Vector2{std::round(at.X) + 0., std::round(at.Y) + 0.} / STEPS;
  };
  // Inward takes points, not directions, so the axes are measured from the frame's own origin.
  return {within(world.Origin), within(frame->Origin + world.X), within(frame->Origin + world.Y)};
}

void Layers::CollectAll() {
  frame.reset();
  Collect(0, int(Space::GetNodes().size()), nullptr);
}

void Layers::CollectAlone(const Rectangle& canvas, std::optional<Transform> ownFrame) {
  frame = ownFrame;
  // A canvas that isn't in the space gives the empty range from -1 to -1, and nothing is
  // collected.
  const int slot = Space::Has(canvas) ? Space::SlotOf(canvas) : -1;
  Collect(slot, slot < 0 ? slot : Space::GetNodes()[slot].End, canvas.GetParts().OfCanvas);
}

void Layers::Collect(int from, int to, const Canvas* alone) {
  clips.assign(1, Region());
  const Ref<Camera> camera = alone ? alone->GetCamera() : Camera::Main();
  layers.assign(1, Layer{camera->GetOrder(), alone ? alone->GetOrder() : 0});
  stretches.clear();
  // Only the entries from `from` up to `to` are written below. The others may be left from an
  // earlier collect, and no stretch reaches them.
  standings.resize(Space::GetNodes().size());

  // A canvas drawn alone lends layer 0 to its nodes. Otherwise nodes start in no layer: NONE lets
  // a canvas below give them one, HIDDEN doesn't.
  const int outside = alone ? 0 : camera->IsActive() ? NONE : HIDDEN;
  for (int i = from; i < to; ++i) {
    const Space::Node& node = Space::GetNodes()[i];
    // Parents come before their children, so their standing is ready. A parent before the range
    // has none of use, so groups and clips above a lone canvas have no effect on it.
    Standing& own = standings[i] =
        Stand(*node.Rect, node.Parent < from ? Standing{.Layer = outside} : standings[node.Parent], alone);
    if (own.Layer < 0) continue;
    // If nodes 4 to 6 and 8 are in layer 0 and node 7 is in layer 1, this makes the stretches 4 to
    // 7, 7 to 8 and 8 to 9, with the end left out.
    if (!stretches.empty() && stretches.back().To == i && stretches.back().Layer == own.Layer)
      ++stretches.back().To;
    else
      stretches.push_back({own.Layer, i, i + 1});
  }
  // The first node is the last key, which keeps the order of the tree within equal layers.
  std::ranges::sort(stretches, {}, [](const Stretch& stretch) {
    const Layer& layer = layers[stretch.Layer];
    return std::tuple(layer.CameraOrder, layer.Order, stretch.From);
  });
}

Layers::Standing Layers::Stand(const Rectangle& rectangle, const Standing& above, const Canvas* alone) {
  const Parts& parts = rectangle.GetParts();
  Standing own = above;
  // A clip cuts what lies below its node but not the node's own visuals, hence the two indices.
  own.Clip = above.ClipBelow;
  if (parts.OfCanvas && parts.OfCanvas != alone) own.Layer = FindLayer(*parts.OfCanvas, above.Layer);
  if (parts.OfGroup && parts.OfGroup->IsEnabled()) {
    // Nested groups multiply: 0.5 within 0.5 leaves 0.25.
    own.Opacity *= std::clamp(parts.OfGroup->GetOpacity(), 0., 1.);
    own.TakesTouches &= parts.OfGroup->TakesTouches;
  }
  if (parts.OfClip && parts.OfClip->IsEnabled() && own.Layer >= 0) {
    own.ClipBelow = int(clips.size());
    clips.push_back(clips[own.Clip].Intersection(RegionOf(rectangle.GetLocal(), PlaceOf(rectangle))));
  }
  return own;
}

// Takes over the layer above and replaces only what the canvas sets itself. Equal layers share one
// index, so their neighbouring nodes can join in one stretch.
int Layers::FindLayer(const Canvas& canvas, int above) {
  if (above == HIDDEN || !canvas.IsEnabled()) return HIDDEN;
  // A camera with a target has its canvas drawn through DrawForTarget, so here it is hidden with
  // all below it.
  if (canvas.camera && (!canvas.camera->IsActive() || canvas.camera->GetTarget())) return HIDDEN;
  Layer layer = layers[std::max(0, above)];
  if (canvas.camera) layer.CameraOrder = canvas.camera->GetOrder();
  if (canvas.order) layer.Order = *canvas.order;
  const auto known = std::ranges::find(layers, layer);
  if (known != layers.end()) return int(known - layers.begin());
  layers.push_back(layer);
  return int(layers.size()) - 1;
}

// The main camera comes first: it may be made only now, and that changes the tree.
void Layers::SettleAll() {
  Camera::Main();
  Space::Settle();
}

void Layers::Draw(Renderer& renderer) {
  SettleAll();
  std::vector<Ref<Camera>> inSpace = Camera::GetSpecial();
  std::erase_if(inSpace, [](const Ref<Camera>& camera) { return bool(camera->GetTarget()); });
  CollectAll();
  DrawAll(renderer, std::move(inSpace));
}

void Layers::DrawAlone(Renderer& renderer, const Rectangle& canvas) {
  SettleAll();
  CollectAlone(canvas, std::nullopt);
  DrawAll(renderer);
}

// Doesn't settle the space by itself, so the caller must have done so.
void Layers::DrawForTarget(Renderer& renderer, const Rectangle& canvas) {
  CollectAlone(canvas, canvas.GetWorld());
  DrawAll(renderer);
}

void Layers::DrawAll(Renderer& renderer, std::vector<Ref<Camera>> inSpace) {
  const Space::Pause pause;  // what paints itself can't move what is being drawn
  const Box whole = renderer.GetView().GetArea();
  // Runs parallel to `clips`, so one index serves both.
  windows.clear();
  for (const Region& clip : clips)
    windows.push_back(clip.IsEverything() ? whole : whole.Intersection(clip.Bounds()));

  auto camera = inSpace.begin();
  // Draws the meshes of a camera before the layers of the same order. It stops at the first camera
  // of a higher order, so `inSpace` must be sorted. With cameras 1 and 3 and a layer of order 2,
  // the layer comes between them.
  const auto drawSpaceUpTo = [&](double order) {
    const Vector2 units = Screen::GetUnits();
    for (; camera != inSpace.end() && (*camera)->GetOrder() <= order; ++camera)
      Mesh::DrawAll(renderer, **camera, {0, 0, units.X, units.Y});
  };
  for (const Stretch& stretch : stretches) {
    drawSpaceUpTo(layers[stretch.Layer].CameraOrder);
    // Nodes that are wholly faded are skipped here, yet FindCollected still finds them.
    for (int i = stretch.From; i < stretch.To; ++i)
      if (standings[i].Opacity > 0) DrawNode(renderer, *Space::GetNodes()[i].Rect, standings[i]);
  }
  drawSpaceUpTo(std::numeric_limits<double>::infinity());
}

void Layers::DrawNode(Renderer& renderer, const Rectangle& rectangle, const Standing& standing) {
  Visual* visual = rectangle.GetParts().FirstVisual;
  const Box& window = windows[standing.Clip];
  if (!visual || window.IsEmpty()) return;
  const Box area = rectangle.GetLocal();
  const Engine::Place place = PlaceOf(rectangle);
  // The window is only the upright bounds of the clip, so this is a coarse test; the exact clip
  // goes to the renderer below.
  if (!BoundsOf(area, place).Grown(OVERHANG).Overlaps(window)) return;
  for (; visual; visual = visual->next) {
    if (!visual->IsEnabled()) continue;
    const Color shade = visual->shade * WHITE.WithOpacity(float(standing.Opacity));
    renderer.Draw(visual->GetDrawing(area), place, clips[standing.Clip], {shade, visual->material, area});
  }
}

std::vector<Ref<Visual>> Layers::Find(Vector2 point) {
  SettleAll();
  CollectAll();
  return FindCollected(point);
}

std::vector<Ref<Visual>> Layers::FindOn(const Rectangle& canvas, Vector2 point) {
  SettleAll();
  CollectAlone(canvas, canvas.GetWorld());
  return FindCollected(point);
}

// Gathers in the order of drawing and turns the list round at the end, so later visuals of one
// node also come before earlier ones.
std::vector<Ref<Visual>> Layers::FindCollected(Vector2 point) {
  std::vector<Ref<Visual>> found;
  for (const Stretch& stretch : stretches) {
    for (int i = stretch.From; i < stretch.To; ++i) {
      const Rectangle& rectangle = *Space::GetNodes()[i].Rect;
      Visual* visual = rectangle.GetParts().FirstVisual;
      if (!visual || !standings[i].TakesTouches || !clips[standings[i].Clip].Contains(point)) continue;
      // The point is brought into the rectangle's own coordinates, so a turned rectangle is hit by
      // its true shape.
      if (!rectangle.GetLocal().Contains(PlaceOf(rectangle).Inward(point))) continue;
      for (; visual; visual = visual->next)
        if (visual->TakesTouches && visual->IsEnabled()) found.push_back(visual);
    }
  }
  std::ranges::reverse(found);
  return found;
}

// Compares with the last object only, so visuals of one object must stand together, as
// FindCollected leaves them: A, A, B gives A, B.
std::vector<Ref<SceneObject>> ObjectsOf(const std::vector<Ref<Visual>>& visuals) {
  std::vector<Ref<SceneObject>> objects;
  for (const Ref<Visual>& visual : visuals)
    if (objects.empty() || objects.back() != visual->GetObject()) objects.push_back(visual->GetObject());
  return objects;
}

std::vector<Ref<Visual>> VisualsAt(Vector2 pixel) {
  return Layers::Find(pixel / Screen::GetPixelsPerUnit());
}
}  // namespace Engine
