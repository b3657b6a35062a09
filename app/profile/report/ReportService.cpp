/*
 * Sends a report in the background and turns its reply into one of two callbacks. ReportRequest
 * takes its arguments by value and moves them into the coroutine, so the caller needn't outlive
 * the call.
 */
#include "app/profile/report/ReportService.h"

#include "app/net/Call.h"
#include "app/net/ErrorCodes.h"
#include "app/profile/report/ReportModel.h"

namespace Corvid {
static Task<> Report(ReportModel::RequestData report, std::function<void()> onSuccess,
                     std::function<void(const ResponseInfo&)> onError) {
  const Reply<> reply = co_await Call(Adds(ReportService::REPORT_ENDPOINT), report);
  // Success needs both a good reply and the response code OK; either one failing leads to onError.
  if (!reply || reply.Info.ResponseCode != ErrorCodes::OK) {
    if (onError) onError(reply);
  } else if (onSuccess) {
    onSuccess();
  }
}

void ReportService::ReportRequest(std::string profileID, std::string reportNotes,
                                  std::vector<std::string> reportReason, std::function<void()> onSuccess,
                                  std::function<void(const ResponseInfo&)> onError) {
  Forget(Report({std::move(profileID), std::move(reportReason), std::move(reportNotes)}, std::move(onSuccess),
                std::move(onError)));
}
}  // namespace Corvid
