// The validators: each reacts to one kind of answer that concerns the whole app.
#pragma once
#include "app/net/validators/IValidator.h"

namespace Corvid {
// The places in the chain for checks of all answers, of the current backend's answers and of HTTP statuses.
// So far they find every answer clean.
class BaseValidator : public IValidator {
 public:
  Task<ValidationResponse> ValidateAsync(Request request, std::optional<Response> body) override;
};
class BrantleValidator final : public BaseValidator {};
class HTTPValidator final : public BaseValidator {};

// Renews an expired access token and has the request sent again. An expired refresh token ends the session.
class JWTValidator final : public IValidator {
 public:
  Task<ValidationResponse> ValidateAsync(Request request, std::optional<Response> body) override;
};

// Both validators bring up their screens, and leave the answer to its caller.
class MaintenanceModeValidator final : public IValidator {
 public:
  Task<ValidationResponse> ValidateAsync(Request request, std::optional<Response> body) override;
};

class ForceUpdateValidator final : public IValidator {
 public:
  Task<ValidationResponse> ValidateAsync(Request request, std::optional<Response> body) override;
};
}  // namespace Corvid
