// PrizeWheelController: the screen of the prize wheel, which turns to the prize that was won.
#pragma once
#include "app/rewards/wheel/ArcadeControllerBase.h"

namespace Corvid {
class PrizeWheelView;
class SpinnerComponent;

class PrizeWheelController final : public ArcadeControllerBase {
 private:
  Task<> OnStartAction(int prizeIndex) override;

  Ref<SpinnerComponent> spinnerComponent;
};
}  // namespace Corvid
