// CollectibleManager: the app's one store of cards. It holds the reference data that they point to, fetches
// them by query or by id, keeps them in caches that screens name by a tag, and sends the user's flags.
//
// What fails has been told to the user by the client, and answers nothing; so does what was cancelled.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/core/config/GameConfig.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class AffiliationModel;
class CollectibleCache;
class ParallelModel;
struct BinderContextData;
struct BinderSettingsDTO;
struct CategoryDTO;
struct DesignationDTO;
struct FilterDTO;
struct LeagueDTO;
struct MeshTemplateDTO;
struct SortDTO;
struct TemplateDTO;
struct UITemplateDTO;

class CollectibleManager : public StartupSingleton<CollectibleManager>, public IStartupSystemAsync {
 public:
  template <class T>
  using ById = OrderedMap<std::string, std::shared_ptr<const T>>;
  using CacheTag = std::optional<std::string>;
  using Ids = std::vector<std::string>;

  static constexpr char DefaultCacheTag[] = "default";

  // ---- Reference data and settings. Absent before they are loaded, and for what isn't known.

  Task<bool> StartupAsync() override;
  Task<bool> InitializeBinderSettings();
  // Answers at once, unless the settings of the running edition didn't come when it was entered.
  Task<bool> EnsureBinderSettings();
  // Answers false, and changes nothing, when the reference data or the settings are missing.
  bool InitializeBinderSettings(const BinderContextData& data);

  const std::shared_ptr<const BinderSettingsDTO>& GetBinderSettingsDto() const { return binderSettingsDto; }
  const ById<ParallelModel>& GetParallels() const { return parallels; }
  const ById<AffiliationModel>& GetAffiliations() const { return affiliations; }
  const ById<AffiliationModel>& GetAffiliationsExternalKeys() const { return affiliationsExternalKeys; }

  std::shared_ptr<const ParallelModel> GetParallel(const std::string& id) const;
  std::shared_ptr<const AffiliationModel> GetAffiliation(const std::string& id) const;
  std::shared_ptr<const AffiliationModel> GetAffiliationByExternalKey(const std::string& key) const;
  std::shared_ptr<const DesignationDTO> GetDesignation(const std::string& id) const;
  std::shared_ptr<const LeagueDTO> GetLeague(const std::string& id) const;
  std::shared_ptr<const TemplateDTO> GetTemplate(const std::string& id) const;
  std::shared_ptr<const UITemplateDTO> GetUITemplate(const std::string& id) const;
  std::shared_ptr<const MeshTemplateDTO> GetMeshTemplate(const std::string& id) const;
  std::shared_ptr<const CategoryDTO> GetCategoryData(const std::string& name) const;
  std::shared_ptr<const SortDTO> GetSortData(const std::string& name) const;
  std::shared_ptr<const FilterDTO> GetFilterData(const std::string& name) const;

  // ---- By ids, through the tag's cache. Ids that the server doesn't know are left out.

  // A cache is made when its tag is first asked for. Null without a tag.
  std::shared_ptr<CollectibleCache> GetCache(const CacheTag& cacheTag);
  // The cards as the collector `profileId` owns them.
  // They come in the order of the ids, unless the query searches, filters or sorts.
  Task<std::optional<CountedCollectibles<CollectiblesById>>> GetCollectiblesByIdAsync(
      Ids collectibleIdList, std::string profileId, CacheTag cacheTag, std::stop_token token = {},
      CollectibleIdQuery query = {});
  // The signed-in user's cards, in the order of the ids.
  // All that is asked for in one frame costs one request.
  Task<std::optional<CollectiblesById>> GetGroupedCollectiblesByIdAsync(Ids collectibleIdList,
                                                                        CacheTag cacheTag,
                                                                        std::stop_token token = {});

  // ---- Queries. They pass the caches by.

  Task<std::optional<CollectibleModels>> GetCollectiblesAsync(CollectibleFindRequest findRequest,
                                                              std::stop_token token = {});
  Task<std::optional<CollectibleModels>> GetCollectiblesAsync(JsonMap filter, std::vector<JsonMap> sort,
                                                              std::string mode, std::string search,
                                                              std::string profileId, int page, int pageCount,
                                                              std::stop_token token = {});
  Task<std::optional<CountedCollectibles<CollectibleModels>>> GetCollectiblesWithCount(
      CollectibleFindRequest request, std::stop_token token = {});
  Task<std::optional<CollectibleModels>> GetCollectiblesByIdAndProfileAsync(Ids entityIdList,
                                                                            std::string profileId,
                                                                            std::stop_token token = {});
  Task<std::optional<CollectibleModels>> GetRecentlyCollectedAsync(std::stop_token token = {});
  Task<std::optional<CollectibleModels>> GetRandomFavoriteCollectibles(std::string ownerProfileId,
                                                                       int numCollectibles,
                                                                       std::stop_token token = {});
  // The keys into which a category divides a collection, such as its teams. Each of them has a page.
  Task<std::optional<std::vector<std::string>>> GetIndices(std::stop_token token, std::string categoryName,
                                                           std::string mode, std::string profileId,
                                                           JsonMap filter, std::string searchText);

  static CollectibleModels CreateCollectibleModelsFromData(const std::vector<CollectibleRecord>& dataList,
                                                           const std::string& ownerProfileId);
  // Makes models of cards as the signed-in user owns them.
  static CollectibleModels ConvertCollectiblesDataToModel(const std::vector<CollectibleRecord>& dataList);

  // ---- Flags. The caller sets them on its models, and tells the app (CollectibleEvents.h).

  using Preferences = Task<std::optional<CollectiblePreferenceData>>;
  Preferences SetFavoritePreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetLockedPreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetWishListPreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetTradeListPreferences(CollectiblePreferenceRequestData requestData);
  Preferences SetFlaggedPreferences(CollectiblePreferenceRequestData requestData);

 private:
  // The edition to which the settings and all below belong.
  GameConfig::AppName edition = GameConfig::AppName::Unknown;
  std::shared_ptr<const BinderSettingsDTO> binderSettingsDto;
  ById<ParallelModel> parallels;
  ById<AffiliationModel> affiliations, affiliationsExternalKeys;
  ById<DesignationDTO> designations;
  ById<LeagueDTO> leagues;
  ById<TemplateDTO> templates;
  ById<UITemplateDTO> uiTemplates;
  ById<MeshTemplateDTO> meshTemplates;
};
}  // namespace Corvid
