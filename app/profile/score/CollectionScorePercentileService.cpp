/*
 * Asks the users service for a single table of percentiles and wraps it for lookups. A failed call
 * and a reply without a table both come out as none.
 */
#include "app/profile/score/CollectionScorePercentileService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
struct CollectionScorePercentileResponse {
  // Optional, so a missing table can be told from one full of zeros.
  std::optional<CollectionScorePercentileData> PercentileData;
};
RECORD(CollectionScorePercentileResponse, FIELD(PercentileData, "percentile"))

Task<std::optional<CollectionScorePercentile>>
CollectionScorePercentileService::FetchCollectionScorePercentile() {
  Request newestFirst;
  // The endpoint finds one record, so the sort order decides which table comes back.
  newestFirst.AddSort("created_at", false);
  auto reply = co_await Call<CollectionScorePercentileResponse>(
      Asks(FetchCollectionScorePercentilesEndpoint), newestFirst, {},
      "Fetching the percentiles of collection scores");
  if (!reply || !reply.Data->PercentileData) co_return std::nullopt;
  co_return CollectionScorePercentile(std::move(*reply.Data->PercentileData));
}
}  // namespace Corvid
