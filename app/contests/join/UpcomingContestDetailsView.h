// UpcomingContestDetailsView: the details of a contest to enter, what that costs, and the button to do it.
#pragma once
#include "app/contests/join/ContestDetailsView.h"

namespace Corvid {
class CostView;

class UpcomingContestDetailsView final : public ContestDetailsView {
 public:
  Engine::Event<Contest> JoinSelected;

  using ContestDetailsView::Show;
  void Show(const Contest& shown, Games games);
  void Hide() override;

  void OnCreated() override;

 private:
  void OnJoin();

  Ref<Button> joinButton;
  Ref<CostView> costView;
  std::vector<Ref<SceneObject>> objectsToShowOnFree, objectsToShowOnPaid;
};
}  // namespace Corvid
