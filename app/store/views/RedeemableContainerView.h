// RedeemableContainerView: one thing that a store item holds: a kind of pack, or its single cards.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Grid;
}

namespace Corvid {
class Redeemable;
class RedeemableItemPanel;
struct RedemptionAcquiredEvent;

class RedeemableContainerView final : public Component {
 public:
  // Empty texts are hidden.
  struct Texts {
    std::string Title, CountInfo, Headline, Description;
  };

  // The cards of the bundle are shown, and nothing else that it holds.
  void Init(const Texts& texts, const Redeemable& cards);

 private:
  void OnCreated() override;
  void OnResized() override { ResetGridConstraintCount(); }
  void SetCollectiblesInfo(const Redeemable& cards);
  void ResetGridConstraintCount();
  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);

  Ref<Text> title, headline, description, countInfo;
  Ref<SceneObject> expandButtonRoot;  // the button that unfolds the description
  Ref<RedeemableItemPanel> collectiblePanel;
  Ref<Engine::Grid> collectibleGrid;  // as large as this view

  int originalGridLeftPadding = 0;
  bool collectiblesAcquiredSinceRefresh = false;
};
}  // namespace Corvid
