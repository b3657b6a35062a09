#include "engine/ui/Targets.h"

#include "engine/base/Changes.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Surface.h"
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

// Finds the first canvas of each camera that draws into a target.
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

Renderer Gather(const Camera& camera, const Rectangle* canvas) {
  Renderer renderer;
  const View view = ViewOf(canvas, camera);
  renderer.Begin(view);
  if (camera.SeesSpace()) Mesh::DrawAll(renderer, camera, view.GetArea());
  if (canvas) Layers::DrawForTarget(renderer, *canvas);
  return renderer;
}

// Brings one picture into graphics memory. False when all are there already.
bool UploadOne(const Renderer& renderer) {
  for (Surface* surface : renderer.GetSurfaces()) {
    if (surface->IsUploaded() || surface->IsTarget()) continue;
    surface->Bind();
    return true;
  }
  return false;
}

Surface* SurfaceOf(const Ref<Camera>& camera) {
  return camera->GetTarget()->GetSurface().get();
}

// Brings each target up to date once at most. A target whose camera is off keeps its last picture.
class Round {
 public:
  Round() : waiting(Camera::GetSpecial()) {
    std::erase_if(waiting, [](const Ref<Camera>& camera) { return !camera->GetTarget(); });
    if (waiting.empty()) return;
    canvases = FindCanvases();
    std::erase_if(canvases, [](const auto& entry) { return !entry.second->GetParts().OfCanvas->IsShown(); });
    std::erase_if(waiting,
                  [this](const Ref<Camera>& camera) { return !camera->SeesSpace() && !canvases[&*camera]; });
    // The target that was drawn longest ago comes first, so that one that always moves keeps none waiting.
    std::ranges::sort(waiting, {}, [](const Ref<Camera>& camera) { return SurfaceOf(camera)->GetStamp(); });
  }

  void DrawAll() {
    while (!waiting.empty()) Draw(*Take(waiting.begin()));
  }

  void DrawShownBy(const Renderer& renderer) {
    if (waiting.empty()) return;
    for (const Surface* shown : renderer.GetSurfaces())
      if (const auto camera = std::ranges::find(waiting, shown, SurfaceOf); camera != waiting.end())
        Draw(*Take(camera));
  }

  // Uploads one picture or draws one target. False when there was nothing left to do. Pictures that merely
  // move wait until somebody sees them, or a hidden card that sways would be drawn for ever.
  bool StepAhead() {
    while (!waiting.empty()) {
      const Ref<Camera> camera = Take(waiting.begin());
      Renderer renderer = Gather(*camera, canvases[&*camera]);
      if (UploadOne(renderer)) return true;
      if (!camera->GetTarget()->HasPicturesOf(renderer) && Show(*camera, renderer)) return true;
    }
    return false;
  }

 private:
  Ref<Camera> Take(std::vector<Ref<Camera>>::iterator at) {
    const Ref<Camera> camera = *at;
    waiting.erase(at);
    return camera;
  }

  void Draw(const Camera& camera) {
    Renderer renderer = Gather(camera, canvases[&camera]);
    Show(camera, renderer);
  }

  bool Show(const Camera& camera, Renderer& renderer) {
    DrawShownBy(renderer);
    return camera.GetTarget()->Show(renderer);
  }

  std::vector<Ref<Camera>> waiting;
  std::map<const Camera*, const Rectangle*> canvases;
};

void DrawOnce(const Camera& camera) {
  if (!Graphics::Start()) return;
  Layers::SettleAll();
  DrawAll();
  Renderer renderer = Gather(camera, FindCanvases()[&camera]);
  camera.GetTarget()->Show(renderer);
}

const bool targetsJoined = [] {
  Camera::ScreenPixels = Screen::GetPixels;
  Camera::PixelsPerUnit = Screen::GetPixelsPerUnit;
  Camera::DrawTarget = DrawOnce;
  return true;
}();
}  // namespace

void DrawAll() {
  Round().DrawAll();
}

void DrawFor(const Renderer& frame) {
  Round round;
  round.DrawShownBy(frame);
  if (round.StepAhead()) NoteChange();  // the next frame goes on, even if all stands still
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
