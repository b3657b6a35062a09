// CardLean: turns a card in space a little, so that the light moves over it: towards a finger that lies on
// it, else with the phone, and where that can't tell how it is held, slowly by itself, until nobody has
// touched the screen for a while.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleRenderTextureController;
struct GyroscopeData;

class CardLean final : public Component {
 public:
  // A resting card stands still, as one beside the card that is looked at does.
  void Wake() { isAwake = true; }
  void Rest() { isAwake = false; }
  void Hold() { isHeld = true; }
  void LetGo() { isHeld = false; }

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  void Tilted(const GyroscopeData& data);
  // How far the card's right side, and how far its upper one, is to go away from the viewer, from -1 to 1.
  Vector2 FindWanted() const;
  void ShowLean();

  Vector2 mostDegrees{21, 14};
  Ref<CollectibleRenderTextureController> face;  // knows the camera that the user looks through
  Ref<SceneObject> shadow;                       // slides over the floor with the card

  Vector2 degrees, velocity;
  std::optional<Vector2> tilt;
  double age = 0, touchedAt = 0;
  double pace = 1, paceVelocity = 0;  // how fast the card moves by itself
  bool isAwake = true, isHeld = false;
};
}  // namespace Corvid
