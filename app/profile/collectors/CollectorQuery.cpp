/*
 * Turns a query into the one server call that suits its list type, and brings the answers into a
 * common page of ListedCollector. FetchCollectors picks the helper, ForPage puts the paging into
 * that helper's own kind of request, and Listed wraps what was found. A failed call stays an empty
 * optional on the whole way, so the list can tell it from a page with nobody on it.
 */
#include "app/profile/collectors/CollectorQuery.h"

#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileRequests.h"
#include "app/profile/relations/SocialManager.h"
#include "app/trade/TradeManager.h"

namespace Corvid {
namespace {
using CollectorPage = CollectorQuery::Page;

// Keeps the request's own type, so that one helper serves the different calls. Just the page, its
// size and its token are taken over: filters set on the page request are lost.
template <class TRequest>
TRequest ForPage(TRequest request, const PagedRequest& page) {
  request.Page = page.Page;
  request.PageCount = page.PageCount;
  request.CancellationToken = page.CancellationToken;
  return request;
}

// Without a total the list ends with its first short page.
template <class Item>
CollectorPage Listed(const std::vector<Item>& items, std::optional<int> total = {}) {
  // The items may be profiles or trade partners. Each is converted to the variant as the vector is
  // built.
  return CountedPage<ListedCollector>{{items.begin(), items.end()}, total};
}

Task<CollectorPage> FetchRelations(CollectorQuery query, PagedRequest page) {
  using enum ListType;
  const Ref<SocialManager> social = ProfileManager::GetSocial();
  std::optional<CountedProfiles> found;
  if (query.Search.empty()) {
    // At most one of the three flags is true, since they compare the same type.
    const SocialProfRequest request(query.OwnerId, query.Type == Following, query.Type == Followers,
                                    query.Type == Ignored, query.OnlineOnly);
    found = co_await social->GetUserSocialListWithCount(ForPage(request, page));
  } else {
    // A search knows two relations, and whatever isn't Following is searched among the followers.
    // The ignored list has no search hint, so it isn't meant to get here.
    const char* relationship = query.Type == Following ? SocialManager::FOLLOWING : SocialManager::FOLLOWERS;
    const SocialProfileSearchRequest request(query.OwnerId, relationship, query.Search, query.OnlineOnly);
    found = co_await social->GetFilteredUserList(ForPage(request, page));
  }
  if (!found) co_return std::nullopt;
  // The server's totals may count those who aren't online, too.
  co_return Listed(found->Items, query.OnlineOnly ? std::nullopt : found->Total);
}

Task<CollectorPage> SearchCollectors(CollectorQuery query, PagedRequest page) {
  ProfileSearchRequest request(query.Search);
  // An empty list of ids sets no filter, and the search then covers everybody.
  if (!query.ProfilesToShow.empty()) request.AddFilter("id", query.ProfilesToShow);
  if (query.FollowingOnly) request.AddFilter("following_only", true);
  const auto found = co_await ProfileManager::SearchProfilesWithCount(ForPage(request, page));
  co_return found ? Listed(found->Items, found->Total) : std::nullopt;
}

// The ids tell no total: an account may be gone.
Task<CollectorPage> FetchLikers(CollectorQuery query, PagedRequest page) {
  // The query is this call's own copy, so narrowing the ids leaves the caller's list as it was.
  std::vector<std::string>& ids = query.ProfilesToShow;
  // Without a signed-in user there is nobody to compare with, and the ids stay as they are.
  if (const auto own = ProfileManager::GetCurrent(); own && query.FollowingOnly)
    std::erase_if(ids, [&own](const std::string& id) { return !own->GetFollowing().contains(id); });
  if (ids.empty()) ids.emplace_back();  // no ids at all would ask for everybody
  // Comes after the narrowing, so that a search looks among the remaining ids. The placeholder
  // above matters here as well, because SearchCollectors leaves out an empty filter.
  if (!query.Search.empty()) co_return co_await SearchCollectors(query, page);

  PagedRequest request;
  request.AddFilter("id", ids);
  const auto found = co_await ProfileManager::FetchProfilesWithStatus(ForPage(request, page), false, false);
  co_return found ? Listed(*found) : std::nullopt;
}

// The partners keep their own record type, which also tells how many copies they own.
Task<CollectorPage> FetchTradePartners(CollectorQuery query, PagedRequest page) {
  TradePartnerPagedRequest request(query.TradeCollectibleId, query.FollowingOnly);
  if (!query.Search.empty()) request.AddFilter("user_name", query.Search);
  const auto listing = co_await TradeManager::Instance()->GetPartnerListingsAsync(ForPage(request, page));
  co_return listing ? Listed(listing->Partners) : std::nullopt;
}
}  // namespace

// This is no coroutine: it hands on the helper's task and its own parameters end with the return.
// The helpers must therefore take theirs by value, since a reference would dangle while the task
// runs.
Task<CollectorQuery::Page> FetchCollectors(CollectorQuery query, PagedRequest page) {
  switch (query.Type) {
    case ListType::FindNewUsers:
    case ListType::Traders:
      return SearchCollectors(query, page);
    case ListType::Likers:
      return FetchLikers(query, page);
    case ListType::TradePartners:
      return FetchTradePartners(query, page);
    default:
      return FetchRelations(query, page);
  }
}
}  // namespace Corvid
