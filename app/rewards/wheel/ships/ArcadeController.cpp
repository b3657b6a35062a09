/*
 * Runs the reveal with the ships and switches their scene on and off with the selected tab. A win
 * goes through four stages, each waiting for the one before: reveal, card if there is one, removal
 * of the prize, end of the action.
 */
#include "app/rewards/wheel/ships/ArcadeController.h"

#include "app/rewards/wheel/ships/ArcadeView.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ArcadeController, BASE(ArcadeControllerBase))

void ArcadeController::OnEnabled() {
  // The override replaces the base's own set-up, so it has to be called here.
  ArcadeControllerBase::OnEnabled();
  ListenWhileEnabled(LayoutContainer::TabSelectedEvent, &ArcadeController::HandleTabSelected);
}

void ArcadeController::HandleTabSelected(const UrlBuilder& tab) {
  const bool isShown = tab.GetUrl().find(Navigator::PrizeWheelMain) != std::string::npos;
  isShown ? view.As<ArcadeView>()->ResetScene() : view.As<ArcadeView>()->DisableScene();
}

Task<> ArcadeController::OnStartAction(int prizeIndex) {
  const Ref<ArcadeView> ships = view.As<ArcadeView>();
  co_await ships->RevealArcadeReward(prizeIndex);
  if (const std::shared_ptr<CollectibleModel> card = GetCardAt(prizeIndex))
    co_await ships->ShowSelectedCard(card);
  // Unlike on the wheel, the prize stays in its place until the card has been shown.
  RemoveFromArcade(prizeIndex);
  co_await ships->EndArcadeAction();
}
}  // namespace Corvid
