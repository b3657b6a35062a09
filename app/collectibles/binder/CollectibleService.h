// CollectibleService: the client of the binder. It tells the user of a failure, and then answers nothing, as
// it does for what was cancelled. Most callers want CollectibleManager, which makes models of its records.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"

namespace Corvid {
// Only declared here, so code that uses the result of GetBinderContextAsync has to include its
// definition.
struct BinderContextData;

// Most arguments are taken by value, because the work goes on in coroutines after the caller's own
// variables may be gone. The references to ids and filterKey are the exception: an ordinary
// function reads them while it builds the request, before any task is started.
class CollectibleService : public Service<CollectibleService> {
 public:
  // The page size that GetFavoriteCollectibles asks for. The lookup by ids doesn't use it, but
  // falls back on the number of ids.
  static constexpr int DefaultPageCount = 75;

  // Names of fields to filter by, such as GetCollectiblesByIdAndFilterAsync takes for its
  // filterKey. The text goes into the request, so changing it changes what is asked of the server.
  static constexpr char BRANTLE_ID_FILTER_KEY[] = "id";
  static constexpr char MONGO_ID_FILTER_KEY[] = "mongo_id";
  static constexpr char INTERNAL_NAME_FILTER_KEY[] = "internal_name";
  static constexpr char PARALLEL_FILTER_KEY[] = "parallel_id";
  static constexpr char YEAR_FILTER_KEY[] = "year";
  static constexpr char AFFILIATION_FILTER_KEY[] = "affiliation_id";
  static constexpr char LEAGUE_FILTER_KEY[] = "league_id";
  static constexpr char DESIGNATION_FILTER_KEY[] = "designation_id";
  static constexpr char TAGS_FILTER_KEY[] = "tags";
  static constexpr char BOOST_FILTER_KEY[] = "boost";
  static constexpr char IS_SCORING_FILTER_KEY[] = "is_scoring";
  static constexpr char AVAILABILITY_FILTER_KEY[] = "availability";
  static constexpr char UNTRADABLE_FILTER_KEY[] = "untradable";
  static constexpr char IS_AWARD_FILTER_KEY[] = "is_award";
  static constexpr char THEY_NEED_FILTER_KEY[] = "they_need";
  // The text is "need", without the "i_" that the name suggests, so use the constant and don't
  // spell it out.
  static constexpr char I_NEED_FILTER_KEY[] = "need";
  static constexpr char NOT_IN[] = "not_in";

  // Fields to sort by.
  static constexpr char VISIBLE_COUNT_FILTER_KEY[] = "visible_count";
  // The sort fields lack the "_id" of their filters: "affiliation" here against "affiliation_id"
  // above, and likewise for "parallel". They are not interchangeable.
  static constexpr char AFFILIATION_KEY[] = "affiliation";
  static constexpr char PARALLEL_KEY[] = "parallel";
  static constexpr char ACQUIRED[] = "acquired";
  static constexpr char DUPLICATES_SORT_KEY[] = "duplicates";
  // Sent as the only sort when a CollectibleIdQuery has KeepOrder set.
  static constexpr char ORDERED_IDS_SORT_KEY[] = "ordered_ids";

  Task<std::optional<BinderContextData>> GetBinderContextAsync();

  using Cards = Task<std::optional<CollectibleBinderData>>;
  // An empty answer may mean a failure or a stop; a caller that must know which can ask its token.
  Cards GetCollectiblesAsync(CollectibleFindRequest findRequest, std::stop_token token = {});
  Cards GetRecentlyCollectedAsync(std::stop_token token = {});
  Cards GetFavoriteCollectibles(std::string ownerProfileId, std::stop_token token = {});
  Cards GetCollectiblesByIdAndFilterAsync(const std::vector<std::string>& ids, std::string profileId,
                                          const std::string& filterKey, std::stop_token token = {},
                                          CollectibleIdQuery query = {});
  // These fetch cards too, but tell the user nothing of a failure, for callers who word it themselves.
  Task<Reply<CollectibleBinderData>> FetchCollectiblesAsync(CollectibleFindRequest findRequest,
                                                            std::stop_token token = {});
  Task<Reply<CollectibleBinderData>> FetchRecentlyCollectedAsync(std::stop_token token = {});

  // An empty categoryName is allowed and leaves the request unsorted.
  Task<std::optional<std::vector<std::string>>> GetIndices(std::stop_token token, std::string categoryName,
                                                           std::string mode, std::string profileId,
                                                           JsonMap filter, std::string searchText);

  using Preferences = Task<std::optional<CollectiblePreferenceData>>;
  // These take no token, so the caller can't stop a change once it is sent.
  Preferences SetFavoritePreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetLockedPreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetWishListPreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetTradeListPreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetFlaggedPreferences(CollectiblePreferenceRequestData requestData);

 private:
  // Calls send once for each try, so send must start a new call every time and must not use up
  // what it captured.
  Task<Reply<CollectibleBinderData>> ProcessCollectiblesRequest(
      std::function<Task<Reply<CollectibleBinderData>>()> send, std::stop_token token);
  Preferences SetCollectiblePreferences(CollectiblePreferenceRequestData requestData, std::string endpoint);
};
}  // namespace Corvid
