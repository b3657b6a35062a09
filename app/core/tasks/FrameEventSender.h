// FrameEventSender: puts actions off to the end of the frame, and tells when the app is left and taken up.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FrameEventSender : public SceneSingleton<FrameEventSender>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // Actions run in order, and an action that is sent by another one runs a frame later. An action that throws
  // doesn't keep the others from running.
  static void SendEvent(std::function<void()> action);
  // Sends the action after so many seconds of game time.
  static void SendEvent(double delay, std::function<void()> action);

  static Engine::Event<bool>& ApplicationFocus();  // has it now
  static Engine::Event<bool>& ApplicationPause();  // sleeps now
};
}  // namespace Corvid
