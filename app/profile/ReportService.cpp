/*
 * Posts a user's report about a profile and, when the request ends, calls one of two callbacks.
 */
#include "app/profile/ReportService.h"

#include "app/net/CorvidWebRequest.h"
#include "app/net/ErrorCodes.h"
#include "app/net/NetworkUtility.h"
#include "app/profile/ReportModel.h"

namespace Corvid {
void ReportService::ReportRequest(std::string profileID, std::string reportNotes,
                                  std::vector<std::string> reportReason, std::function<void()> onSuccess,
                                  std::function<void()> onError) {
  // The reasons come before the notes here, the reverse of the parameters.
  const ReportModel::RequestData report{std::move(profileID), std::move(reportReason),
                                        std::move(reportNotes)};
  const auto ended = [onSuccess = std::move(onSuccess),
                      onError = std::move(onError)](const std::optional<UntypedReply>& reply) {
    // No reply at all counts as a failure, just like a code other than OK.
    const bool isTaken = reply && reply->Info.ResponseCode == ErrorCodes::OK;
    // Either callback may be left empty. Calling an empty std::function would throw.
    if (const auto& callback = isTaken ? onSuccess : onError) callback();
  };
  NetworkUtility::CreatePostWebRequest(REPORT_ENDPOINT, report, Server::Brantle)->Send(ended);
}
}  // namespace Corvid
