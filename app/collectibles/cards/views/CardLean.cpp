/*
 * Eases a card towards a wanted lean in each frame. FindWanted picks the source: the pointer while
 * the card is held, upright for a resting card, else the phone's tilt, and failing that a slow
 * sway. OnFrame limits the answer, scales it to degrees and lets ShowLean turn the object and move
 * its shadow. The gyroscope reports through Tilted between OnEnabled and OnDisabled.
 */
#include "app/collectibles/cards/views/CardLean.h"

#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/ui/input/GyroscopeManager.h"
#include "engine/draw/space/Camera.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {

COMPONENT(CardLean, FIELD(mostDegrees), FIELD(face), FIELD(shadow), METHOD(Wake), METHOD(Rest), METHOD(Hold),
          METHOD(LetGo))

void CardLean::OnEnabled() {
  touchedAt = GameTime();
  if (const auto sensor = GyroscopeManager::Instance()) sensor->Register({this, &CardLean::Tilted});
}

void CardLean::OnDisabled() {
  if (const auto sensor = GyroscopeManager::Instance()) sensor->Deregister({this, &CardLean::Tilted});
  degrees = velocity = {};
  tilt.reset();
  age = 0;
  isHeld = false;
  ShowLean();
}

void CardLean::Tilted(const GyroscopeData& data) {
  static constexpr double FULL = 0.25;  // of the attitude: some 30 degrees
  tilt.reset();
  // An attitude part of 0.25 gives 1, the full lean. While the sensor is off, tilt stays empty and
  // FindWanted falls back to the sway.
  if (data.isEnabled) tilt = Vector2{data.calculatedAttitude.Y, -data.calculatedAttitude.X} / FULL;
}

Vector2 CardLean::FindWanted() const {
  if (const Ref<Camera> camera = isHeld && face ? face->GetRaycastCamera() : nullptr) {
    // ShowLean doesn't turn the parent, so measuring there keeps the lean from feeding back into
    // itself. If half the card is 200 pixels wide, a pointer 100 pixels beside the middle gives
    // 0.5.
    const Placement& upright = GetObject()->GetParent()->GetPlacement();
    const Vector2 middle = camera->ToScreen(upright.GetPosition()).Flat();
    const double halfWidth = (camera->ToScreen(upright.ToWorld({0.5, 0, 0})).Flat() - middle).Length();
    return (Pointer::GetPosition() - middle) / std::max(1., halfWidth);
  }
  if (!isAwake) return {};
  // Both sines are 0 at age 0, so the sway sets out from upright.
  return tilt.value_or(Vector2{-0.85 * std::sin(0.5 * age), 0.3 * std::sin(0.31 * age)});
}

void CardLean::OnFrame() {
  static constexpr double SECONDS = 0.12, SWAYS = 8, SLOWS_DOWN = 0.8;
  if (Pointer::WentDown() || Pointer::IsDown()) touchedAt = GameTime();
  // Eight seconds after the last touch the pace sinks towards 0. It slows the age and not the
  // lean, so the card stops wherever its sway has got to, without swinging back.
  pace = Approach(pace, GameTime() - touchedAt < SWAYS ? 1 : 0, paceVelocity, SLOWS_DOWN);
  age += FrameTime() * pace;
  const Vector2 wanted = FindWanted();
  // With 21 as the most, a wanted 0.5 aims at 10.5 degrees. A pointer far outside the card counts
  // as 1.
  degrees = {Approach(degrees.X, std::clamp(wanted.X, -1., 1.) * mostDegrees.X, velocity.X, SECONDS),
             Approach(degrees.Y, std::clamp(wanted.Y, -1., 1.) * mostDegrees.Y, velocity.Y, SECONDS)};
  ShowLean();
}

void CardLean::ShowLean() {
  static constexpr double SLIDE = 0.004;  // card widths a degree
  GetObject()->GetPlacement().SetLocalRotation(Quaternion::FromEuler({degrees.Y, -degrees.X, 0}));
  if (!shadow) return;
  Vector3 place = shadow->GetPlacement().GetLocalPosition();
  // The shadow goes against the lean: 21 degrees move it by -0.084.
  place.X = -SLIDE * degrees.X;
  shadow->GetPlacement().SetLocalPosition(place);
}
}  // namespace Corvid
