/*
 * Keeps buttons, bars and error marks in step with the film in videoPanel, which must be set. The
 * panel's update and load signals lead to RefreshState, which works out a State afresh from the
 * panel instead of storing one, and shows or hides the parts to match. The button handlers only
 * call the panel and leave the display to RefreshState. Each frame moves the bars and notices when
 * the finger lets go of the scrubbing bar. Showing, hiding and fading share showControlPanelRun,
 * which is stopped before a new opacity is set.
 */
#include "app/collectibles/media/VideoPanelControls.h"

#include "app/collectibles/media/VideoPanel.h"
#include "app/core/log/AppLog.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Scrollbar.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
COMPONENT(VideoPanelControls, FIELD(videoPanel), FIELD(content), FIELD(hideOnPlay), FIELD(alwaysShowPlay),
          FIELD(alwaysShowReplay), FIELD(playButton), FIELD(pauseButton), FIELD(replayButton),
          FIELD(progressScrollbar), FIELD(scrubbingScrollbar), FIELD(loadingErrorMark),
          FIELD(playbackErrorMark), FIELD(showDuration), FIELD(fadeDuration))

void VideoPanelControls::OnCreated() {
  Listen(videoPanel->OnPlaybackUpdated, &VideoPanelControls::RefreshState);
  Listen(videoPanel->OnVideoLoaded, &VideoPanelControls::RefreshState);
  Listen(videoPanel->OnPlaybackError, &VideoPanelControls::OnPlaybackError);
  if (playButton) Listen(playButton->Clicked, &VideoPanelControls::OnPlay);
  if (pauseButton) Listen(pauseButton->Clicked, &VideoPanelControls::OnPause);
  if (replayButton) Listen(replayButton->Clicked, &VideoPanelControls::OnReplay);
  if (scrubbingScrollbar) Listen(scrubbingScrollbar->Changed, &VideoPanelControls::OnScrub);
  RefreshState();
}

// The controls come back a frame late: a finger enters and presses at once, and must not hit a button that it
// has only just brought back.
void VideoPanelControls::OnFrame() {
  if (std::exchange(wasEntered, false)) ShowControlPanel();
  if (scrubbing && !Pointer::IsDown()) OnEndScrubbing();
  UpdateProgress();
}

// The load status is asked first, so the playback questions are put only to a film that has
// loaded. The order of State matters too: callers compare with <= LOADING and >= STOPPED.
VideoPanelControls::State VideoPanelControls::GetCurrentState() const {
  using enum VideoPanel::LoadStatus;
  const VideoPanel::LoadStatus status = videoPanel->GetLoadingStatus();
  if (status == PENDING) return State::PENDING;
  if (status == LOADING) return State::LOADING;
  if (status == FAILED) return State::LOADING_FAILED;
  if (videoPanel->IsPlaying()) return State::PLAYING;
  if (videoPanel->IsCompleted()) return State::COMPLETED;
  return videoPanel->IsPaused() ? State::PAUSED : State::STOPPED;
}

void VideoPanelControls::RefreshState() {
  const State state = GetCurrentState();
  RefreshButtons();
  // A film that plays with hideOnPlay off matches neither branch, so the controls stay as they
  // are.
  if (state <= State::LOADING || (state == State::PLAYING && hideOnPlay))
    HideControlPanel();
  else if (state != State::PLAYING)
    ShowControlPanel();
}

void VideoPanelControls::RefreshButtons() {
  using enum State;
  const State state = GetCurrentState();
  const bool isLoaded = state >= STOPPED;
  // A paused film at its very end has nothing left to play, so it offers replay alone unless
  // alwaysShowPlay is set. Without a replay button, play takes over once the film is completed.
  const bool canGoOn = state == STOPPED || (state == PAUSED && videoPanel->GetProgress() < 1) ||
                       (state == COMPLETED && !replayButton);
  playButton.Show(state == LOADING_FAILED || canGoOn || (isLoaded && alwaysShowPlay));
  pauseButton.Show(state == PLAYING);
  replayButton.Show(isLoaded && (state != STOPPED || alwaysShowReplay));
  progressScrollbar.Show(isLoaded);
  scrubbingScrollbar.Show(isLoaded);
  loadingErrorMark.Show(state == LOADING_FAILED);
  playbackErrorMark.Show(false);
}

void VideoPanelControls::UpdateProgress() {
  const double progress = videoPanel->GetClockProgress();
  progressScrollbar.Try(&Scrollbar::SetHandleSize, progress);
  if (scrubbing) return;
  // The flag tells OnScrub that the new value comes from here and not from a finger; otherwise
  // following the film could count as a seek.
  updatingScrubbingScrollbar = true;
  scrubbingScrollbar.Try(&Slider::SetValue, progress);
  updatingScrubbingScrollbar = false;
}

void VideoPanelControls::ShowControlPanel() {
  showControlPanelRun.Stop();
  const State state = GetCurrentState();
  if (state <= State::LOADING) return;
  SetPanelTransparency(1);
  // The fade starts only while the film plays and nobody scrubs; in the other states the controls
  // stay.
  if (state == State::PLAYING && !scrubbing && IsActive())
    showControlPanelRun.Start(&VideoPanelControls::FadeOut);
}

void VideoPanelControls::HideControlPanel() {
  showControlPanelRun.Stop();
  SetPanelTransparency(0);
}

Task<> VideoPanelControls::FadeOut() {
  co_await Delay(showDuration);
  co_await Animate(fadeDuration, Ease::Type::Linear,
                   [self = Ref(this)](double share) { self->SetPanelTransparency(1 - share); });
}

// Takes an opacity, despite the name: 1 is fully visible, and 0 also hides the content. FadeOut
// passes 1 - share, so a quarter of the way through it is 0.75.
void VideoPanelControls::SetPanelTransparency(double opacity) {
  content.Try(&Group::SetOpacity, opacity);
  content.Show(opacity > 0);
}

void VideoPanelControls::EnableInteractivity(bool canInteract) {
  if (!content) return AppLog::LogWarning("Cannot change interactivity without a canvas group!");
  content->SetInteractable(canInteract);
  content->TakesTouches = canInteract;
}

void VideoPanelControls::OnPlay() {
  videoPanel->Play();
}

void VideoPanelControls::OnPause() {
  videoPanel->Pause();
}

void VideoPanelControls::OnReplay() {
  videoPanel->Stop(false);
  videoPanel->Play();
}

void VideoPanelControls::OnScrub(double value) {
  if (updatingScrubbingScrollbar) return;
  videoPanel->SetProgress(value);
  // Seeking back from the end of a paused film makes play useful again, so the buttons are worked
  // out anew.
  RefreshButtons();
  OnBeginScrubbing();
}

void VideoPanelControls::OnBeginScrubbing() {
  scrubbing = true;
  ShowControlPanel();
}

void VideoPanelControls::OnEndScrubbing() {
  // Cleared before the call, since ShowControlPanel starts no fade while scrubbing is set.
  scrubbing = false;
  ShowControlPanel();
}

void VideoPanelControls::OnPlaybackError() {
  playbackErrorMark.Show(true);
}
}  // namespace Corvid
