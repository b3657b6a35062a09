// DiscoveryService: tells the backend that the app was opened or taken up again. It answers with its time.
#pragma once
#include "app/Corvid.h"
#include "app/net/Service.h"

namespace Corvid {
class DiscoveryService : public Service<DiscoveryService> {
 public:
  static constexpr const char* ON_APP_OPENED_ENDPOINT = "discovery://on_app_opened";
  static constexpr const char* ON_APP_FOCUS_ENDPOINT = "discovery://on_app_focus";

  struct OnAppOpenedResponse {
    std::optional<DateTime> currentDateTime;
  };
  using OnAppRefocusedResponse = OnAppOpenedResponse;

  // Both answer nothing after a failure, which is logged.
  static Task<std::optional<OnAppOpenedResponse>> DoOnAppOpenedAsync();
  static Task<std::optional<OnAppRefocusedResponse>> DoOnAppFocusAsync();
};
}  // namespace Corvid
