// GuideInteractionItem and its variants: mark the element of a screen that steps of a guide point at. When
// the guide comes to such a step, its tooltip stands at the element.
//
//   "GuideInteractionItem": {
//     "guideStepBlueprint": ["Guides/steps/ToStore"],
//     "tooltipAttachTransform": ".", "tooltipPointerEventHandler": "Touch", "forceInteractElement": "Touch" }
#pragma once
#include "app/Corvid.h"
#include "app/guide/GuideBlueprintSO.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AwardItemView;
class AwardsController;
class ScrollRectExtension;
class SnapScrollView;
class StoreProductView;

class GuideInteractionItem : public Component {
 public:
  // Shows the tooltip of a step, once, if the element takes part in the step.
  virtual void ShowTooltip(GuideBlueprintSO& step);
  virtual void HideTooltip() {}

 protected:
  void OnCreated() override;
  void OnStarted() override;
  void ShowAttached(GuideBlueprintSO& step) const;

  Ref<Rectangle> tooltipAttachTransform;
  Ref<Rectangle> questionAttachTransform;  // for a step that only asks: without what can't be pressed then
  Ref<Corvid::ScrollRectExtension> ScrollRectExtension;  // brings the element into view; may be unset

 private:
  bool ConfigureGuideInteraction(const GuideBlueprintSO& step);
  void BringIntoView() const;
  void OnForceInteractElementClick();

  std::vector<std::shared_ptr<GuideBlueprintSO>> GuideStepBlueprint;
  std::shared_ptr<GuideScriptSO> DiscoverableGuide;  // a guide on notices begins when the element is pressed
  Ref<SceneObject> tooltipPointerEventHandler;       // gets the touches through the tooltip's ground
  Ref<Button> forceInteractElement;
};

// Marks an award's card in a carousel.
class GuideAwardInteractionItem final : public GuideInteractionItem {
  void ShowTooltip(GuideBlueprintSO& step) override;
  void OnStarted() override;
  int GetAwardsIndex() const;

  Ref<AwardItemView> AwardItem;
  Ref<SnapScrollView> snapScrollView;
  Ref<AwardsController> awardsController;
};

// Marks a product in the store.
class GuideStoreInteractionItem final : public GuideInteractionItem {
  void ShowTooltip(GuideBlueprintSO& step) override;
  void OnStarted() override;

  Ref<StoreProductView> StoreItem;
};

// Marks an element of a popup, above which the tooltip has to stand.
class GuidePopupInteractionItem final : public GuideInteractionItem {
  void ShowTooltip(GuideBlueprintSO& step) override;
  void HideTooltip() override;
  void OnDisabled() override { HideTooltip(); }
};
}  // namespace Corvid
