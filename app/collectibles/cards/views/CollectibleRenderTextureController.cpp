/*
 * Lets a camera draw a canvas into a texture, puts that texture on meshes and pictures, and leads
 * touches the other way. The first enabling makes the texture, a new scale replaces it, and
 * Cleanup drops it until the next enabling. For a touch, FindPixel casts a ray through the raycast
 * camera, which must have been set before, and turns the hit on the collider into a pixel.
 * OnInputEvent then looks in the canvas for a target at that pixel.
 */
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"

#include "app/core/log/AppLog.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/TouchSurface.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"

namespace Corvid {
COMPONENT(CollectibleRenderTextureController, FIELD(canvas), FIELD(camera), FIELD(collider), FIELD(scale),
          FIELD(renderers), FIELD(rawImages), METHOD(ActivateCamera))

void CollectibleRenderTextureController::OnCreated() {
  // Canvas and camera stay off until OnEnabled has a texture for them.
  canvas->SetEnabled(false);
  camera->SetEnabled(false);
  camera->SetOrder(0);
}

void CollectibleRenderTextureController::OnEnabled() {
  // The texture outlives a disabling, so a later enabling finds it and has nothing to do.
  if (renderTexture) return;
  canvas->SetEnabled(true);
  CreateTexture();
  camera->SetEnabled(true);
}

void CollectibleRenderTextureController::OnDisabled() {
  // Ends a wait in KeepCameraInFront, so the order that it raised has to be lowered here.
  activation.Forget();
  camera.Try(&Camera::SetOrder, 0);
}

void CollectibleRenderTextureController::SetScale(double value) {
  scale = value;
  // Before the first enabling it is enough to note the scale, as CreateTexture reads it then.
  if (renderTexture) CreateTexture();
}

void CollectibleRenderTextureController::Cleanup() {
  renderTexture = nullptr;
  raycastCamera = nullptr;
  camera.Try(&Camera::SetEnabled, false);
  ApplyRenderTexture();
}

void CollectibleRenderTextureController::CreateTexture() {
  // A scale of 0.5 gives 368 by 512 pixels. A scale near 0 still gives one pixel each way.
  const auto pixels = [this](int whole) { return std::max(1, int(std::lround(scale * whole))); };
  renderTexture = TargetTexture::Take(pixels(WIDTH), pixels(HEIGHT));
  // The texture is in place before listeners hear of it.
  ApplyRenderTexture();
  OnTextureUpdated.Raise(renderTexture);
}

// Also serves Cleanup: with renderTexture empty it takes the old texture off the camera, the
// pictures and the meshes.
void CollectibleRenderTextureController::ApplyRenderTexture() {
  camera.Try(&Camera::SetTarget, renderTexture);
  for (const Ref<Picture>& image : rawImages) image.Try(&Picture::SetTexture, renderTexture);
  // The texture is laid over the materials, which stay shared, and which a binder may change.
  for (const Ref<Mesh>& mesh : renderers) {
    if (!mesh) continue;
    if (!mesh->GetValues()) mesh->SetValues(std::make_shared<ValueBlock>());
    mesh->GetValues()->SetTexture(Material::MAIN_TEXTURE, renderTexture);
  }
}

Task<> CollectibleRenderTextureController::KeepCameraInFront(Latest::Run run) {
  static constexpr double ORDER = 40, SECONDS = 0.1;
  camera->SetOrder(ORDER);
  // The clickthrough state is read after the wait, so a change made meanwhile counts. If the wait
  // is cut short, the order is left to whoever ended it.
  if (co_await Delay(SECONDS, Clock::Game, run.Token())) camera->SetOrder(allowClickthrough ? 1 : 0);
}

void CollectibleRenderTextureController::SetClickthroughs(bool state) {
  collider.Try(&TouchSurface::SetEnabled, state);
  allowClickthrough = state;
  camera->SetOrder(state ? 1 : 0);
}

void CollectibleRenderTextureController::SetRaycastCamera(const Ref<Camera>& value) {
  raycastCamera = value;
  raycastCamera.Try(&Camera::SetEnabled, false);
}

std::optional<Vector2> CollectibleRenderTextureController::FindPixel(Vector2 onScreen) const {
  static constexpr double REACH = 100;
  if (!raycastCamera) {
    AppLog::LogError("No RaycastCamera assigned to CollectibleRenderTextureController: " +
                     GetObject()->GetName());
    return std::nullopt;
  }
  for (const TouchSurface::Hit& hit : TouchSurface::Cast(raycastCamera->Ray(onScreen), REACH))
    if (hit.Surface == collider) return hit.Texel * camera->GetPixels();
  return std::nullopt;
}

ForwardedInput CollectibleRenderTextureController::OnInputEvent(const PointerEvent& event,
                                                                InteractableInputType input,
                                                                FindHandler find) {
  const std::optional<Vector2> pixel = FindPixel(event.Position);
  // A touch beside the card leaves lastPosition as it was, so the next one that hits tells the
  // whole way since.
  if (!pixel) return {};
  const bool begins = input == InteractableInputType::PointerDown;
  // A press starts with no way behind it. If a drag then goes from (100, 200) to (110, 195), its
  // delta is (10, -5).
  if (begins) lastPosition = *pixel;
  if (begins || input == InteractableInputType::BeginDrag) pressPoint = *pixel;
  const Vector2 delta = *pixel - lastPosition;
  // Looking for what lies under the finger takes nothing from the way that the next drag tells.
  if (input != InteractableInputType::InteractableTrigger) lastPosition = *pixel;

  PointerEvent inside{.Position = *pixel,
                      .PressPosition = pressPoint,
                      .Delta = delta,
                      .Wheel = event.Wheel,
                      .Button = event.Button,
                      .Dragging = event.Dragging,
                      .UseThreshold = event.UseThreshold,
                      .PressCamera = camera};
  inside.Hits = Pointer::Hit(canvas, inside);
  for (const Ref<SceneObject>& hit : inside.Hits)
    if (const Ref<SceneObject> target = find(hit); target && target->IsBelow(*canvas->GetObject()))
      return {target, inside};
  return {};
}
}  // namespace Corvid
