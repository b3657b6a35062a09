// ClaimItemView: a free reward in a list: what it is, and the way to claim it or the time until then. What
// its content leaves out isn't shown.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ClaimItemView final : public Component {
 public:
  Engine::Event<> ClaimButtonClicked;

  void SetTitle(const std::string& text);
  void SetButtonText(const std::string& text);
  // Shows how long the reward can be claimed, and nothing below 1.
  void SetCountDown(int seconds);
  // Shows how long it is until the reward can be claimed. Meanwhile that stands in place of the button.
  void SetCountDownForMysteryBox(int seconds);
  void HideExpirationTimer();

  void ShowMysteryBoxIcon() { MysteryBoxIcon.Show(); }
  void ShowFreeCoinsIcon() { FreeCoinsIcon.Show(); }
  void ShowPackIcon() { PackIcon.Show(); }

  void OnCreated() override;

 private:
  void ShowTime(const char* prefixTerm, int seconds);
  void OnClaim() { ClaimButtonClicked.Raise(); }

  Ref<Text> TitleText, ButtonText, expirationText;
  Ref<Button> ClaimButton;
  Ref<SceneObject> PackIcon, MysteryBoxIcon, FreeCoinsIcon, ExpirationRoot;
};
}  // namespace Corvid
