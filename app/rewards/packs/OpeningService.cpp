/*
 * Stands between callers and PacksService, and stops a request without packs before it reaches the
 * server. The two ways of opening differ in the PacksService method they use.
 */
#include "app/rewards/packs/OpeningService.h"

#include "app/core/log/AppLog.h"

namespace Corvid {

std::string OpeningRequest::ToString() const {
  std::string text = "packInstanceIds:";
  for (const std::string& id : packInstanceIds) text += " " + id;
  return text;
}

static bool CheckOpeningRequest(const OpeningRequest& request) {
  if (request.CanBeOpened()) return true;
  AppLog::LogWarning("OpeningRequest that cannont be opened! request=" + request.ToString());
  return false;
}

Task<std::optional<OpeningResponse>> OpeningService::OpenAsync(OpeningRequest request) {
  if (!CheckOpeningRequest(request)) co_return std::nullopt;
  // An empty packsResponse inside a response means the opening gave no result, whereas no response
  // at all means nothing was sent.
  co_return OpeningResponse{co_await PacksService::Instance()->OpenPacksAsync(request.packInstanceIds)};
}

Task<std::optional<OpeningResponse>> OpeningService::Open(OpeningRequest request) {
  if (!CheckOpeningRequest(request)) co_return std::nullopt;
  co_return OpeningResponse{co_await PacksService::Instance()->OpenPacks(request.packInstanceIds)};
}
}  // namespace Corvid
