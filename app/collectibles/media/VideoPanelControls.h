// VideoPanelControls: play, pause, replay and a bar to scrub, over a film. They leave while it plays, and
// come back with a touch.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class Slider;
}

namespace Corvid {
class VideoPanel;

class VideoPanelControls final : public Component, public PressHandler, public HoverHandler {
 public:
  enum class State { PENDING, LOADING, LOADING_FAILED, STOPPED, PLAYING, PAUSED, COMPLETED };

  State GetCurrentState() const;
  void EnableInteractivity(bool canInteract);
  void ShowControlPanel();
  void HideControlPanel();

  void OnPress(PointerEvent&) override { ShowControlPanel(); }
  void OnEnter(PointerEvent&) override { wasEntered = true; }

 private:
  void OnCreated() override;
  void OnFrame() override;

  void RefreshState();
  void RefreshButtons();
  void UpdateProgress();
  Task<> FadeOut();
  void SetPanelTransparency(double opacity);

  void OnPlay();
  void OnPause();
  void OnReplay();
  void OnScrub(double value);
  void OnPlaybackError();

  Ref<VideoPanel> videoPanel;
  Ref<Group> content;
  bool hideOnPlay = true, alwaysShowPlay = false, alwaysShowReplay = false;
  Ref<Button> playButton, pauseButton, replayButton;
  Ref<Slider> scrubbingScrollbar;  // its fill shows the progress
  Ref<SceneObject> loadingErrorMark, playbackErrorMark;
  double showDuration = 0.7, fadeDuration = 0.7;

  Routine showControlPanelRun{this};
  bool updatingScrubbingScrollbar = false, wasEntered = false;
};
}  // namespace Corvid
