/*
 * Each component here writes to its own object's placement and works without the others. The slide
 * and the gyroscope remember a pose and compute from it each time, so that small errors don't add
 * up, while the spin turns the object on from where it is.
 */
#include "app/shelf/motion/Movers.h"

#include "app/ui/input/GyroscopeManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(SlideInAnimation, FIELD(duration), FIELD(side))
COMPONENT(RotationAnimation, FIELD(clockwise), FIELD(speed))
COMPONENT(GyroRotation, FIELD(axisWeight))
COMPONENT(AlignRotationToWorld, FIELD(SnapRotationToWorld))

void SlideInAnimation::OnStarted() {
  static constexpr Vector2 WAYS[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};  // by side
  // After this return the step is still 1, which OnFrame takes as finished, so the object stays
  // where it is.
  if (size_t(side) >= std::size(WAYS))
    return Log(LogLevel::Error, "Invalid side (" + EnumName(side) + ") provided!", this);
  // An object 50 high that comes from the bottom gets an offset of {0, -50}.
  const Vector2 offset = GetObject()->Get<Rectangle>()->GetSize() * WAYS[size_t(side)];
  home = GetObject()->GetPlacement().GetLocalPosition();
  start = home + Vector3{offset.X, offset.Y, 0};
  step = 0;
}

// An object that is hidden on its way goes on when it is shown again.
void SlideInAnimation::OnFrame() {
  if (step >= 1) return;
  // The limit keeps the last frame from going past home: 0.98 + 0.05 becomes 1. A duration of 0 or
  // less arrives in one frame, without a division by zero.
  step = duration > 0 ? std::min(step + FrameTime() / duration, 1.) : 1;
  GetObject()->GetPlacement().SetLocalPosition(Mix(start, home, step));
}

void RotationAnimation::OnFrame() {
  // The frame's time makes the speed independent of the frame rate: 45 degrees a second over 0.02
  // seconds is a turn of 0.9.
  GetObject()->GetPlacement().Turn({0, 0, clockwise ? -1. : 1.}, speed * FrameTime());
}

void GyroRotation::OnCreated() {
  initRotation = GetObject()->GetPlacement().GetLocalRotation();
}

void GyroRotation::OnEnabled() {
  if (const auto manager = GyroscopeManager::Instance()) manager->Register({this, &GyroRotation::Follow});
}

void GyroRotation::OnDisabled() {
  // Names the same object and method as the registration in OnEnabled, so that the two pair up and
  // a disabled object stops following.
  if (const auto manager = GyroscopeManager::Instance()) manager->Deregister({this, &GyroRotation::Follow});
}

// Angles keep their sign: a little backward is -1 degree, not 359, of which a weight would make a leap.
void GyroRotation::Follow(const GyroscopeData& sample) {
  const auto signedAngle = [](double degrees) { return std::remainder(degrees, 360); };
  const Vector3 angles = sample.calculatedAttitude.Euler();
  const Vector3 tilt{-signedAngle(angles.X), signedAngle(angles.Z), -signedAngle(angles.Y)};
  // Starts from the first rotation at each sample, so tilts replace each other instead of piling
  // up. A weight of 0 takes an axis out.
  GetObject()->GetPlacement().SetLocalRotation(initRotation * Quaternion::FromEuler(tilt * axisWeight));
}

void AlignRotationToWorld::OnLateFrame() {
  // Done again in each late frame, since a parent that turns takes the object with it.
  if (SnapRotationToWorld) GetObject()->GetPlacement().SetRotation({});
}
}  // namespace Corvid
