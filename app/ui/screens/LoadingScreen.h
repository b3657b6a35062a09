// LoadingScreen: shows that something is loading, with an overlay, an animation and a text.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingScreen final : public Component {
 public:
  using Component::Show;
  void Show(const std::string& optionalText, bool showOverlay, bool showAnimation);
  void Hide() { Show(false); }
  void SetOptionalText(const std::string& text);

 private:
  void OnCreated() override { SetOptionalText({}); }
  void OnEnabled() override;
  void OnDisabled() override { hiddenInFrame = FrameNumber(); }
  void OnFrame() override;

  Ref<SceneObject> overlay, animation, optionalLoadingTextBox;
  Ref<Text> optionalLoadingText;
  Ref<Animator> appearance;  // hides the screen at first, so that quick answers don't flicker
  Ref<SceneObject> tips;     // for those who wait long
  double shownSince = 0;
  std::optional<std::int64_t> hiddenInFrame;
};
}  // namespace Corvid
