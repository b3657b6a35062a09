// ContestViewBase: a contest in brief, with a button to its details.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ContestInfoView;

class ContestViewBase : public Component {
 public:
  Engine::Event<const IContestInfo&> SeeDetailsSelected;

  using Component::Show;
  void Show(std::shared_ptr<const IContestInfo> contest);
  void Hide();
  void SeeDetails();

  void OnCreated() override;

 private:
  Ref<ContestInfoView> contestInfoView;
  Ref<Button> seeDetailsButton;  // may be unset

  std::shared_ptr<const IContestInfo> data;
};
}  // namespace Corvid
