// Fronts that change as the phone is tilted, and slowly by themselves where it can't tell. A card that the
// user doesn't own shows one still picture, and loads no other.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/CollectibleView.h"
#include "engine/base/math/Vector.h"
#include "engine/motion/Ease.h"

namespace Corvid {
class PropertyField;
struct GyroscopeData;

class TiltedUICollectibleView : public CollectibleView {
 public:
  void Build(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data) override;
  // The front moves only while it is seen: a view that waits in the pool must not keep frames coming.
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void InitializePropertyFields(const std::shared_ptr<CollectibleModel>& model,
                                const CollectibleCreationData& data) override;
  void Tilted(const GyroscopeData& data);

  virtual void ShowEffect(bool on) = 0;
  virtual void ResetEffect() = 0;
  virtual void UpdateEffect(const GyroscopeData& data) = 0;

  Ref<SceneObject> staticRoot;
  Ref<PropertyField> primaryImageField;
  std::vector<Ref<PropertyField>> effectImageFields;
};

// A front of three layers: the background moves, the middle one half as far, and the foreground stays.
class ParallaxUICollectibleView final : public TiltedUICollectibleView {
 public:
  // Keeps an offset within the range, or with `loop` wraps it at twice the range.
  static double GetOffset(double offset, double range, bool loop);

 private:
  void ShowEffect(bool on) override;
  void ResetEffect() override { Shift({}); }
  void UpdateEffect(const GyroscopeData& data) override;
  void Shift(Vector2 by);

  Ref<Rectangle> backgroundRect, midgroundRect, foregroundRect;
  // These go by the axis about which the phone turns: y moves the layers sideways.
  Vector2 parallaxSpeed{1, 1}, parallaxAngleRange{1, 1};
  bool useXAxis = false, parallaxLoopX = false, parallaxLoopY = false;
};

// A front of three pictures that fade into each other.
class LenticularUICollectibleView final : public TiltedUICollectibleView {
 private:
  void ShowEffect(bool on) override;
  void ResetEffect() override;
  void UpdateEffect(const GyroscopeData& data) override;

  Ref<Group> rightCanvasGroup, centerCanvasGroup, leftCanvasGroup;
  Ease::Type crossfade = Ease::Type::Linear;
  bool fadeCenter = false;
};
}  // namespace Corvid
