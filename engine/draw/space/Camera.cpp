/*
 * Keeps a camera's settings and converts between points in space and pixels. GetLens joins the
 * object's placement, the settings and the aspect of GetPixels. ToScreen and Ray use that lens in
 * opposite directions, or PixelsPerUnit when the camera sees no space.
 */
#include "engine/draw/space/Camera.h"

#include <numbers>

#include "engine/draw/Shown.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Lens.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Camera, PROPERTY(Order), PROPERTY(FieldOfView), PROPERTY(FlatSize), PROPERTY(Near), PROPERTY(Far),
          BASE(Reach))

static Roster<Camera> cameras;

void Camera::Enlist() {
  cameras.Add(*this);
}

Ref<Camera> Camera::Main() {
  static Ref<Camera> main;
  if (!main) {
    main = SceneObject::Make("Main Camera")->Add<Camera>();
    main->SetOrder(10);
  }
  return main;
}

std::vector<Ref<Camera>> Camera::GetSpecial() {
  std::vector<Ref<Camera>> special;
  cameras.Each([&special](Camera& camera) {
    if ((camera.target || camera.SeesSpace()) && camera.IsActive()) special.push_back(&camera);
  });
  // The id decides between equal orders, so the result doesn't hang on the order in the roster.
  std::ranges::sort(special, {},
                    [](const Ref<Camera>& camera) { return std::pair(camera->order, camera->GetId()); });
  return special;
}

void Camera::SetOrder(double value) {
  SetShown(order, value);
}
void Camera::SetFieldOfView(double value) {
  SetShown(fieldOfView, value);
}
void Camera::SetFlatSize(double value) {
  SetShown(flatSize, value);
}
void Camera::SetNear(double value) {
  SetShown(nearest, value);
}
void Camera::SetFar(double value) {
  SetShown(farthest, value);
}
void Camera::SetTarget(std::shared_ptr<TargetTexture> value) {
  SetShown(target, std::move(value));
}

void Camera::DrawOnce() {
  if (target) DrawTarget(*this);
}

Vector2 Camera::GetPixels() const {
  return target ? Vector2{double(target->GetWidth()), double(target->GetHeight())} : ScreenPixels();
}

double Camera::GetAspect() const {
  const Vector2 pixels = GetPixels();
  // A picture without height counts as square, which avoids dividing by zero.
  return pixels.Y > 0 ? pixels.X / pixels.Y : 1;
}

Lens Camera::GetLens() const {
  const Placement& placement = GetObject()->GetPlacement();
  const bool isFlat = fieldOfView <= 0;
  // Half of the height seen. Dividing by 360 halves the angle and turns degrees to radians: 90
  // gives tan(pi / 4) = 1. A flat camera takes its size as it is. The object's scale is left out
  // below, so it doesn't change the view.
  const double half = isFlat ? flatSize : std::tan(fieldOfView * std::numbers::pi / 360);
  return {Transform::From(placement.GetPosition(), placement.GetRotation(), {1, 1, 1}),
          {half * GetAspect(), half},
          isFlat,
          nearest,
          farthest};
}

// A camera that sees no space sees the plane of the interface, from the front.
Vector3 Camera::ToScreen(Vector3 point) const {
  if (!SeesSpace()) return point * PixelsPerUnit();
  const Vector3 seen = GetLens().Project(point);
  // The lens answers from -1 to 1 across the picture, so 0 on a width of 800 becomes pixel 400.
  const Vector2 pixel = (seen.Flat() + Vector2{1, 1}) / 2 * GetPixels();
  return {pixel.X, pixel.Y, seen.Z};
}

Engine::Ray Camera::Ray(Vector2 pixel) const {
  // Starts half of `farthest` before the interface's plane at z = 0: with 1000, at z = -500.
  if (!SeesSpace()) return {Vector3{pixel.X, pixel.Y, 0} / PixelsPerUnit() - Vector3{0, 0, farthest / 2}};
  const Vector2 pixels = GetPixels();
  // Undoes the step in ToScreen: pixel 400 of 800 becomes 0, and pixel 0 becomes -1.
  return GetLens().Through({2 * pixel.X / pixels.X - 1, 2 * pixel.Y / pixels.Y - 1});
}
}  // namespace Engine
