#include "app/ui/screens/LoadingScreen.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(LoadingScreen, FIELD(overlay), FIELD(animation), FIELD(optionalLoadingTextBox),
          FIELD(optionalLoadingText), FIELD(appearance))

void LoadingScreen::Show(const std::string& optionalText, bool showOverlay, bool showAnimation) {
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

// When one wait follows another, it stays as it is seen.
void LoadingScreen::OnEnabled() {
  if (appearance && hiddenInFrame != FrameNumber()) Forget(appearance->Play("Wait"));
}
}  // namespace Corvid
