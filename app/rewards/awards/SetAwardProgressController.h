// SetAwardProgressController: the screen of awards: those to claim, and below them those that the user is
// collecting for.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/awards/AwardModel.h"
#include "app/ui/lists/PagedListScreen.h"

namespace Corvid {
class ClaimableAwardsPanel;

class SetAwardProgressController final : public PagedListScreen<AwardProgressModel> {
 private:
  void OnCreated() override;
  void OnStarted() override;
  PageTask FetchPage(PagedRequest page) override;
  void Fill(const Ref<ScrollCell>& cell, const AwardProgressModel& progress, int index) override;
  void OnSearched();
  void OnClicked(const AwardProgressModel& progress);
  void OnShowTrophies();
  void OnCardsChanged() { redemptionAcquiredSinceLastRefresh = true; }
  void OnCanvasSwitched(bool isVisible);

  Ref<ClaimableAwardsPanel> awardsPanel;
  Ref<Button> trophiesButton;
  Ref<Canvas> canvas;

  bool redemptionAcquiredSinceLastRefresh = false;
};
}  // namespace Corvid
