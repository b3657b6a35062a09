/*
 * Sets up the parts of the screen before switching it on, then counts the time since it appeared
 * and shows the tips after four seconds.
 */
#include "app/ui/screens/LoadingScreen.h"

#include "engine/base/Time.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(LoadingScreen, FIELD(overlay), FIELD(animation), FIELD(optionalLoadingTextBox),
          FIELD(optionalLoadingText), FIELD(appearance), FIELD(tips))

void LoadingScreen::Show(const std::string& optionalText, bool showOverlay, bool showAnimation) {
  // OnCreated empties the text, so it has to run before the new text is set.
  EnsureCreated();
  SetOptionalText(optionalText);
  overlay.Show(showOverlay);
  animation.Show(showAnimation);
  Show(true);
}

void LoadingScreen::SetOptionalText(const std::string& text) {
  if (!optionalLoadingText) return;
  optionalLoadingText->SetText(text);
  optionalLoadingTextBox.Show(!text.empty());
}

// When one wait follows another in the same frame, the screen stays as the user sees it.
void LoadingScreen::OnEnabled() {
  // Returning here also keeps shownSince, so waits that follow on each other add up until the tips
  // show.
  if (hiddenInFrame == FrameNumber()) return;
  if (appearance) Forget(appearance->Play("Wait"));
  shownSince = RealTime();
  tips.Show(false);
}

void LoadingScreen::OnFrame() {
  static constexpr double PATIENCE = 4;
  if (tips) tips.Show(RealTime() - shownSince > PATIENCE);
}
}  // namespace Corvid
