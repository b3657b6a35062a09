// What the binder is asked, and what it answers.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/net/Request.h"

namespace Corvid {
struct CollectibleFindRequest : PagedRequestOf<CollectibleFindRequest> {
  std::string Mode;  // one of the modes in CollectionMode
  std::string Search;
  std::string ProfileId;  // whose binder is asked; empty: the signed-in user's
  std::vector<std::string> CollectibleTypes{"card"};
};

// Which of the cards named by id are wanted, and in which order.
struct CollectibleIdQuery {
  int Page = 1;
  int PageCount = 0;  // below 1: all
  std::string Search;
  bool KeepOrder = false;  // cards come in the order of their ids, and `Sorts` don't count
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
  OrderedMap<std::string, bool> CollectibleIdsAndStatus;  // the new value of the flag for each card
};

struct CollectiblePreferenceData {
  int CountChanged = 0;
  int TotalCount = 0;      // how many cards may have the flag
  int RemainingCount = 0;  // how many more may have it; if nothing changed, 0 means that the limit is reached
};
}  // namespace Corvid
