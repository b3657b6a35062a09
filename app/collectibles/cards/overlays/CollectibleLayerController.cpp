/*
 * Makes the overlays of one card from the layer types listed in the creation data. Initialize
 * gives the old layers back and then lets AddLayer decide, from the model, whether each type is
 * wanted. A wanted layer is fetched from the factory by Take, stored in a map by type, and set up
 * by its own Init. Enabling, showing and cleanup later work on that map. The selection and remove
 * layers also report to the controller, which raises its own events in turn.
 */
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"

#include "app/collectibles/cards/overlays/CollectibleFactLayers.h"
#include "app/collectibles/cards/overlays/CollectibleLayerFactory.h"
#include "app/collectibles/cards/overlays/CollectibleRemoveLayer.h"
#include "app/collectibles/cards/overlays/CollectibleSelectionLayer.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ScoreModel.h"
#include "app/contests/HeatIndexManager.h"
#include "app/core/log/AppLog.h"
#include "app/ui/widgets/panels/OrderedAttachPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CollectibleLayerController, FIELD(attachPanel))

void CollectibleLayerController::Initialize(const CollectibleModel& model,
                                            const CollectibleCreationData& data) {
  Cleanup();
  for (const CollectibleLayerType type : data.LayerTypes) {
    // The map holds only layers that were made. A type listed twice but not wanted for this card
    // is therefore skipped twice without a warning.
    if (layers.contains(type))
      AppLog::LogWarning(Format("Multiple layers of same type set! [{0}]", type));
    else
      AddLayer(type, model, data);
  }
}

template <class T>
Ref<T> CollectibleLayerController::Take(CollectibleLayerType type) {
  // The layer is stored as the base type and returned as T, so T has to fit the template that the
  // factory uses for this type.
  layers[type] = CollectibleLayerFactory::Instance()->GetOrCreateLayer(type, GetObject());
  return GetLayer<T>(type);
}

void CollectibleLayerController::AddLayer(CollectibleLayerType type, const CollectibleModel& model,
                                          const CollectibleCreationData& data) {
  const int owned = data.AlwaysShowMyCount ? model.GetMyOwnedCount() : model.GetOwnedCount();
  // With 5 owned and an instance limit of 3 this is 3; without a limit it stays 5.
  const int limited = std::min(owned, data.SelectionInstanceLimit.value_or(owned));
  switch (type) {
    case CollectibleLayerType::Count:
      // The limit decides only whether the count appears, while the number shown is what is owned.
      // With 5 owned, a limit of 3 shows 5 and a limit of 1 shows nothing.
      if (limited < 2) return;
      return Take<CollectibleCountLayer>(type)->Init(
          attachPanel, owned, data.AlwaysShowMyCount || model.IsMyVersionOfCollectible());
    case CollectibleLayerType::Type:
      return AddTypeLayer(model);
    case CollectibleLayerType::Status:
      return Take<CollectibleStatusLayer>(type)->Init(attachPanel, model.GetAvailability());
    case CollectibleLayerType::Need:
      if (model.GetMyOwnedCount() > 0) return;
      return Take<CollectibleLayer>(type)->Init(attachPanel);
    case CollectibleLayerType::Boost:
      return AddBoostLayer(model);
    case CollectibleLayerType::Selection: {
      const auto layer = Take<CollectibleSelectionLayer>(type);
      // The override takes the place of the limit altogether and may exceed it: with 2 owned and
      // an override of 4, up to 4 can be chosen.
      layer->Init(attachPanel, data.SelectionOverrideLimit.value_or(limited), data.SelectionMode);
      // The layer's Cleanup clears this event, so a layer used again for another card no longer
      // reports here.
      return Listen(layer->OnSelectionChanged, &CollectibleLayerController::SelectionChanged);
    }
    case CollectibleLayerType::Remove: {
      const auto layer = Take<CollectibleRemoveLayer>(type);
      layer->Init(attachPanel, data.Size);
      return Listen(layer->OnRemove, &CollectibleLayerController::Removed);
    }
  }
}

void CollectibleLayerController::AddTypeLayer(const CollectibleModel& model) {
  std::set<TemplateEffectType> effects{GetShownEffect(model)};
  // None is taken out so that an empty set means there is nothing to tell. An award without any
  // effect still gets the layer.
  effects.erase(TemplateEffectType::None);
  if (model.IsAward()) effects.insert(TemplateEffectType::Award);
  if (!effects.empty()) Take<CollectibleTypeLayer>(CollectibleLayerType::Type)->Init(attachPanel, effects);
}

void CollectibleLayerController::AddBoostLayer(const CollectibleModel& model) {
  const auto& scores = model.GetScores();
  // A card without scores has no tier, yet still gets the layer with its boost text.
  const HeatTier tier = scores ? HeatIndexManager::GetCachedHeatTier(scores->GetHeatIndexId()).Tier : nullptr;
  Take<CollectibleBoostLayer>(CollectibleLayerType::Boost)
      ->Init(attachPanel, model.GetCalculatedBoostFormatted(), tier.get());
}

void CollectibleLayerController::Cleanup() {
  attachPanel.Try(&OrderedAttachPanel::Clear);
  // The map is emptied before the first layer is given back, so GetLayer finds nothing while they
  // go.
  for (const auto& [type, layer] : std::exchange(layers, {}))
    CollectibleLayerFactory::Instance().Try(&CollectibleLayerFactory::DestroyLayer, layer);
}

void CollectibleLayerController::SetEnabledLayers(const std::vector<CollectibleLayerType>& types) {
  for (const auto& [type, layer] : layers) layer->EnableLayer(std::ranges::count(types, type) > 0);
}

void CollectibleLayerController::EnableLayer(CollectibleLayerType type, bool enable) {
  // A type for which the card has no layer is passed over, so callers need not ask first.
  GetLayer(type).Try(&CollectibleLayer::EnableLayer, enable);
}

void CollectibleLayerController::ShowLayers(bool on) {
  // Showing does not enable: the widgets of a disabled layer stay hidden even after ShowAll.
  for (const auto& [type, layer] : layers) layer.Show(on);
}
}  // namespace Corvid
