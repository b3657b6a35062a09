// ReportFailure: tells the user, and the log, that a call failed. Says nothing of one that was cancelled.
//
//   if (!reply) co_return ReportFailure(reply, {{ErrorCodes::PACK_SOLD_OUT, "Store/SOLD_OUT"}});
#pragma once
#include "app/ui/popups/PopupData.h"

namespace Corvid {
struct ResponseInfo;

// A message for one of the server's codes. All other failures end in the server-error popup.
struct FailureWording {
  int Code = 0;
  std::string MessageTerm;
  std::string TitleTerm = {};  // none: the server also refuses what is done already, which is no failure
};

void ReportFailure(const ResponseInfo& reply, const std::vector<FailureWording>& overrides = {},
                   PopupCallback onClose = {});
}  // namespace Corvid
