/*
 * Drives a video player through loading and playback and keeps the picture, preview and sound in
 * step with it. LoadAsync and SetClip reset the panel, set the source and meet in BeginLoad; the
 * player's events then move status on to LOADED or FAILED. isPlaying holds the wish to play, which
 * may be set before the film is ready. Pausing and stopping go through HoldVideo, and EndLoad
 * hides the loading screen and answers whoever awaits LoadAsync.
 */
#include "app/collectibles/media/VideoPanel.h"

#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/device/SoundSource.h"
#include "engine/device/VideoPlayer.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {
COMPONENT(VideoPanel, FIELD(videoPlayer), FIELD(videoScreen), FIELD(previewObjects), FIELD(playObjects),
          FIELD(loadingScreen), METHOD(Play), METHOD(Pause))

void VideoPanel::OnCreated() {
  Listen(videoPlayer->Ready, &VideoPanel::VideoLoaded);
  Listen(videoPlayer->Ended, &VideoPanel::VideoComplete);
  Listen(videoPlayer->Failed, &VideoPanel::ErrorReceived);
}

void VideoPanel::OnEnabled() {
  UpdateAudio();
  // A load begun while the panel was inactive has not been prepared yet, so it is started here.
  if (status == LoadStatus::LOADING) videoPlayer->Prepare();
  // The exchange stands first so that the flag is cleared even when isPlaying is already true.
  if ((std::exchange(pausedOnDisable, false) || isPlaying) && status == LoadStatus::LOADED) Play();
}

void VideoPanel::OnDisabled() {
  if (status != LoadStatus::LOADED || !isPlaying) return;
  Pause();
  // Set after Pause, because HoldVideo clears this flag.
  pausedOnDisable = true;
}

Task<TaskResult> VideoPanel::LoadAsync(std::string url, bool autoPlay) {
  // Comes before the loading screen and the new completion, since it hides the one and answers the
  // other as cancelled.
  Reset();
  loadingScreen.Try(&LoadingScreenController::ShowLoading, true);
  videoPlayer->SetAddress(std::move(url));
  // The answer is taken before loading begins, as EndLoad empties completionSource.
  const Task<TaskResult> loaded = completionSource.emplace(this, TaskResult{false, "Cancelled"}).Answer();
  BeginLoad(autoPlay);
  return loaded;
}

void VideoPanel::SetClip(std::string clip, bool autoPlay) {
  Reset();
  if (clip.empty()) return;
  videoPlayer->SetClip(std::move(clip));
  BeginLoad(autoPlay);
}

void VideoPanel::BeginLoad(bool autoPlay) {
  status = LoadStatus::LOADING;
  if (IsActive()) videoPlayer->Prepare();
  // Set after Reset has cleared it, so that VideoLoaded knows whether to play.
  isPlaying = autoPlay;
  OnPlaybackUpdated.Raise();
}

void VideoPanel::Reset() {
  EnsureCreated();
  // From here on VideoLoaded ignores a late Ready from the film that was given up.
  status = LoadStatus::PENDING;
  HoldVideo(true, false);
  videoScreen->SetEnabled(false);
  videoScreen->SetTexture(nullptr);
  EndLoad({false, "Cancelled"});
}

void VideoPanel::Cleanup() {
  Reset();
  videoPlayer->SetClip("");
}

// Whoever waits for the film may load the next one at once, so the answer comes last.
void VideoPanel::EndLoad(TaskResult result) {
  loadingScreen.Try(&LoadingScreenController::Hide);
  // Emptied before it answers, so that a load started by the waiter can put its own completion
  // here.
  if (auto waiting = std::exchange(completionSource, std::nullopt)) waiting->Complete(std::move(result));
}

void VideoPanel::VideoLoaded() {
  if (status != LoadStatus::LOADING) return;
  status = LoadStatus::LOADED;
  videoScreen->SetTexture(videoPlayer->GetTexture());
  videoScreen->SetEnabled(true);
  OnVideoLoaded.Raise(videoPlayer);
  if (isPlaying) PlayVideo();
  EndLoad({});
}

void VideoPanel::VideoComplete() {
  if (videoPlayer->Loop) return;
  // Rewinds to 0 and shows the preview again, but notes that the end was reached, so IsCompleted
  // is true although the time is 0.
  Stop(true);
  OnVideoCompleted.Raise();
}

void VideoPanel::ErrorReceived(std::string message) {
  const std::string text = "VideoPanel error: " + message;
  AppLog::LogError(text);
  // A failure while loading ends the load and lets Play try again. Once loaded, an error pauses a
  // playing film and is otherwise just logged.
  if (status == LoadStatus::LOADING) {
    status = LoadStatus::FAILED;
    Stop(false);
    OnLoadingError.Raise(message);
    EndLoad({false, text});
  } else if (isPlaying) {
    Pause();
    OnPlaybackError.Raise(message);
  }
}

void VideoPanel::Play() {
  loopPointReached = false;
  if (status == LoadStatus::FAILED) {
    loadingScreen.Try(&LoadingScreenController::ShowLoading, true);
    // The source is still set from the first attempt, so nothing needs to be passed again.
    return BeginLoad(true);
  }
  isPlaying = true;
  if (status == LoadStatus::LOADED) PlayVideo();
}

void VideoPanel::PlayVideo() {
  UpdateAudio();
  videoPlayer->Play();
  PlaybackUpdated();
}

void VideoPanel::HoldVideo(bool reset, bool atEnd) {
  isPlaying = pausedOnDisable = false;
  loopPointReached = atEnd;
  videoPlayer->Pause();
  if (reset) {
    videoPlayer->SetTime(0);
    SetPreviewVisible(true);
  }
  PlaybackUpdated();
}

void VideoPanel::PlaybackUpdated() {
  // Ends a wait from an earlier start, which could otherwise announce playback after a pause.
  waitToPlay.Stop();
  if (!isPlaying)
    OnPlaybackStateChanged.Raise(false);
  else if (IsActive())
    waitToPlay.Start(&VideoPanel::WaitToPlay);
  OnPlaybackUpdated.Raise();
}

Task<> VideoPanel::WaitToPlay() {
  // Playing may begin before a new picture is there. The preview stays until the frame number
  // changes, say from 0 to 1.
  const int frame = videoPlayer->GetFrame();
  while (videoPlayer->GetFrame() == frame) co_await NextFrame();
  OnPlaybackStateChanged.Raise(true);
  SetPreviewVisible(false);
}

void VideoPanel::SetPreviewVisible(bool isVisible) {
  for (const Ref<SceneObject>& object : previewObjects) object.Show(isVisible);
  for (const Ref<SceneObject>& object : playObjects) object.Show(!isVisible);
}

bool VideoPanel::IsPaused() const {
  return !isPlaying && videoPlayer->GetTime() > 0;
}

bool VideoPanel::IsCompleted() const {
  return !isPlaying && videoPlayer->GetLength() > 0 && loopPointReached;
}

double VideoPanel::GetProgress() const {
  const double length = videoPlayer->GetLength();
  // The length is checked before dividing, so a film of unknown length reports 0.
  return status == LoadStatus::LOADED && length > 0 ? videoPlayer->GetTime() / length : 0;
}

void VideoPanel::SetProgress(double value) {
  if (status != LoadStatus::LOADED) return;
  // For a film of 20 seconds, 0.25 seeks to second 5 and hides the preview; 0 brings the preview
  // back, and 1 marks the end as reached.
  loopPointReached = value >= 1;
  videoPlayer->SetTime(videoPlayer->GetLength() * value);
  SetPreviewVisible(value <= 0);
}

double VideoPanel::GetClockTime() const {
  return videoPlayer->GetTime();
}

bool VideoPanel::IsLoopPlayback() const {
  return videoPlayer->Loop;
}

void VideoPanel::SetLoopPlayback(bool value) {
  videoPlayer->Loop = value;
}

void VideoPanel::RefreshScreen() {
  videoScreen.Show(false);
  videoScreen.Show(true);
}

void VideoPanel::SetMute(bool value) {
  isMuted = value;
  UpdateAudio();
}

void VideoPanel::UpdateAudio() {
  // Either the panel's own mute or the user's setting silences the film. The setting is read anew
  // on enabling, on each start and on SetMute.
  const bool isSilent = isMuted || !AppSettings::GetValueForSetting(AppSettings::SOUND_EFFECT_ENABLED);
  videoPlayer->Sound.Try(&SoundSource::SetMute, isSilent);
}
}  // namespace Corvid
