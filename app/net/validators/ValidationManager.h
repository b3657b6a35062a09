// ValidationManager: the checks that every answer passes before its caller sees it. They react to what
// concerns the whole app: an expired session, maintenance, a version that is too old.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/validators/IValidator.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class ValidationManager : public StartupSingleton<ValidationManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;
  // Answers the first verdict that finds something wrong.
  Task<ValidationResponse> ValidateAsync(IValidator::Request request, std::optional<Response> body);

 private:
  std::vector<std::shared_ptr<IValidator>> validators;
};
}  // namespace Corvid
