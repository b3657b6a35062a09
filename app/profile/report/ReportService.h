// ReportService: tells the users service that somebody's profile breaks the rules.
#pragma once
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"

namespace Corvid {
class ReportService : public Service<ReportService> {
 public:
  static constexpr const char* REPORT_ENDPOINT = "users://profiles/report";

  // The reasons are names of ReportModel::Reason. One of the two callbacks runs when the request has ended.
  // ReportFailure says nothing of a request that was cancelled.
  void ReportRequest(std::string profileID, std::string reportNotes, std::vector<std::string> reportReason,
                     std::function<void()> onSuccess, std::function<void(const ResponseInfo&)> onError);
};
}  // namespace Corvid
