// ArcadeView: an arcade that is presented in ten named steps.
#pragma once
#include "app/rewards/wheel/ArcadeViewBase.h"
#include "app/rewards/wheel/ships/ArcadeSequenceStep.h"

namespace Corvid {
class ArcadeView final : public ArcadeViewBase {
 public:
  // The arcade begins anew, or makes way for another tab.
  void ResetScene();
  void DisableScene();
  // Null for an unknown name.
  Ref<ArcadeSequenceStep> GetStep(const std::string& name) const;

  Task<> BeginArcadeAction() override { return Play(BeginAction); }
  Task<> RevealArcadeReward(int index);
  Task<> EndArcadeAction() { return Play(EndAction); }
  Task<> BeginPrizeRefreshAnimation() override { return Play(BeginRefresh); }
  Task<> EndPrizeRefreshAnimation() override { return Play(EndRefresh); }
  Task<> ShowEarnedEnergyCelebration() override { return Play(CelebrateEarnedEnergy); }
  Task<> HideEarnedEnergyCelebration() override { return Play(HideCelebration); }
  Task<> ShowSelectedCard(std::shared_ptr<CollectibleModel> card) override;
  void HideSelectedCard() override {}

 private:
  using Steps = std::vector<std::pair<std::string_view, Ref<ArcadeSequenceStep>>>;

  Steps GetSteps() const;
  Task<> Play(Ref<ArcadeSequenceStep> step);
  void PlayInstead(const Ref<ArcadeSequenceStep>& step);

  // Each may be unset.
  Ref<ArcadeSequenceStep> Intro, BeginAction, RevealReward, EndAction, BeginRefresh, EndRefresh, SelectCard,
      HideArcade, CelebrateEarnedEnergy, HideCelebration;
  bool disableHighRes = false;  // a won card stays small

  ArcadeSequenceData sequenceData;
};
}  // namespace Corvid
