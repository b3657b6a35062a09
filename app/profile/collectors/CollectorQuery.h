// CollectorQuery: which collectors a list shows, and the call that brings a page of them.
#pragma once
#include <variant>

#include "app/profile/ProfileFollowInitializationData.h"
#include "app/trade/TradePartnerData.h"
#include "app/ui/lists/paged/CountedPage.h"

namespace Corvid {
using ListedCollector = std::variant<std::shared_ptr<ProfileModel>, TradePartnerData>;

struct CollectorQuery {
  using Page = std::optional<CountedPage<ListedCollector>>;  // none: it failed

  ListType Type = ListType::Following;
  std::string OwnerId;  // whose relations are listed
  std::vector<std::string> ProfilesToShow;
  std::string TradeCollectibleId, Search;
  bool OnlineOnly = false, FollowingOnly = false;
};

// The request brings the page, its size and its token.
Task<CollectorQuery::Page> FetchCollectors(CollectorQuery query, PagedRequest page);
}  // namespace Corvid
