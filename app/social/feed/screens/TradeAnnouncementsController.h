// TradeAnnouncementsController: the tab where collectors tell what they trade.
#pragma once
#include "app/Corvid.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class RegularFeedController;

class TradeAnnouncementsController final : public ScreenControllerBase {
 private:
  void OnScreenCreated() override;
  void OnCanvasVisible() override;
  void ShowDataLoading() override {}  // the list does that

  Ref<RegularFeedController> feedController;
};
}  // namespace Corvid
