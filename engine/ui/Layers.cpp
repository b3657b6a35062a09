#include "engine/ui/Layers.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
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

Engine::Place PlaceOf(const Transform& world) {
  return {world.Origin.Flat(), world.X.Flat(), world.Y.Flat()};
}

Region RegionOf(const Rectangle& rectangle) {
  const auto corners = rectangle.GetCorners();
  return Region({corners[0].Flat(), corners[1].Flat(), corners[2].Flat(), corners[3].Flat()});
}

Box BoundsOf(const Box& area, const Engine::Place& place) {
  const Vector2 middle = place.Outward(area.Center());
  const double width = std::abs(place.Right.X) * area.Width + std::abs(place.Up.X) * area.Height;
  const double height = std::abs(place.Right.Y) * area.Width + std::abs(place.Up.Y) * area.Height;
  return {middle.X - width / 2, middle.Y - height / 2, width, height};
}
}  // namespace

void Layers::Collect(int from, int to, const Canvas* alone) {
  clips.assign(1, Region());
  const Ref<Camera> camera = alone ? alone->GetCamera() : Camera::Main();
  layers.assign(1, Layer{camera->GetOrder(), alone ? alone->GetOrder() : 0});
  stretches.clear();
  standings.resize(Space::GetNodes().size());

  const int outside = alone ? 0 : camera->IsActive() ? NONE : HIDDEN;
  for (int i = from; i < to; ++i) {
    const Space::Node& node = Space::GetNodes()[i];
    Standing& own = standings[i] =
        Stand(*node.Rect, node.Parent < from ? Standing{.Layer = outside} : standings[node.Parent]);
    if (alone && i == from) own.Layer = 0;
    if (own.Layer < 0) continue;
    if (!stretches.empty() && stretches.back().To == i && stretches.back().Layer == own.Layer)
      ++stretches.back().To;
    else
      stretches.push_back({own.Layer, i, i + 1});
  }
  std::ranges::sort(stretches, {}, [](const Stretch& stretch) {
    const Layer& layer = layers[stretch.Layer];
    return std::tuple(layer.CameraOrder, layer.Order, stretch.From);
  });
}

Layers::Standing Layers::Stand(const Rectangle& rectangle, const Standing& above) {
  const Parts& parts = rectangle.GetParts();
  Standing own = above;
  own.Clip = above.ClipBelow;
  if (parts.OfCanvas) own.Layer = FindLayer(*parts.OfCanvas, above.Layer);
  if (parts.OfGroup && parts.OfGroup->IsEnabled()) {
    own.Opacity *= std::clamp(parts.OfGroup->GetOpacity(), 0., 1.);
    own.TakesTouches &= parts.OfGroup->TakesTouches;
  }
  if (parts.OfClip && parts.OfClip->IsEnabled() && own.Layer >= 0) {
    own.ClipBelow = int(clips.size());
    clips.push_back(clips[own.Clip].Intersection(RegionOf(rectangle)));
  }
  return own;
}

int Layers::FindLayer(const Canvas& canvas, int above) {
  if (above == HIDDEN || !canvas.IsEnabled() || (canvas.camera && !canvas.camera->IsActive())) return HIDDEN;
  Layer layer = layers[std::max(0, above)];
  if (canvas.camera) layer.CameraOrder = canvas.camera->GetOrder();
  if (canvas.order) layer.Order = *canvas.order;
  const auto known = std::ranges::find(layers, layer);
  if (known != layers.end()) return int(known - layers.begin());
  layers.push_back(layer);
  return int(layers.size()) - 1;
}

// The main camera may be made only now, and that changes the tree.
static void SettleAll() {
  Camera::Main();
  Space::Settle();
}

void Layers::Draw(Renderer& renderer) {
  SettleAll();
  Collect(0, int(Space::GetNodes().size()));
  DrawAll(renderer);
}

void Layers::DrawAlone(Renderer& renderer, const Rectangle& canvas) {
  SettleAll();
  if (!Space::Has(canvas)) return;
  const int slot = Space::SlotOf(canvas);
  Collect(slot, Space::GetNodes()[slot].End, canvas.GetParts().OfCanvas);
  DrawAll(renderer);
}

void Layers::DrawAll(Renderer& renderer) {
  const Space::Pause pause;  // what paints itself can't move what is being drawn
  const View& view = renderer.GetView();
  const Box whole{view.Corner.X, view.Corner.Y, view.Width / view.PixelsPerUnit,
                  view.Height / view.PixelsPerUnit};
  windows.clear();
  for (const Region& clip : clips)
    windows.push_back(clip.IsEverything() ? whole : whole.Intersection(clip.Bounds()));
  for (const Stretch& stretch : stretches)
    for (int i = stretch.From; i < stretch.To; ++i)
      if (standings[i].Opacity > 0) DrawNode(renderer, *Space::GetNodes()[i].Rect, standings[i]);
}

void Layers::DrawNode(Renderer& renderer, const Rectangle& rectangle, const Standing& standing) {
  Visual* visual = rectangle.GetParts().FirstVisual;
  const Box& window = windows[standing.Clip];
  if (!visual || window.IsEmpty()) return;
  const Box area = rectangle.GetLocal();
  const Engine::Place place = PlaceOf(rectangle.GetWorld());
  if (!BoundsOf(area, place).Grown(OVERHANG).Overlaps(window)) return;
  for (; visual; visual = visual->next)
    if (visual->IsEnabled())
      renderer.Draw(visual->GetDrawing(area), place, clips[standing.Clip], standing.Opacity);
}

std::vector<Ref<Visual>> Layers::Find(Vector2 point) {
  SettleAll();
  Collect(0, int(Space::GetNodes().size()));
  std::vector<Ref<Visual>> found;
  for (const Stretch& stretch : stretches) {
    for (int i = stretch.From; i < stretch.To; ++i) {
      const Rectangle& rectangle = *Space::GetNodes()[i].Rect;
      Visual* visual = rectangle.GetParts().FirstVisual;
      if (!visual || !standings[i].TakesTouches || !clips[standings[i].Clip].Contains(point)) continue;
      if (!rectangle.GetLocal().Contains(rectangle.FromSpace(point))) continue;
      for (; visual; visual = visual->next)
        if (visual->TakesTouches && visual->IsEnabled()) found.push_back(visual);
    }
  }
  std::ranges::reverse(found);
  return found;
}

std::vector<Ref<Visual>> VisualsAt(Vector2 pixel) {
  return Layers::Find(pixel / Screen::GetPixelsPerUnit());
}
}  // namespace Engine
