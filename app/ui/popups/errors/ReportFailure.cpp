/*
 * Logs a failed call and tells the user in one popup, worded by the caller if an override has the
 * reply's code.
 */
#include "app/ui/popups/errors/ReportFailure.h"

#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ResponseInfo.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ServerErrors.h"

namespace Corvid {

void ReportFailure(const ResponseInfo& reply, const std::vector<FailureWording>& overrides,
                   PopupCallback onClose) {
  // onClose isn't called here, nor without a PopupManager, so no caller may count on it to go on.
  if (reply || reply.IsCancelled()) return;
  const ServerErrorMessage error = GetErrorMessage(reply);
  if (reply.What.empty()) AppLog::LogError(error.Text);  // a call that was given a name has logged itself

  const Ref<PopupManager> popups = PopupManager::Instance();
  // Checked after the logging, so that a failure is logged even where no popup can be shown.
  if (!popups) return;
  // If two overrides have the same code, the first one counts.
  const auto own = std::ranges::find_if(
      overrides, [&reply](const FailureWording& wording) { return wording.Code == reply.ErrorCode; });
  if (own == overrides.end()) return popups->DisplayServerErrorPopup(error.Type, std::move(onClose));
  popups->Instantiate({.title = TermLookup::Get(own->TitleTerm),
                       .message = TermLookup::Get(own->MessageTerm),
                       .confirmCallback = std::move(onClose)});
}
}  // namespace Corvid
