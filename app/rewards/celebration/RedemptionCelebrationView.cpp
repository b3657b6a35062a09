/*
 * Turns clicks on two buttons into the events OnSkip and OnExit, plays the view's In and Out
 * animations, and words the skip button from a list of labels. A SkipButtonLabel looks up the view
 * above it when it is enabled and adds itself, and takes itself out again when it is disabled.
 */
#include "app/rewards/celebration/RedemptionCelebrationView.h"

#include "app/ui/screens/LoadingScreenController.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(RedemptionCelebrationView, FIELD(skipButton), FIELD(exitButton), FIELD(skipText), FIELD(appearance),
          FIELD(loadingScreen), METHOD(Skip))
COMPONENT(SkipButtonLabel, FIELD(Term, "term"))

void RedemptionCelebrationView::OnCreated() {
  Listen(skipButton->Clicked, &RedemptionCelebrationView::Skip);
  Listen(exitButton->Clicked, &RedemptionCelebrationView::Exit);
  WordSkipButton();
}

// The steps that are prepared behind this view need its layout at once, so it doesn't wait for the animator
// to show it.
void RedemptionCelebrationView::SetVisible(bool visible) {
  // A call that repeats the present state ends here, so the animation isn't started a second time.
  if (std::exchange(isVisible, visible) == visible) return;
  if (visible) appearance.Show(true);
  Forget(appearance->Play(visible ? "In" : "Out"));
}

void RedemptionCelebrationView::ShowLoading(bool show) {
  if (!loadingScreen) return;
  if (show)
    loadingScreen->ShowLoading();
  else
    loadingScreen->Hide();
}

void RedemptionCelebrationView::AddLabel(const Ref<SkipButtonLabel>& label) {
  labels.push_back(label);
  WordSkipButton();
}

void RedemptionCelebrationView::RemoveLabel(const Ref<SkipButtonLabel>& label) {
  std::erase(labels, label);
  WordSkipButton();
}

void RedemptionCelebrationView::WordSkipButton() {
  // If label A is added and then B, B's term is shown; once B is removed, A's term comes back.
  if (skipText) skipText->SetTerm(labels.empty() ? "Celebration/CONTINUE" : labels.back()->Term);
}

void SkipButtonLabel::OnEnabled() {
  view = GetObject()->GetAbove<RedemptionCelebrationView>();
  view.Try(&RedemptionCelebrationView::AddLabel, this);
}

void SkipButtonLabel::OnDisabled() {
  view.Try(&RedemptionCelebrationView::RemoveLabel, this);
}
}  // namespace Corvid
