// RewardedFilm: the screen of a video that pays. It waits until it is given a film, and can be left at any
// time.
#pragma once
#include "app/services/ads/AdServices.h"
#include "app/ui/navigation/NavigationLock.h"
#include "app/ui/popups/Popup.h"
#include "engine/base/math/Vector.h"

namespace Engine {
class Picture;
class VideoPlayer;
}  // namespace Engine

namespace Corvid {
class Meter;

class RewardedFilm final : public Popup {
 public:
  // Answers at the film's end, or when the user leaves before that.
  // The screen stays until the user leaves it.
  Task<AdShowResult> Play(const std::string& address);
  Task<bool> WhenClosed() const { return closed.Answer(); }

  void OnCreated() override;
  void OnFrame() override;
  void OnDisabled() override { lock.reset(); }

 private:
  void OnReady(Vector2 size);
  void OnEnded();

  Ref<VideoPlayer> player;
  Ref<Picture> screen;
  Ref<SceneObject> loadingMark;
  Ref<Meter> progress;
  Ref<Text> noteText;
  Ref<Button> skipButton, doneButton;

  std::optional<NavigationLock> lock;
  Completion<AdShowResult> seen{this, AdShowResult::Skipped};
  Completion<bool> closed{this, true};
};
}  // namespace Corvid
