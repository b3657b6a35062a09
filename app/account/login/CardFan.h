// CardFan: the cards above the first-run and the login screen. Each edition names its own in the settings.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardPicture;

class CardFan final : public Component {
  void OnCreated() override;
  void OnResized() override;

  std::vector<Ref<CardPicture>> cards;  // from left to right
  Ref<SceneObject> stage;               // holds them, and shrinks where the fan has less room
};
}  // namespace Corvid
