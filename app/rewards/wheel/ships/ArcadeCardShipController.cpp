/*
 * Times the reveal for all ships at once and reports when the winning card has arrived. The ships
 * fly by themselves; a routine here runs beside them on the same delays, moves the trench under
 * the winner and raises CardArrived. The place still expected is the shared state that ties the
 * normal arrival to the one forced by hiding.
 */
#include "app/rewards/wheel/ships/ArcadeCardShipController.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/wheel/ships/ArcadeCardShip.h"
#include "app/rewards/wheel/ships/ArcadeView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ArcadeCardShipController, FIELD(arcadeView), FIELD(shipCards), FIELD(RevealDelay), FIELD(trench),
          FIELD(trenchHome), FIELD(CardArrived), METHOD(StartCardShips), METHOD(ReturnShips))

void ArcadeCardShipController::OnEnabled() {
  if (std::ssize(shipCards) != arcadeView->GetNumberOfPrizes())
    AppLog::LogError("Not enough CardShip Objects");
}

void ArcadeCardShipController::StartCardShips(int wonIndex) {
  expected = wonIndex;
  Run(&ArcadeCardShipController::MoveTrenchObject, wonIndex);
  for (int index = 0; const Ref<ArcadeCardShip>& ship : shipCards) {
    const bool isWon = index++ == wonIndex;
    // With a delay of 3.5 the winner sets off at 3.5 seconds and the others at 4.5; the arrival is
    // told at 3.5 + 1.5 = 5.
    ship->EndMovement(isWon ? RevealDelay : RevealDelay + 1, isWon);
  }
}

Task<> ArcadeCardShipController::MoveTrenchObject(int wonIndex) {
  // The same delay as the winner's, so the trench joins it just as the glide begins.
  co_await Delay(RevealDelay);
  const Ref<SceneObject> ship = shipCards.at(size_t(wonIndex))->GetObject();
  ship->MoveLast();  // in front of the others
  trench->SetParent(ship, Keep::Local);
  trench->MoveFirst();
  trench.Show();
  co_await Delay(ArcadeCardShip::GLIDE_SECONDS);
  TellArrived();
}

void ArcadeCardShipController::TellArrived() {
  // Emptied before the event is raised, so each start reports at most one arrival, even if the
  // screen is hidden afterwards.
  if (const auto index = std::exchange(expected, std::nullopt)) CardArrived.Raise(*index);
}

// A ship that is hidden on its way counts as arrived, or those who wait for the card would wait for ever.
void ArcadeCardShipController::OnDisabled() {
  ReturnTrench();
  TellArrived();
}

void ArcadeCardShipController::ReturnShips() {
  if (!IsActive()) return;  // the ships return when they are shown
  // A reveal still running would otherwise fetch the trench again after it was sent home.
  StopRoutines();
  ReturnTrench();
  for (const Ref<ArcadeCardShip>& ship : shipCards) ship->Return();
}

void ArcadeCardShipController::ReturnTrench() {
  trench.Show(false);
  trench->SetParent(trenchHome, Keep::Local);
}
}  // namespace Corvid
