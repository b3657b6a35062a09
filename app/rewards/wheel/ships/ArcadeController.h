// ArcadeController: the screen of the card ships, one of which brings the prize that was won.
#pragma once
#include "app/rewards/wheel/ArcadeControllerBase.h"

namespace Corvid {
class UrlBuilder;

class ArcadeController final : public ArcadeControllerBase {
 private:
  void OnEnabled() override;
  Task<> OnStartAction(int prizeIndex) override;
  void HandleTabSelected(const UrlBuilder& tab);
};
}  // namespace Corvid
