// AutoPlayWidgetGroup: of the films in an article at most one plays: the uppermost in sight when one is
// chosen.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class IAutoPlayWidget {
 public:
  Engine::Event<const Ref<IAutoPlayWidget>&, bool /*isPlaying*/> Playing;
  // It came into sight, or is ready by now and in sight; or it has left it.
  Engine::Event<const Ref<IAutoPlayWidget>&, int /*siblingIndex*/, bool /*isVisible*/> ReadyToPlay;

  // False when it doesn't: the user has paused it, or it has come to its end.
  virtual bool AutoPlay() = 0;
  virtual void AutoPause() = 0;
  virtual bool IsReadyToPlay() const = 0;

 protected:
  ~IAutoPlayWidget() = default;
};

// Who has gone without leaving is forgotten.
class AutoPlayWidgetGroup final : public Listener {
 public:
  void AddWidget(const Ref<IAutoPlayWidget>& widget);
  void RemoveWidget(const Ref<IAutoPlayWidget>& widget);
  void Pause();
  // Plays one again, unless one does.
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
