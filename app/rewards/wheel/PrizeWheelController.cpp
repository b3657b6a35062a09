/*
 * Plays a win in order: the wheel turns to the prize, its closing animation starts without being
 * waited for, the prize leaves the arcade, and a card is shown last.
 */
#include "app/rewards/wheel/PrizeWheelController.h"

#include "app/rewards/wheel/PrizeWheelView.h"
#include "app/rewards/wheel/SpinnerComponent.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(PrizeWheelController, FIELD(spinnerComponent), BASE(ArcadeControllerBase))

Task<> PrizeWheelController::OnStartAction(int prizeIndex) {
  co_await spinnerComponent->StartSpinWheel(prizeIndex, view->GetNumberOfPrizes());
  Forget(view.As<PrizeWheelView>()->EndSpin());
  // Fetched before the prize is removed, and kept alive by this pointer.
  const std::shared_ptr<CollectibleModel> card = GetCardAt(prizeIndex);
  RemoveFromArcade(prizeIndex);
  if (card) co_await view->ShowSelectedCard(card);
}
}  // namespace Corvid
