// VideoPanel: plays a film on a picture. It swaps a preview for it once it moves, keeps to the user's sound
// setting, and goes on where it was when it is shown again.
#pragma once
#include "app/Corvid.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/scene/Component.h"

namespace Engine {
class VideoPlayer;
}  // namespace Engine

namespace Corvid {
class LoadingScreenController;

class VideoPanel final : public Component {
 public:
  enum class LoadStatus { PENDING, LOADING, LOADED, FAILED };

  // Answers when the film is ready, has failed, or was given up. The film is fetched once the panel is shown.
  Task<TaskResult> LoadAsync(std::string url, bool autoPlay);
  // Takes the path of a film below content/.
  void SetClip(std::string clip, bool autoPlay);
  LoadStatus GetLoadingStatus() const { return status; }
  void Cleanup();

  // A film that is still loading will play when it is ready. After a failure it is loaded again.
  void Play();
  void Pause() { HoldVideo(false, false); }
  void Stop(bool atEnd) { HoldVideo(true, atEnd); }
  bool IsPlaying() const { return isPlaying; }
  bool IsPaused() const;
  bool IsCompleted() const;

  // From 0 to 1.
  double GetProgress() const;
  void SetProgress(double value);
  // The time in seconds, and as a share from 0 to 1.
  // Pictures are skipped to keep to the clock, so the share is also the progress.
  double GetClockTime() const;
  double GetClockProgress() const { return GetProgress(); }
  // A film that loops never completes.
  bool IsLoopPlayback() const;
  void SetLoopPlayback(bool value);
  // Has the picture laid out and drawn anew.
  void RefreshScreen();
  bool IsMute() const { return isMuted; }
  void SetMute(bool value);

  Engine::Event<Ref<VideoPlayer>> OnVideoLoaded;
  Engine::Event<> OnPlaybackUpdated, OnVideoCompleted;
  Engine::Event<bool> OnPlaybackStateChanged;  // true once a new picture is there
  Engine::Event<std::string> OnLoadingError, OnPlaybackError;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void BeginLoad(bool autoPlay);
  void Reset();
  void EndLoad(TaskResult result);
  void VideoLoaded();
  void VideoComplete();
  void ErrorReceived(std::string message);
  void PlayVideo();
  void HoldVideo(bool reset, bool atEnd);
  void PlaybackUpdated();
  Task<> WaitToPlay();
  void SetPreviewVisible(bool isVisible);
  void UpdateAudio();

  Ref<VideoPlayer> videoPlayer;
  Ref<Picture> videoScreen;
  std::vector<Ref<SceneObject>> previewObjects, playObjects;
  Ref<LoadingScreenController> loadingScreen;

  LoadStatus status = LoadStatus::PENDING;
  std::optional<Completion<TaskResult>> completionSource;
  Routine waitToPlay{this};
  bool isPlaying = false, isMuted = false, pausedOnDisable = false, loopPointReached = false;
};
}  // namespace Corvid
