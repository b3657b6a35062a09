#include "engine/ui/Targets.h"

#include "engine/draw/Graphics.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layers.h"
#include "engine/ui/Screen.h"

namespace Engine::Targets {
namespace {
View ViewOf(const Rectangle* canvas, const Camera& camera) {
  const Vector2 pixels = camera.GetPixels();
  const bool hasRoom = canvas && !canvas->GetLocal().IsEmpty();
  View view = View::Around(hasRoom ? canvas->GetLocal() : Box{0, 0, pixels.X, pixels.Y}, pixels, CLEAR);
  view.IsUpsideDown = true;
  return view;
}

// The first canvas of each camera that has a target.
std::map<const Camera*, const Rectangle*> FindCanvases() {
  std::map<const Camera*, const Rectangle*> canvases;
  for (const Space::Node& node : Space::GetNodes()) {
    const Canvas* canvas = node.Rect->GetParts().OfCanvas;
    if (!canvas) continue;
    if (const Ref<Camera> camera = canvas->GetCamera(); camera->GetTarget())
      canvases.emplace(&*camera, node.Rect);
  }
  return canvases;
}

void Draw(const Camera& camera, const Rectangle* canvas) {
  static Renderer renderer;
  const View view = ViewOf(canvas, camera);
  renderer.Begin(view);
  if (camera.SeesSpace()) Mesh::DrawAll(renderer, camera, view.GetArea());
  if (canvas) Layers::DrawForTarget(renderer, *canvas);
  camera.GetTarget()->Show(renderer);
  renderer.Begin({});  // lets go of the textures
}

void DrawOnce(const Camera& camera) {
  if (!Graphics::Start()) return;
  Layers::SettleAll();
  DrawAll();
  Draw(camera, FindCanvases()[&camera]);
}

const bool targetsJoined = [] {
  Camera::ScreenPixels = Screen::GetPixels;
  Camera::PixelsPerUnit = Screen::GetPixelsPerUnit;
  Camera::DrawTarget = DrawOnce;
  return true;
}();
}  // namespace

// Canvases first: meshes wear them. One that is off leaves its last picture.
void DrawAll() {
  std::vector<Ref<Camera>> cameras = Camera::GetSpecial();
  std::erase_if(cameras, [](const Ref<Camera>& camera) { return !camera->GetTarget(); });
  if (cameras.empty()) return;
  auto canvases = FindCanvases();
  std::erase_if(canvases, [](const auto& entry) { return !entry.second->GetParts().OfCanvas->IsShown(); });
  for (const bool inSpace : {false, true})
    for (const Ref<Camera>& camera : cameras)
      if (camera->SeesSpace() == inSpace && (inSpace || canvases[&*camera]))
        Draw(*camera, canvases[&*camera]);
}

const Rectangle* FindCanvas(const Rectangle& within, const Camera& camera) {
  const Rectangle* found = nullptr;
  if (!camera.GetTarget()) return found;
  for (Ref<SceneObject> at = within.GetObject(); at; at = at->GetParent())
    if (const Ref<Canvas> canvas = at->Get<Canvas>(); canvas && &*canvas->GetCamera() == &camera)
      found = Rectangle::Of(*at);
  return found;
}

Vector2 ToCanvas(Vector2 pixel, const Rectangle& canvas, const Camera& camera) {
  const View view = ViewOf(&canvas, camera);
  return view.Corner + pixel / view.PixelsPerUnit;
}
}  // namespace Engine::Targets
