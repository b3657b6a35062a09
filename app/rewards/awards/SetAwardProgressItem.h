// SetAwardProgressItem: an award that the user is collecting for, and how many of its cards they have.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/awards/AwardModel.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AwardItemView;
class ComplexMeter;

class SetAwardProgressItem final : public Component, public IPagedCellController<AwardProgressModel> {
 public:
  void Initialize(const AwardProgressModel& progress) override;
  void SetCallbacks(Handler<void()> onClicked) { onClick = std::move(onClicked); }

 private:
  void OnCreated() override;
  void OnClick() { std::invoke(Handler(onClick)); }

  Ref<AwardItemView> awardView;
  Ref<ComplexMeter> progressMeter;
  Ref<Button> button;

  Handler<void()> onClick;
};
}  // namespace Corvid
