/*
 * Runs each answer through an ordered chain of checks and returns the verdict at which the chain
 * stopped, or the last one's if none objected. StartupAsync fills the chain; until then a default
 * verdict comes back.
 */
#include "app/net/validators/ValidationManager.h"

#include "app/core/log/AppLog.h"
#include "app/net/validators/Validators.h"

namespace Corvid {
Task<bool> ValidationManager::StartupAsync() {
  // The order counts: when the JWT check asks for a resend, the later checks don't see that
  // answer.
  validators = {std::make_shared<BaseValidator>(),
                std::make_shared<JWTValidator>(),
                std::make_shared<MaintenanceModeValidator>(),
                std::make_shared<BrantleValidator>(),
                std::make_shared<ForceUpdateValidator>(),
                std::make_shared<HTTPValidator>()};
  for (const std::shared_ptr<IValidator>& validator : validators) validator->Initialize();
  co_return true;
}

Task<ValidationResponse> ValidationManager::ValidateAsync(IValidator::Request request,
                                                          std::optional<Response> body) {
  ValidationResponse verdict;
  try {
    for (const std::shared_ptr<IValidator>& validator : validators) {
      verdict = co_await validator->ValidateAsync(request, body);
      if (verdict.Invalid || verdict.Resend) break;
    }
  } catch (const Cancelled&) {
    // A cancelled check makes the answer invalid too, but isn't logged as an error.
    verdict.TagAsInvalid();
  } catch (const std::exception& error) {
    AppLog::LogError(std::string("ValidateAsync exception=") + error.what());
    verdict.TagAsInvalid();
  }
  co_return verdict;
}
}  // namespace Corvid
