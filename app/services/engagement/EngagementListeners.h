// What the app does about the engagement service's messages.
#pragma once
#include "app/core/events/VetoEvent.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class EngagementMessageListener final : public Singleton<EngagementMessageListener> {
 public:
  // A veto doesn't stop the message: it keeps the scrim off, and the message doesn't count as showing.
  static inline VetoEvent<> AllowEngagementMessage;

  void OnShow();
  void OnDismiss();
  bool IsShowingEngagementMessage() const { return showingEngagementMessage; }
  // For whoever asks before a guide begins.
  void CheckForAllowOnboardingStart(VetoEventBaseArg& argument);

 private:
  bool showingEngagementMessage = false;
};

struct EngagementButtonListener {
  // A button's action is a deep link. It counts only on home, and before any screen.
  static void OnAction(const std::string& customAction);
};
}  // namespace Corvid
