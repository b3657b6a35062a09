#include "app/samples/CardSample.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/browser/CollectibleSelectionController.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/cards/views/ISceneDisplay.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(CollectibleCreationData, FIELD(Type), FIELD(Size), FIELD(AllowRotation), FIELD(ShowNotOwned),
       FIELD(LayerTypes), FIELD(SelectionMode), FIELD(GenerateCelebrationFx))
COMPONENT(CardSample, FIELD(id), FIELD(data), FIELD(showsBack), FIELD(isNeighbour), FIELD(chosen),
          FIELD(rayCamera))

Task<> CardSample::ShowCard() {
  // The ids of all sample editions but the first begin with its name.
  const std::vector ids{id, GameConfig::GetAppStringLower() + "-" + id};
  const auto models = co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(
      ids, CollectibleManager::DefaultCacheTag);
  if (!IsActive()) co_return;
  if (!models || models->empty()) co_return AppLog::LogWarning("There is no sample card '" + id + "'");
  const auto selection = std::make_shared<CollectibleSelectionController>();
  selection->SetCount(models->begin()->first, chosen);
  card = CollectibleFactory::Instance()->Create(models->begin()->second, data, selection, GetObject());
  if (!card) co_return;

  for (const auto& face : card->GetSceneDisplay()->GetRT_Controllers()) face->SetRaycastCamera(rayCamera);
  card->SetFocus(!isNeighbour);
  Forget(card->ExecuteAction(isNeighbour ? CollectibleAction::DEACTIVATE : CollectibleAction::ACTIVATE));
  if (data.GenerateCelebrationFx) Forget(card->ExecuteAction(CollectibleAction::CELEBRATION_FX_PLAY));
  if (!data.AllowRotation) co_return;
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

void CardSample::OnDisabled() {
  if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance())
    factory->Destroy(std::exchange(card, nullptr));
}
}  // namespace Corvid
