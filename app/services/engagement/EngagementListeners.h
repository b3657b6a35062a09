// What the app does about the engagement service's messages.
#pragma once
#include "app/core/events/VetoEvent.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class EngagementMessageListener final : public Singleton<EngagementMessageListener> {
 public:
  // A veto doesn't stop the message, but keeps the scrim off, and the message doesn't count as showing.
  static inline VetoEvent<> AllowEngagementMessage;

  void OnShow();
  void OnDismiss();
  bool IsShowingEngagementMessage() const { return showingEngagementMessage; }
  // Answers those who ask whether a guide may begin: not while a message shows.
  void CheckForAllowOnboardingStart(VetoEventBaseArg& argument);

 private:
  bool showingEngagementMessage = false;
};

struct EngagementButtonListener {
  // A button's action is a deep link. It is only followed on home, and before there is any screen.
  static void OnAction(const std::string& customAction);
};
}  // namespace Corvid
