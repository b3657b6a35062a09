// ArcadeCardShipController: leads the ships at the reveal.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArcadeCardShip;
class ArcadeView;

class ArcadeCardShipController final : public Component {
 public:
  Engine::Event<int> CardArrived;  // carries the card's place

  void StartCardShips(int wonIndex);
  // Lets all ships fly again, for the next play.
  void ReturnShips();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  Task<> MoveTrenchObject(int wonIndex);
  void TellArrived();
  void ReturnTrench();

  Ref<ArcadeView> arcadeView;
  std::vector<Ref<ArcadeCardShip>> shipCards;  // by the places of the prizes
  double RevealDelay = 3.5;
  std::optional<int> expected;          // the place of the card that is on its way
  Ref<SceneObject> trench, trenchHome;  // lies behind the card that was won, and else at home
};
}  // namespace Corvid
