#include "app/core/tasks/FrameEventSender.h"

#include "engine/base/Queue.h"
#include "engine/device/Phone.h"

namespace Corvid {
static Task<> SendLater(double delay, std::function<void()> action) {
  co_await Delay(delay);
  FrameEventSender::SendEvent(std::move(action));
}

Task<bool> FrameEventSender::StartupAsync() {
  co_return true;
}

void FrameEventSender::SendEvent(std::function<void()> action) {
  if (action) Post(std::move(action));
}

void FrameEventSender::SendEvent(double delay, std::function<void()> action) {
  Forget(SendLater(delay, std::move(action)));
}

Engine::Event<bool>& FrameEventSender::ApplicationFocus() {
  return Phone::FocusChanged;
}

Engine::Event<bool>& FrameEventSender::ApplicationPause() {
  return Phone::PauseChanged;
}
}  // namespace Corvid
