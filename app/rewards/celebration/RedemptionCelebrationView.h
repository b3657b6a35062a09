// RedemptionCelebrationView: what all steps of a celebration have in common: the ground, the button that goes
// on and the one that ends it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreenController;
class SkipButtonLabel;

class RedemptionCelebrationView final : public Component {
 public:
  Engine::Event<> OnSkip, OnExit;

  void SetVisible(bool visible);
  void EnableSkip(bool enable) { skipButton.Show(enable); }
  void ShowLoading(bool show);

  // The label that came last words the skip button.
  void AddLabel(const Ref<SkipButtonLabel>& label);
  void RemoveLabel(const Ref<SkipButtonLabel>& label);

  void OnCreated() override;

 private:
  void Skip() { OnSkip.Raise(); }
  void Exit() { OnExit.Raise(); }
  void WordSkipButton();

  Ref<Button> skipButton, exitButton;
  Ref<Text> skipText;
  Ref<Animator> appearance;
  Ref<LoadingScreenController> loadingScreen;  // may be unset

  std::vector<Ref<SkipButtonLabel>> labels;
  bool isVisible = false;
};

// While this is shown, the skip button of the view above it says what comes next.
class SkipButtonLabel final : public Component {
 public:
  std::string Term;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<RedemptionCelebrationView> view;
};
}  // namespace Corvid
