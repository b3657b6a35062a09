// VideoPanelControls: play, pause, replay, a bar for the progress and one to scrub, over a film. They leave
// while it plays, and come back with a touch.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class Scrollbar;
class Slider;
}  // namespace Engine

namespace Corvid {
class VideoPanel;

class VideoPanelControls final : public Component, public PressHandler, public HoverHandler {
 public:
  enum class State { PENDING, LOADING, LOADING_FAILED, STOPPED, PLAYING, PAUSED, COMPLETED };

  State GetCurrentState() const;
  void EnableInteractivity(bool canInteract);
  void ShowControlPanel();
  void HideControlPanel();
  // Between these two the controls stay, and the bar to scrub keeps to the finger.
  void OnBeginScrubbing();
  void OnEndScrubbing();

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
  Ref<Scrollbar> progressScrollbar;  // the size of its handle shows the progress
  Ref<Slider> scrubbingScrollbar;
  Ref<SceneObject> loadingErrorMark, playbackErrorMark;
  double showDuration = 0.7, fadeDuration = 0.7;

  Routine showControlPanelRun{this};
  bool updatingScrubbingScrollbar = false, scrubbing = false, wasEntered = false;
};
}  // namespace Corvid
