// TierController: one tier of a journey, with one of its objectives, the way to its reward and its store.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "app/ui/navigation/DeeplinkModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CampaignStorePanel;
class DeepLinkButtonPanel;
class ObjectivesController;
class RadioButtonController;
class TierView;

class TierController final : public Component {
 public:
  Engine::Event<const JourneyModel&> TierClaimed;  // carries the journey as it is then
  Engine::Event<> ClaimFailed;                     // or the answer to the claim was lost
  Engine::Event<> ProductPurchased;
  Engine::Event<const ObjectiveModel&> ObjectiveSelected;

  void ShowTier(const JourneyModel::Tier& tier);
  // For when the counts on the panels have changed.
  void ResetCachedPanels();

 private:
  void OnCreated() override;
  void ShowExpiry();
  void ShowObjectiveButtons();
  void ShowObjective(size_t index);
  void ObjectiveButtonSelected(int index);
  Task<> ClaimObjective();
  void OnProductPurchased() { ProductPurchased.Raise(); }
  void OnDeeplinkClicked(const std::string& link, const DeeplinkModel& model);

  Ref<RadioButtonController> objectiveRadioButtonController;
  Ref<ObjectivesController> objectivesController;
  Ref<TierView> tierView;
  Ref<CampaignStorePanel> storePanel;
  Ref<DeepLinkButtonPanel> deepLinkButtonPanel;
  Ref<SceneObject> interactWithPanelRoot;

  JourneyModel::Tier tierModel;
  size_t activeObjective = 0;
};
}  // namespace Corvid
