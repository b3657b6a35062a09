// What the binder is asked, and what it answers.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/net/Request.h"

namespace Corvid {
struct CollectibleFindRequest : PagedRequestOf<CollectibleFindRequest> {
  std::string Mode;  // one of CollectionMode's
  std::string Search;
  std::string ProfileId;  // whose binder; empty: one's own
  std::vector<std::string> CollectibleTypes{"card"};
};

// Which of the cards named by id are wanted, and in which order.
struct CollectibleIdQuery {
  int Page = 1;
  int PageCount = 0;  // below 1: all
  std::string Search;
  bool KeepOrder = false;  // that of the ids, in place of `Sorts`
  std::vector<JsonMap> Sorts;
  JsonMap Filter;
};

struct CollectibleBinderData {
  std::vector<CollectibleRecord> Collectibles;
  int TotalCount = 0;  // on all pages
};

struct CollectibleIndexRequestData : Request {
  std::string mode, search, profileId;
  std::vector<std::string> collectibleTypes{"card"};
};

struct CollectibleIndexResponseData {
  std::optional<std::vector<std::string>> index;
};

struct CollectiblePreferenceRequestData {
  OrderedMap<std::string, bool> CollectibleIdsAndStatus;  // the flag's new value for each card
};

struct CollectiblePreferenceData {
  int CountChanged = 0;
  int TotalCount = 0;      // how many cards may have the flag
  int RemainingCount = 0;  // how many more; with nothing changed, 0 means that the limit is reached
};
}  // namespace Corvid
