// OpeningService: has the server open packs, after making sure that there are any. What the user sees of it
// is a celebration (app/rewards/celebration).
#pragma once
#include "app/Corvid.h"
#include "app/net/Service.h"
#include "app/rewards/packs/PacksService.h"

namespace Corvid {
struct OpeningRequest {
  std::vector<std::string> packInstanceIds;

  bool CanBeOpened() const { return !packInstanceIds.empty(); }
  std::string ToString() const;
};

struct OpeningResponse {
  std::optional<OpenPacksResponse> packsResponse;  // none: the packs are still unopened
};

// Both answer nothing, with a warning, to a request without packs.
class OpeningService : public Service<OpeningService> {
 public:
  Task<std::optional<OpeningResponse>> OpenAsync(OpeningRequest request);
  // Leaves it to the caller to tell the user of a failure.
  Task<std::optional<OpeningResponse>> Open(OpeningRequest request);
};
}  // namespace Corvid
