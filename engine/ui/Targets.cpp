#include "engine/ui/Targets.h"

#include "engine/base/Changes.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/ShownSize.h"
#include "engine/draw/pictures/Surface.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layers.h"
#include "engine/ui/Screen.h"

namespace Engine::Targets {
namespace {
// The size that a target was seen in last. Texts that are got ready for others will likely be seen so too.
int usualSize = 0;

View ViewOf(const Rectangle* canvas, const Camera& camera, int size = 0) {
  const Vector2 whole = camera.GetPixels(),
                pixels{double(std::max(1, int(whole.X) >> size)), double(std::max(1, int(whole.Y) >> size))};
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

Renderer Gather(const Camera& camera, const Rectangle* canvas, int size) {
  Renderer renderer;
  const View view = ViewOf(canvas, camera, size);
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
  }

  void DrawShownBy(const Renderer& renderer) {
    if (waiting.empty()) return;
    for (const Surface* shown : renderer.GetSurfaces())
      if (const auto camera = std::ranges::find(waiting, shown, SurfaceOf); camera != waiting.end())
        Draw(*Take(camera), FindShownSize(renderer.GetBatch(), *shown));
  }

  // Brings a picture that nobody sees yet into graphics memory, and with it the texts beside it. False when
  // all were there.
  bool StepAhead() {
    return std::ranges::any_of(waiting, [this](const Ref<Camera>& camera) {
      return UploadOne(Gather(*camera, canvases[&*camera], usualSize));
    });
  }

 private:
  Ref<Camera> Take(std::vector<Ref<Camera>>::iterator at) {
    const Ref<Camera> camera = *at;
    waiting.erase(at);
    return camera;
  }

  void Draw(const Camera& camera, int size) {
    usualSize = size;
    Renderer renderer = Gather(camera, canvases[&camera], size);
    DrawShownBy(renderer);
    camera.GetTarget()->Show(renderer, size);
  }

  std::vector<Ref<Camera>> waiting;
  std::map<const Camera*, const Rectangle*> canvases;
};

void DrawOnce(const Camera& camera) {
  if (!Graphics::Start()) return;
  Layers::SettleAll();
  Renderer renderer = Gather(camera, FindCanvases()[&camera], 0);
  DrawShownBy(renderer);
  camera.GetTarget()->Show(renderer);
}

const bool targetsJoined = [] {
  Camera::ScreenPixels = Screen::GetPixels;
  Camera::PixelsPerUnit = Screen::GetPixelsPerUnit;
  Camera::DrawTarget = DrawOnce;
  return true;
}();
}  // namespace

void DrawShownBy(const Renderer& frame) {
  Round().DrawShownBy(frame);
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
