/*
 * Picks out the answers that concern the whole app. The token check alone may reject an answer or
 * have its request sent again; the maintenance and update checks set off their managers and pass
 * it on. The Brantle server's refusals are known by the error code in the body, those of other
 * servers by the response code and, for updates, the text.
 */
#include "app/net/validators/Validators.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/AuthorizationService.h"
#include "app/core/startup/StartupManager.h"
#include "app/net/CorvidWebRequest.h"
#include "app/net/ErrorCodes.h"
#include "app/net/ForceUpdateManager.h"
#include "app/net/MaintenanceModeManager.h"

namespace Corvid {
// An answer without a body, or without an error in it, never counts as a refusal.
static bool IsRefusedWith(const std::optional<Response>& body, int code) {
  return body && body->Error && body->Error->VenzoCode == code;
}

Task<ValidationResponse> BaseValidator::ValidateAsync(Request /*request*/, std::optional<Response> /*body*/) {
  co_return ValidationResponse();
}

Task<ValidationResponse> JWTValidator::ValidateAsync(Request request, std::optional<Response> body) {
  static constexpr ValidationResponse INVALID{.Invalid = true};
  const bool hasSessionEnded = IsRefusedWith(body, ErrorCodes::REFRESH_JWT_EXPIRED);
  if (!hasSessionEnded && !IsRefusedWith(body, ErrorCodes::JWT_EXPIRED)) co_return ValidationResponse();
  // Until the pre-auth start-up is complete nothing is renewed or ended here, and the caller gets
  // the refusal as it came.
  if (!StartupManager::IsPreAuthStartupCompleted()) co_return ValidationResponse();
  // A request in a former user's name is neither sent in the present one's, nor ends that session.
  if (!AuthorizationManager::IsLoggedIn() ||
      request->GetProfileId() != AuthorizationManager::GetJwtProfileId())
    co_return INVALID;
  if (hasSessionEnded) {
    // A late refusal of former tokens says nothing of those that a login has brought since.
    if (request->GetJWT() == AuthorizationManager::GetJwt())
      Forget(AuthorizationManager::Instance()->JwtExpired());
    co_return INVALID;
  }
  // A refused renewal must not ask for another renewal, or the two would call each other in turn.
  if (request->GetEndpoint() == AuthorizationService::RefreshJwtEndpoint) co_return INVALID;
  const bool isRenewed = co_await AuthorizationManager::Instance()->RenewJwt(request->GetJWT());
  co_return isRenewed ? ValidationResponse{.Resend = true} : INVALID;
}

Task<ValidationResponse> MaintenanceModeValidator::ValidateAsync(Request request,
                                                                 std::optional<Response> body) {
  const IWebRequestInfo& info = request->GetInfo();
  // Another server's outage only prompts a check. Brantle's own refusal switches the mode on at
  // once, but needs both the error code and the matching HTTP status.
  if (info.Server != Server::Brantle) {
    if (info.ResponseCode == ErrorCodes::SERVICE_UNAVAILABLE)
      MaintenanceModeManager::Instance().Try(&MaintenanceModeManager::CheckForMaintenanceMode);
  } else if (IsRefusedWith(body, ErrorCodes::MAINTENANCE_MODE) &&
             body->HttpStatusCode == ErrorCodes::MAINTENANCE_OR_UPDATE) {
    MaintenanceModeManager::Instance().Try(&MaintenanceModeManager::EnableMaintenanceMode);
  }
  co_return ValidationResponse();
}

Task<ValidationResponse> ForceUpdateValidator::ValidateAsync(Request request, std::optional<Response> body) {
  const IWebRequestInfo& info = request->GetInfo();
  // Elsewhere FORBIDDEN alone proves nothing, so the text must also hold "update", in lower case.
  const bool isTooOld = info.Server == Server::Brantle ? IsRefusedWith(body, ErrorCodes::FORCE_UPDATE)
                                                       : body && info.ResponseCode == ErrorCodes::FORBIDDEN &&
                                                             info.Text.find("update") != std::string::npos;
  if (isTooOld) ForceUpdateManager::Instance().Try(&ForceUpdateManager::EnableForceUpdate);
  co_return ValidationResponse();
}
}  // namespace Corvid
