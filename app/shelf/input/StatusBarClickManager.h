// StatusBarClickManager: tells of a tap on the system's status bar, on devices that report one. Ready for
// lists that such a tap leads back to their top.
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class StatusBarClickManager : public Singleton<StatusBarClickManager> {
 public:
  // A listener calls `onDone` when it is through. Until all are, further taps are ignored.
  using TapListener = Handler<void(std::function<void()> onDone)>;
  static void Subscribe(TapListener listener);
  static void Unsubscribe(const TapListener& listener);

  // The device calls this for a tap.
  static void OnTopBarClicked();

 private:
  static void OnDone();

  std::vector<TapListener> m_Listeners;
  int m_Busy = 0;
};
}  // namespace Corvid
