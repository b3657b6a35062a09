/*
 * Loads a card by id and puts it on the sample's own object, where it can be turned, swapped and
 * celebrated. Starting and changing both go through ShowCard, which looks the id up, replaces the
 * previous card and wires the tap. Every later action is sent to the card that is current at that
 * moment. Disabling the sample gives the card back to the factory.
 */
#include "app/samples/CardSample.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "app/ui/layers/LayeredScene.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CollectibleCreationData, FIELD(Type), FIELD(Size), FIELD(AllowRotation), FIELD(ShowNotOwned),
       FIELD(LayerTypes), FIELD(SelectionMode), FIELD(GenerateCelebrationFx), FIELD(CelebrationScene))
COMPONENT(CardSample, FIELD(id), FIELD(data), FIELD(showsBack), FIELD(chosen), METHOD(Change),
          METHOD(Celebrate), METHOD(StopCelebrating))

Task<> CardSample::ShowCard() {
  // The ids of all sample editions but the first begin with its name.
  const std::vector ids{id, GameConfig::GetAppStringLower() + "-" + id};
  const auto models = co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(
      ids, CollectibleManager::DefaultCacheTag);
  // The sample may have been disabled during the wait. Its GiveBack has then already run, and a
  // card made now would be left behind.
  if (!IsActive()) co_return;
  if (!models || models->empty()) co_return AppLog::LogWarning("There is no sample card '" + id + "'");
  const auto selection = std::make_shared<CollectibleSelectionController>();
  selection->SetCount(models->begin()->first, chosen);
  // Comes after the lookup, so the old card stays up while the new one loads, and also when the id
  // finds nothing.
  GiveBack();
  card = CollectibleFactory::Instance()->Create(models->begin()->second, data, selection, GetObject());
  if (!card) co_return;

  card->SetFocus(true);
  Forget(card->ExecuteAction(CollectibleAction::ACTIVATE));
  if (data.GenerateCelebrationFx) Forget(CelebrateWhenLoaded());
  if (!data.AllowRotation) co_return;
  // The side shown is kept across Change, so a new card takes it at once, without an animated
  // turn.
  Flip(true);
  card->OnTap.Add(this, [this](const Ref<CollectibleController>&) {
    showsBack = !showsBack;
    Flip(false);
  });
}

void CardSample::Flip(bool atOnce) {
  CollectibleActionParams parameters(atOnce);
  parameters.SetParam(CollectibleActionParams::ROTATE_FRONT, !showsBack);
  Forget(card->ExecuteAction(CollectibleAction::ROTATE_180, parameters));
}

void CardSample::Change(std::string otherId) {
  id = std::move(otherId);
  Forget(ShowCard());
}

Task<> CardSample::CelebrateWhenLoaded() {
  if ((co_await card->GetLoadingTask().Or(CardLoadResult::Cancelled())).Success) Celebrate(true);
}

void CardSample::Celebrate(bool show) {
  CollectibleActionParams parameters;
  parameters.SetParam(CollectibleActionParams::SHOW, show);
  // The load that leads here may outlast the card, hence the check.
  if (card) Forget(card->ExecuteAction(CollectibleAction::CELEBRATION_FX_PLAY, parameters));
}

void CardSample::StopCelebrating() {
  if (card) Forget(card->ExecuteAction(CollectibleAction::CELEBRATION_FX_STOP));
}

void CardSample::GiveBack() {
  if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance())
    factory->Destroy(std::exchange(card, nullptr));
}
}  // namespace Corvid
