/*
 * Loads an edition's reference data and settings into maps that the getters read, and passes card
 * requests on. Requests by id go to CollectibleFetcher, which holds the caches; queries and flag
 * changes go to CollectibleService, and the records that queries bring are turned into models
 * here. The getters find nothing until InitializeBinderSettings has succeeded once, and a later
 * success replaces what they read. A missing optional means failure or cancellation, while an
 * empty list is a real answer.
 */
#include "app/collectibles/binder/CollectibleManager.h"

#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/collectibles/binder/CollectibleFetcher.h"
#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/effects/VfxManager.h"
#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "engine/base/Random.h"

namespace Corvid {
namespace {
// An empty key counts as no reference, so it gives null even if a record was stored under it. The
// result shares ownership, so a caller's record outlives a reload that clears the map.
template <class T>
std::shared_ptr<const T> Find(const CollectibleManager::ById<T>& records, const std::string& key) {
  const auto found = key.empty() ? records.end() : records.find(key);
  return found == records.end() ? nullptr : found->second;
}

// Looks up one entry in the map that `kind` selects from the settings. The returned pointer
// addresses the entry but shares ownership of the whole settings object, so it stays valid after a
// reload puts another object in binderSettingsDto.
template <class T>
std::shared_ptr<const T> FindSetting(const std::shared_ptr<const BinderSettingsDTO>& settings,
                                     OrderedMap<std::string, T> BinderSettingsDTO::* kind,
                                     const std::string& name) {
  if (!settings || name.empty()) return nullptr;
  // Unary * binds before .*, so this reads the member of the settings object. It must stay a
  // reference: the result points into this map, and a copy would die on return.
  const auto& all = *settings.*kind;
  const auto found = all.find(name);
  return found == all.end() ? nullptr : std::shared_ptr<const T>(settings, &found->second);
}

// Keeps a failed request apart from an empty page: no data stays nullopt, while data without
// records becomes an empty list.
std::optional<CollectibleModels> ModelsOf(const std::optional<CollectibleBinderData>& data,
                                          const std::string& owner) {
  if (!data) return {};
  return CollectibleManager::CreateCollectibleModelsFromData(data->Collectibles, owner);
}
}  // namespace

// A false answer here isn't final: EnsureBinderSettings loads again later.
Task<bool> CollectibleManager::StartupAsync() {
  return InitializeBinderSettings();
}

// Remembers which edition was running when the request was sent. If the app has moved to another
// one by the time the answer arrives, the answer is dropped, because the overload below would file
// it under the new edition.
Task<bool> CollectibleManager::InitializeBinderSettings() {
  const GameConfig::AppName asked = GameConfig::GetApp();
  const auto data = co_await CollectibleService::Instance()->GetBinderContextAsync();
  co_return bool(data) && asked == GameConfig::GetApp() && InitializeBinderSettings(*data);
}

// `edition` is set only by a successful load, so after a failure or a switch of edition the
// comparison fails and the next call asks again.
Task<bool> CollectibleManager::EnsureBinderSettings() {
  co_return edition == GameConfig::GetApp() || co_await InitializeBinderSettings();
}

// Both parts are checked before the first assignment, so a partial answer leaves the previous
// edition's data whole.
bool CollectibleManager::InitializeBinderSettings(const BinderContextData& data) {
  if (!data.binderSettingsDto || !data.contextDto) return false;
  edition = GameConfig::GetApp();
  const BinderContextDTO& context = *data.contextDto;
  // A new object is made instead of changing the old one, since entries handed out by FindSetting
  // may still point into that.
  binderSettingsDto = std::make_shared<const BinderSettingsDTO>(*data.binderSettingsDto);

  // try_emplace keeps an existing entry, so without clearing, parallels from the previous load
  // would win over new ones with the same id.
  parallels.clear();
  // Each parallel gets its position in the server's list, from 0. The first of two equal ids wins,
  // but the second still uses up a position: ids A, A, B give A place 0 and B place 2.
  for (int place = 0; const ParallelDTO& parallel : context.Parallels)
    parallels.try_emplace(parallel.Id, std::make_shared<const ParallelModel>(parallel, place++));

  affiliations.clear();
  affiliationsExternalKeys.clear();
  // Both maps share one model per affiliation.
  for (const AffiliationDTO& affiliation : context.Affiliations) {
    const auto model = std::make_shared<const AffiliationModel>(affiliation);
    affiliations.try_emplace(affiliation.Id, model);
    // Affiliations without an external key are left out of the second map, where they would
    // otherwise compete for the empty key.
    if (!affiliation.ExternalKey.empty())
      affiliationsExternalKeys.try_emplace(affiliation.ExternalKey, model);
  }

  // These maps are assigned whole, so they need no clearing first.
  designations = BaseDTO::DataArrayToDict(context.Designations);
  leagues = BaseDTO::DataArrayToDict(context.Leagues);
  templates = BaseDTO::DataArrayToDict(context.Templates);
  uiTemplates = BaseDTO::DataArrayToDict(context.UITemplates);
  meshTemplates = BaseDTO::DataArrayToDict(context.MeshTemplates);
  VfxManager::Instance()->Initialize(context.VfxDefinitions);
  return true;
}

std::shared_ptr<const ParallelModel> CollectibleManager::GetParallel(const std::string& id) const {
  return Find(parallels, id);
}

std::shared_ptr<const AffiliationModel> CollectibleManager::GetAffiliation(const std::string& id) const {
  return Find(affiliations, id);
}

std::shared_ptr<const AffiliationModel> CollectibleManager::GetAffiliationByExternalKey(
    const std::string& key) const {
  return Find(affiliationsExternalKeys, key);
}

std::shared_ptr<const DesignationDTO> CollectibleManager::GetDesignation(const std::string& id) const {
  return Find(designations, id);
}

std::shared_ptr<const LeagueDTO> CollectibleManager::GetLeague(const std::string& id) const {
  return Find(leagues, id);
}

std::shared_ptr<const TemplateDTO> CollectibleManager::GetTemplate(const std::string& id) const {
  return Find(templates, id);
}

std::shared_ptr<const UITemplateDTO> CollectibleManager::GetUITemplate(const std::string& id) const {
  return Find(uiTemplates, id);
}

std::shared_ptr<const MeshTemplateDTO> CollectibleManager::GetMeshTemplate(const std::string& id) const {
  return Find(meshTemplates, id);
}

std::shared_ptr<const CategoryDTO> CollectibleManager::GetCategoryData(const std::string& name) const {
  return FindSetting(binderSettingsDto, &BinderSettingsDTO::Categories, name);
}

std::shared_ptr<const SortDTO> CollectibleManager::GetSortData(const std::string& name) const {
  return FindSetting(binderSettingsDto, &BinderSettingsDTO::Sorts, name);
}

std::shared_ptr<const FilterDTO> CollectibleManager::GetFilterData(const std::string& name) const {
  return FindSetting(binderSettingsDto, &BinderSettingsDTO::Filters, name);
}

std::shared_ptr<CollectibleCache> CollectibleManager::GetCache(const CacheTag& cacheTag) {
  return CollectibleFetcher::Instance()->GetCache(cacheTag);
}

// Not a coroutine itself: the arguments are moved on, and the caller awaits the fetcher's own
// task.
Task<std::optional<CountedCollectibles<CollectiblesById>>> CollectibleManager::GetCollectiblesByIdAsync(
    Ids collectibleIdList, std::string profileId, CacheTag cacheTag, std::stop_token token,
    CollectibleIdQuery query) {
  return CollectibleFetcher::Instance()->Fetch(std::move(collectibleIdList), std::move(profileId),
                                               std::move(cacheTag), std::move(token), std::move(query));
}

Task<std::optional<CollectiblesById>> CollectibleManager::GetGroupedCollectiblesByIdAsync(
    Ids collectibleIdList, CacheTag cacheTag, std::stop_token token) {
  return CollectibleFetcher::Instance()->FetchGrouped(std::move(collectibleIdList), std::move(cacheTag),
                                                      std::move(token));
}

// The request is taken by value, so it lives in the coroutine while the service works, and its
// ProfileId can still name the owner afterwards.
Task<std::optional<CollectibleModels>> CollectibleManager::GetCollectiblesAsync(
    CollectibleFindRequest findRequest, std::stop_token token) {
  co_return ModelsOf(co_await CollectibleService::Instance()->GetCollectiblesAsync(findRequest, token),
                     findRequest.ProfileId);
}

// Fields without a parameter keep their defaults, so CollectibleTypes stays at "card".
Task<std::optional<CollectibleModels>> CollectibleManager::GetCollectiblesAsync(
    JsonMap filter, std::vector<JsonMap> sort, std::string mode, std::string search, std::string profileId,
    int page, int pageCount, std::stop_token token) {
  CollectibleFindRequest request;
  request.FilterFields = std::move(filter);
  request.Sorts = std::move(sort);
  request.Mode = std::move(mode);
  request.Search = std::move(search);
  request.ProfileId = std::move(profileId);
  request.Page = page;
  request.PageCount = pageCount;
  return GetCollectiblesAsync(std::move(request), std::move(token));
}

Task<std::optional<CountedCollectibles<CollectibleModels>>> CollectibleManager::GetCollectiblesWithCount(
    CollectibleFindRequest request, std::stop_token token) {
  // Either the request's own token or the caller's can stop the call. This object must live across
  // the await, as the token passed on comes from it.
  const Linked either(request.CancellationToken, token);
  const auto data = co_await CollectibleService::Instance()->GetCollectiblesAsync(request, either.Token());
  if (!data) co_return std::nullopt;
  // The list holds one page but TotalCount covers all pages, so 20 cards may come with a count of
  // 45.
  co_return CountedCollectibles{CreateCollectibleModelsFromData(data->Collectibles, request.ProfileId),
                                data->TotalCount};
}

Task<std::optional<CollectibleModels>> CollectibleManager::GetCollectiblesByIdAndProfileAsync(
    Ids entityIdList, std::string profileId, std::stop_token token) {
  co_return ModelsOf(co_await CollectibleService::Instance()->GetCollectiblesByIdAndFilterAsync(
                         entityIdList, profileId, CollectibleService::BRANTLE_ID_FILTER_KEY, token),
                     profileId);
}

// The answer's records carry no owner argument here, so the models are made for the signed-in
// user.
Task<std::optional<CollectibleModels>> CollectibleManager::GetRecentlyCollectedAsync(std::stop_token token) {
  const auto data = co_await CollectibleService::Instance()->GetRecentlyCollectedAsync(token);
  if (!data) co_return std::nullopt;
  co_return ConvertCollectiblesDataToModel(data->Collectibles);
}

Task<std::optional<CollectibleModels>> CollectibleManager::GetRandomFavoriteCollectibles(
    std::string ownerProfileId, int numCollectibles, std::stop_token token) {
  // Asking for none is answered without a request. This also guards the cast below: -1 as size_t
  // would be huge, and the whole list would be kept.
  if (numCollectibles < 1) co_return CollectibleModels();
  auto favorites =
      ModelsOf(co_await CollectibleService::Instance()->GetFavoriteCollectibles(ownerProfileId, token),
               ownerProfileId);
  // Tested before the failure, so that a cancelled call isn't logged as an error. An answer that
  // came in spite of the cancellation is dropped too.
  if (token.stop_requested()) co_return std::nullopt;
  if (!favorites) {
    AppLog::LogError("Failed to retrieve random favorite collectibles!\nThe binder did not answer.");
    co_return std::nullopt;
  }
  // Shuffling comes before cutting, so that the picks are drawn from the whole answer and not just
  // from its start.
  Random::Shuffle(*favorites);
  // The minimum keeps resize from growing the list with null models: 3 favorites with 5 wanted
  // stay 3, and 10 with 4 wanted become 4.
  favorites->resize(std::min(favorites->size(), size_t(numCollectibles)));
  co_return favorites;
}

Task<std::optional<std::vector<std::string>>> CollectibleManager::GetIndices(
    std::stop_token token, std::string categoryName, std::string mode, std::string profileId, JsonMap filter,
    std::string searchText) {
  return CollectibleService::Instance()->GetIndices(std::move(token), std::move(categoryName),
                                                    std::move(mode), std::move(profileId), std::move(filter),
                                                    std::move(searchText));
}

// Empty records are skipped, so the list can be shorter than dataList and positions needn't match.
// Each call makes new models: a card fetched twice gives two objects, and a flag set on one
// doesn't show on the other.
CollectibleModels CollectibleManager::CreateCollectibleModelsFromData(
    const std::vector<CollectibleRecord>& dataList, const std::string& ownerProfileId) {
  CollectibleModels models;
  models.reserve(dataList.size());
  for (const CollectibleRecord& record : dataList)
    if (record) models.push_back(std::make_shared<CollectibleModel>(record, ownerProfileId));
  return models;
}

CollectibleModels CollectibleManager::ConvertCollectiblesDataToModel(
    const std::vector<CollectibleRecord>& dataList) {
  return CreateCollectibleModelsFromData(dataList, VenzoPlayerPrefs::p_ProfileId.GetValue());
}

// Like the four setters below, this sends the whole map of ids in one call and touches neither
// models nor caches. A caller should look at the answer before it changes its models.
CollectibleManager::Preferences CollectibleManager::SetFavoritePreferences(
    CollectiblePreferenceRequestData requestData) {
  return CollectibleService::Instance()->SetFavoritePreferences(std::move(requestData));
}

CollectibleManager::Preferences CollectibleManager::SetLockedPreferences(
    CollectiblePreferenceRequestData requestData) {
  return CollectibleService::Instance()->SetLockedPreferences(std::move(requestData));
}

CollectibleManager::Preferences CollectibleManager::SetWishListPreferences(
    CollectiblePreferenceRequestData requestData) {
  return CollectibleService::Instance()->SetWishListPreferences(std::move(requestData));
}

CollectibleManager::Preferences CollectibleManager::SetTradeListPreferences(
    CollectiblePreferenceRequestData requestData) {
  return CollectibleService::Instance()->SetTradeListPreferences(std::move(requestData));
}

CollectibleManager::Preferences CollectibleManager::SetFlaggedPreferences(
    CollectiblePreferenceRequestData requestData) {
  return CollectibleService::Instance()->SetFlaggedPreferences(std::move(requestData));
}
}  // namespace Corvid
