// ContestPrizeInfoView: what there is to win, or the mark that nobody knows it.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/Redeemable.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RedeemableItemPanel;

class ContestPrizeInfoView : public Component {
 public:
  using Component::Show;
  // A reward with the same cards as before is left as it stands.
  virtual void Show(const std::optional<Redeemable>& reward);
  void Hide();
  void ClearRedeemablePanel();

  void OnCreated() override;

 protected:
  Ref<RedeemableItemPanel> panel;

 private:
  Ref<SceneObject> invalidPrizeMark;

  std::optional<Redeemable> data;
};
}  // namespace Corvid
