/*
 * Moves or fades the pictures of a card's front from the gyroscope's readings. The base class
 * chooses between the still picture and the effect by IsOwned, listens to the sensor while
 * enabled, and passes each reading to the subclass's UpdateEffect. The parallax front turns a
 * reading into layer positions, the lenticular one into opacities. Where a reading says that tilt
 * isn't supported, both use sine waves of the game time instead.
 */
#include "app/collectibles/cards/views/TiltedFronts.h"

#include "app/collectibles/fields/PropertyField.h"
#include "app/ui/input/GyroscopeManager.h"
#include "engine/base/Time.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(TiltedUICollectibleView, FIELD(staticRoot), FIELD(primaryImageField), FIELD(effectImageFields),
          BASE(CollectibleView))
COMPONENT(ParallaxUICollectibleView, FIELD(backgroundRect), FIELD(midgroundRect), FIELD(foregroundRect),
          FIELD(parallaxSpeed), FIELD(parallaxAngleRange), FIELD(useXAxis), FIELD(parallaxLoopX),
          FIELD(parallaxLoopY), BASE(TiltedUICollectibleView))
COMPONENT(LenticularUICollectibleView, FIELD(rightCanvasGroup), FIELD(centerCanvasGroup),
          FIELD(leftCanvasGroup), FIELD(crossfade), FIELD(fadeCenter), BASE(TiltedUICollectibleView))

void TiltedUICollectibleView::Build(const std::shared_ptr<CollectibleModel>& model,
                                    const CollectibleCreationData& data) {
  CollectibleView::Build(model, data);
  staticRoot.Show(!IsOwned());
  ShowEffect(IsOwned());
  ResetEffect();
}

void TiltedUICollectibleView::InitializePropertyFields(const std::shared_ptr<CollectibleModel>& model,
                                                       const CollectibleCreationData& data) {
  // The fields are switched on or off before the base class initializes them, so that only the
  // pictures this card needs are loaded.
  primaryImageField->SetEnabled(!IsOwned());
  for (const Ref<PropertyField>& field : effectImageFields) field->SetEnabled(IsOwned());
  CollectibleView::InitializePropertyFields(model, data);
}

void TiltedUICollectibleView::OnEnabled() {
  if (const auto sensor = GyroscopeManager::Instance())
    sensor->Register({this, &TiltedUICollectibleView::Tilted});
}

void TiltedUICollectibleView::OnDisabled() {
  // The pair of object and method must match the one given to Register.
  if (const auto sensor = GyroscopeManager::Instance())
    sensor->Deregister({this, &TiltedUICollectibleView::Tilted});
}

void TiltedUICollectibleView::Tilted(const GyroscopeData& data) {
  // The front returns to rest first. An owned card then still takes the new reading in the same
  // call.
  if (data.isRecalibrating) ResetEffect();
  if (IsOwned()) UpdateEffect(data);
}

// ---- Parallax

double ParallaxUICollectibleView::GetOffset(double offset, double range, bool loop) {
  // Without this check a range of 0 would make fmod return NaN, and a negative one would give
  // clamp its bounds in the wrong order. For a range of 10, an offset of 25 becomes 5 with loop
  // and 10 without; -25 becomes -5 or -10, as fmod keeps the sign.
  if (range <= 0) return 0;
  return loop ? std::fmod(offset, 2 * range) : std::clamp(offset, -range, range);
}

void ParallaxUICollectibleView::ShowEffect(bool on) {
  for (const Ref<Rectangle>& layer : {backgroundRect, midgroundRect, foregroundRect}) layer.Show(on);
}

void ParallaxUICollectibleView::UpdateEffect(const GyroscopeData& data) {
  // The first sine runs twice as fast as the second, so the layers drift along a figure of eight
  // within the range.
  Vector2 about = parallaxAngleRange * Vector2{std::sin(2 * GameTime()), std::sin(GameTime())};
  if (data.isSupported) {
    about = {GetOffset(data.calculatedAttitude.X * parallaxSpeed.X, parallaxAngleRange.X, parallaxLoopX),
             GetOffset(data.calculatedAttitude.Y * parallaxSpeed.Y, parallaxAngleRange.Y, parallaxLoopY)};
  }
  // The axes swap here: a turn about Y shifts the layers sideways, and one about X shifts them up
  // or down, if useXAxis allows it.
  Shift({-about.Y, useXAxis ? about.X : 0});
}

void ParallaxUICollectibleView::Shift(Vector2 by) {
  backgroundRect->SetPosition(by);
  midgroundRect->SetPosition(by / 2);
}

// ---- Lenticular

void LenticularUICollectibleView::ShowEffect(bool on) {
  for (const Ref<Group>& picture : {rightCanvasGroup, centerCanvasGroup, leftCanvasGroup}) picture.Show(on);
}

void LenticularUICollectibleView::ResetEffect() {
  rightCanvasGroup->SetOpacity(0);
  leftCanvasGroup->SetOpacity(0);
  // Without fadeCenter, UpdateEffect never touches the center, so this is what keeps it opaque
  // beneath the side pictures.
  centerCanvasGroup->SetOpacity(1);
}

void LenticularUICollectibleView::UpdateEffect(const GyroscopeData& data) {
  // A side picture begins to show at the first of these tilts, and shows fully at the second.
  static constexpr double MIN_ANGLE = 0.05, MAX_ANGLE = 0.25;
  const double tilt = data.isSupported ? data.calculatedAttitude.Y : std::sin(0.5 * GameTime());
  // A measured tilt of 0.15 gives (0.15 - 0.05) / 0.2 = 0.5. The sine already swings between -1
  // and 1, so its size serves as the share directly.
  const double share = data.isSupported
                           ? std::clamp((std::abs(tilt) - MIN_ANGLE) / (MAX_ANGLE - MIN_ANGLE), 0., 1.)
                           : std::abs(tilt);
  // The sign picks the side, so the two side pictures never show together, and at a tilt of
  // exactly 0 both are hidden.
  leftCanvasGroup->SetOpacity(tilt > 0 ? Ease::Get(share, crossfade) : 0);
  rightCanvasGroup->SetOpacity(tilt < 0 ? Ease::Get(share, crossfade) : 0);
  if (fadeCenter) centerCanvasGroup->SetOpacity(Ease::Get(1 - share, crossfade));
}
}  // namespace Corvid
