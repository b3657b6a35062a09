// CraftingItemComponent: one craft in the hub: what it takes and gives, and the one thing that can be done
// with it now. It opens to the cards that it needs and all that it gives.
#pragma once
#include "app/crafting/hub/CraftingAction.h"
#include "app/rewards/panel/RedeemableItemData.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleCountPanel;
class ComplexMeter;
class ExpandablePanel;
class RedeemableItemPanel;
class TimerView;

class CraftingItemComponent final : public Component {
 public:
  using Component::Show;
  // Cards are cached under the tag.
  void Show(CraftPointer craft, const std::string& collectiblesCacheTag, CraftingHandler handler);
  void Hide();
  // Offers what can be done with the craft just now.
  void RefreshState();

  void OnCreated() override;

 private:
  void ShowWhatIsMissing();
  void InitRequirements();
  std::vector<RedeemableItemViewData> GetInputs();
  void InitReward();
  void ShowDetails();
  void ClearDetails();

  void OnStartCraft() { Tell(CraftingAction::Start); }
  void OnSkip() { Tell(CraftingAction::Skip); }
  void OnClaim() { Tell(CraftingAction::Claim); }
  void TimerComplete();
  void OnInfoPressed();
  void Tell(CraftingAction action) { handler(action, craftingDefinition); }

  Ref<Text> craftingTitleText, remainingUsesText, numberInputsText;
  Ref<RedeemableItemPanel> inputSummary, outputSummary;
  Ref<SceneObject> hiddenReward;
  Color RequirementsMetColor, RequirementsNotMetColor;

  Ref<Text> lockedText;
  Ref<ComplexMeter> requirementProgressMeter;
  Ref<SceneObject> craftingRoot;
  Ref<TimerView> craftingTimer;
  Ref<Text> skipCostText;
  Ref<Button> startCraftButton, skipButton, claimButton;

  Ref<ExpandablePanel> expandablePanel;
  Ref<Button> expandButton;
  Ref<Text> requirementHeaderText, rewardHeaderText;
  Ref<CollectibleCountPanel> progressCountPanel;
  Ref<RedeemableItemPanel> redeemableItemPanel;

  CraftPointer craftingDefinition;
  std::string collectiblesCacheTag;
  CraftingHandler handler;
};
}  // namespace Corvid
