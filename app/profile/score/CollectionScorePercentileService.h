// CollectionScorePercentileService: asks the users service for its newest table of percentiles.
#pragma once
#include "app/net/Service.h"
#include "app/profile/score/CollectionScorePercentile.h"

namespace Corvid {
class CollectionScorePercentileService : public Service<CollectionScorePercentileService> {
 public:
  static constexpr char FetchCollectionScorePercentilesEndpoint[] =
      "users://collection_score_percentiles/find_one";

  // A failure is logged and answers nothing.
  Task<std::optional<CollectionScorePercentile>> FetchCollectionScorePercentile();
};
}  // namespace Corvid
