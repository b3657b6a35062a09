// AwardsController: a carousel of awards. Without any it hides.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/awards/AwardModel.h"
#include "app/ui/lists/scroll/ScrollCell.h"

namespace Corvid {
class EnhanceablePanel;
class SnapScrollView;

class AwardsController final : public Component {
 public:
  // The callback comes after each claim. With `retainPosition` the same place stays in the middle.
  void Initialize(AwardModels awards, Handler<void()> onClaimCb, bool retainPosition,
                  bool isClaimTracked = false);
  void SetActive(bool active) { awardRoot.Show(active); }
  const AwardModels& GetModels() const { return models; }

 private:
  void OnCreated() override;
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnToggleExpand();

  Ref<SnapScrollView> snapScrollView;
  Ref<SceneObject> awardRoot;
  Ref<EnhanceablePanel> enhanceablePanel;  // may be unset

  AwardModels models;
  Handler<void()> onClaim;
  bool trackClaimOrigin = false;
};
}  // namespace Corvid
