// AutoPlayWidgetGroup: of the films in an article at most one plays: the uppermost in sight when one is
// chosen.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class IAutoPlayWidget {
 public:
  Engine::Event<const Ref<IAutoPlayWidget>&, bool /*isPlaying*/> Playing;
  // Raised when the film comes into sight, when it is ready while it is in
  // sight, and when it leaves the sight.
  Engine::Event<const Ref<IAutoPlayWidget>&, int /*siblingIndex*/, bool /*isVisible*/> ReadyToPlay;

  // False when the film doesn't play: the user has paused it, or it has come to its end.
  virtual bool AutoPlay() = 0;
  virtual void AutoPause() = 0;
  virtual bool IsReadyToPlay() const = 0;

 protected:
  ~IAutoPlayWidget() = default;
};

// Widgets that are destroyed without having been removed are forgotten.
class AutoPlayWidgetGroup final : public Listener {
 public:
  void AddWidget(const Ref<IAutoPlayWidget>& widget);
  void RemoveWidget(const Ref<IAutoPlayWidget>& widget);
  void Pause();
  // Plays the uppermost film in sight that may play, unless one plays already.
  void Resume();

 private:
  struct Member {
    Ref<IAutoPlayWidget> Widget;
    bool IsPlaying = false;
    std::optional<int> Place = {};  // while it is in sight
  };

  Member* Find(const Ref<IAutoPlayWidget>& widget);
  void OnReadyToPlay(const Ref<IAutoPlayWidget>& widget, int siblingIndex, bool isVisible);
  void OnPlaying(const Ref<IAutoPlayWidget>& widget, bool isPlaying);
  void PauseAllBut(const Ref<IAutoPlayWidget>& widget);

  std::vector<Member> widgets;
};
}  // namespace Corvid
