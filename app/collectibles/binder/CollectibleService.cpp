/*
 * Sends the binder's requests and turns each reply into an optional, empty after a failure or a
 * cancellation. Card requests run through ProcessCollectiblesRequest, which may send again before
 * the reply is judged; the context, index and preference calls go out once. DataOrReport ends the
 * Get and Set paths and raises the error popup, while the two Fetch methods hand back the whole
 * reply and leave that step out.
 */
#include "app/collectibles/binder/CollectibleService.h"

#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/core/config/ConfigManager.h"
#include "app/net/Call.h"
#include "app/net/NetworkUtility.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
namespace {
constexpr char ContextEndpoint[] = "collectibles://collectible_binder/context";
constexpr char BinderFindEndpoint[] = "collectibles://collectible_binder/find";
constexpr char BinderIndexEndpoint[] = "collectibles://collectible_binder/index";
constexpr char RecentlyAcquiredEndpoint[] = "collectibles://collectible_binder/recently_acquired";
constexpr char SetFavoriteEndpoint[] = "collectibles://collectible_binder/favorite";
constexpr char SetLockedEndpoint[] = "collectibles://collectible_binder/lock";
constexpr char SetWishListEndpoint[] = "collectibles://collectible_binder/wishlist";
constexpr char SetTradeListEndpoint[] = "collectibles://collectible_binder/tradelist";
constexpr char SetFlaggedListEndpoint[] = "collectibles://collectible_binder/flag";

constexpr int NO_RESPONSE = 0, BAD_REQUEST = 400;

// A call that failed without being cancelled is told to the user.
template <class T>
std::optional<T> DataOrReport(Reply<T> reply, const char* wanted, const std::stop_token& token = {}) {
  // Tested before the reply, so even data that did arrive is dropped once the caller has asked to
  // stop. A default token can't be stopped, so calls made without one always go on to the reply.
  if (token.stop_requested()) return {};
  if (reply) return std::move(reply.Data);
  // Without a popup manager the failure still comes back as an empty optional, only with no
  // message.
  if (const auto popups = PopupManager::Instance(); popups && !reply.IsCancelled())
    popups->DisplayServerErrorPopup(reply, std::string("CollectibleService failed to retrieve ") + wanted);
  return {};
}

// Picks the failures that another try might cure: no response at all, or a 400. A plain 500
// matches neither test, so it goes back to the caller after a single send.
bool IsWorthResending(const ResponseInfo& reply) {
  if (reply || reply.IsCancelled()) return false;
  // Offline, another try is pointless unless the config switch, off by default, asks for it. This
  // branch decides alone; the test for 400 below is not reached.
  if (reply.Info.ResponseCode == NO_RESPONSE)
    return NetworkUtility::IsInternetReachable() ||
           ConfigManager::Get(ConfigSection::Config, "RetryFetchCollectiblesIfNoInternet", false);
  // The 400 may stand in either place, so both are looked at. Response can be null and has to be
  // tested before its status is read.
  return reply.Info.ResponseCode == BAD_REQUEST ||
         (reply.Response && reply.Response->HttpStatusCode == BAD_REQUEST);
}
}  // namespace

Task<std::optional<BinderContextData>> CollectibleService::GetBinderContextAsync() {
  co_return DataOrReport(
      co_await Call<BinderContextData>(Asks(ContextEndpoint), {}, {}, {}, {.Verb = HttpVerb::Get}),
      "binder context");
}

// Takes a function and not a task, because each try needs a new call. Both parameters are held by
// value, so they live in the coroutine's frame across every wait. The answer is the reply of the
// last try, good or bad. With the default count of 1, a request that meets a 400 goes out at most
// twice.
Task<Reply<CollectibleBinderData>> CollectibleService::ProcessCollectiblesRequest(
    std::function<Task<Reply<CollectibleBinderData>>()> send, std::stop_token token) {
  Reply<CollectibleBinderData> reply = co_await send();
  if (!IsWorthResending(reply)) co_return reply;
  // A count of 0 or less turns resending off, since the loop is then never entered.
  int resends = ConfigManager::Get(ConfigSection::Config, "RetryFetchCollectiblesOnBadRequestCount", 1);
  // Only the first reply had to pass IsWorthResending. From here on each failure but a
  // cancellation uses up a resend: with a count of 3, a 400, then a 500, then data makes two
  // resends and leaves the third unused.
  for (; resends > 0 && !reply && !reply.IsCancelled(); --resends) {
    const int milliseconds = ConfigManager::Get(ConfigSection::Config, "RetryFetchCollectiblesDelay", 100);
    // The setting is in milliseconds and the delay in seconds, so 100 becomes 0.1; dividing by a
    // whole 1000 would give 0. A setting of 0 or less sends again at once.
    if (milliseconds > 0) co_await Delay(milliseconds / 1000.0, Clock::Real, token);
    reply = co_await send();  // a stopped token answers "cancelled" without sending
  }
  co_return reply;
}

Task<Reply<CollectibleBinderData>> CollectibleService::FetchCollectiblesAsync(
    CollectibleFindRequest findRequest, std::stop_token token) {
  return ProcessCollectiblesRequest(
      [request = std::move(findRequest), token] {
        // The lambda owns the request, and ProcessCollectiblesRequest holds the lambda until its
        // last try, so a resend finds the same request intact.
        return Call<CollectibleBinderData>(Asks(BinderFindEndpoint), request, token);
      },
      token);
}

Task<Reply<CollectibleBinderData>> CollectibleService::FetchRecentlyCollectedAsync(std::stop_token token) {
  return ProcessCollectiblesRequest(
      [token] {
        return Call<CollectibleBinderData>(Asks(RecentlyAcquiredEndpoint), {}, token, {},
                                           {.Verb = HttpVerb::Get});
      },
      token);
}

CollectibleService::Cards CollectibleService::GetCollectiblesAsync(CollectibleFindRequest findRequest,
                                                                   std::stop_token token) {
  // The token is copied into the fetch, not moved, because DataOrReport needs it afterwards to
  // tell a stopped call from a failed one.
  co_return DataOrReport(co_await FetchCollectiblesAsync(std::move(findRequest), token),
                         "binder collectibles", token);
}

CollectibleService::Cards CollectibleService::GetRecentlyCollectedAsync(std::stop_token token) {
  co_return DataOrReport(co_await FetchRecentlyCollectedAsync(token), "binder collectibles", token);
}

CollectibleService::Cards CollectibleService::GetFavoriteCollectibles(std::string ownerProfileId,
                                                                      std::stop_token token) {
  CollectibleFindRequest request;
  request.PageCount = DefaultPageCount;
  request.ProfileId = std::move(ownerProfileId);
  request.Mode = CollectionMode::FAVORITES;
  return GetCollectiblesAsync(std::move(request), std::move(token));
}

CollectibleService::Cards CollectibleService::GetCollectiblesByIdAndFilterAsync(
    const std::vector<std::string>& ids, std::string profileId, const std::string& filterKey,
    std::stop_token token, CollectibleIdQuery query) {
  CollectibleFindRequest request;
  request.Page = query.Page;
  // Without a page size, one page gets room for as many cards as there are ids: 12 ids ask for a
  // PageCount of 12.
  request.PageCount = query.PageCount > 0 ? query.PageCount : int(ids.size());
  request.ProfileId = std::move(profileId);
  request.Mode = CollectionMode::ALL_CARDS;
  request.Search = std::move(query.Search);
  request.SendsNoSortsAsNull = true;
  // KeepOrder wins: the query's own sorts are then not sent at all.
  if (query.KeepOrder)
    request.AddSort(ORDERED_IDS_SORT_KEY, true);
  else
    request.Sorts = std::move(query.Sorts);
  request.AddFilter(filterKey, ids);
  // A field without a name is skipped; one that FilterFields already has is overwritten.
  for (const auto& [field, value] : query.Filter)
    if (!field.empty()) request.FilterFields[field] = value;
  return GetCollectiblesAsync(std::move(request), std::move(token));
}

Task<std::optional<std::vector<std::string>>> CollectibleService::GetIndices(
    std::stop_token token, std::string categoryName, std::string mode, std::string profileId, JsonMap filter,
    std::string searchText) {
  CollectibleIndexRequestData request;
  request.FilterFields = std::move(filter);
  request.mode = std::move(mode);
  request.profileId = std::move(profileId);
  request.search = std::move(searchText);
  // The category travels as a sort, not as a filter. An empty name adds none.
  if (!categoryName.empty()) request.AddSort(categoryName, true);
  const auto data =
      DataOrReport(co_await Call<CollectibleIndexResponseData>(Asks(BinderIndexEndpoint), request, token),
                   "indices", token);
  // The index is itself optional, so a reply that succeeded can still give nothing. The caller
  // can't tell that from a failure, but no popup was shown for it.
  co_return data ? data->index : std::nullopt;
}

// The setters below differ only in their endpoint. It is taken as a string by value, so that the
// coroutine owns it.
CollectibleService::Preferences CollectibleService::SetCollectiblePreferences(
    CollectiblePreferenceRequestData requestData, std::string endpoint) {
  co_return DataOrReport(co_await Call<CollectiblePreferenceData>(Sets(std::move(endpoint)), requestData),
                         "preferences");
}

CollectibleService::Preferences CollectibleService::SetFavoritePreferences(
    CollectiblePreferenceRequestData requestData) {
  return SetCollectiblePreferences(std::move(requestData), SetFavoriteEndpoint);
}

CollectibleService::Preferences CollectibleService::SetLockedPreferences(
    CollectiblePreferenceRequestData requestData) {
  return SetCollectiblePreferences(std::move(requestData), SetLockedEndpoint);
}

CollectibleService::Preferences CollectibleService::SetWishListPreferences(
    CollectiblePreferenceRequestData requestData) {
  return SetCollectiblePreferences(std::move(requestData), SetWishListEndpoint);
}

CollectibleService::Preferences CollectibleService::SetTradeListPreferences(
    CollectiblePreferenceRequestData requestData) {
  return SetCollectiblePreferences(std::move(requestData), SetTradeListEndpoint);
}

CollectibleService::Preferences CollectibleService::SetFlaggedPreferences(
    CollectiblePreferenceRequestData requestData) {
  return SetCollectiblePreferences(std::move(requestData), SetFlaggedListEndpoint);
}
}  // namespace Corvid
