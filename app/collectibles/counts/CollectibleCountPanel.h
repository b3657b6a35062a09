// CollectibleCountPanel: a row of requirements, as of a craft, a mission or a campaign: "2 / 5" under a card,
// a product, a trophy, an avatar. It fetches what its records show. Its content is the template
// "counts/Panel".
//
//   const auto card = std::make_shared<CollectibleCountPanelData>();
//   card->ItemId = cardId;
//   card->TotalCount = 5;
//   Forget(panel->InitAsync({card, …}, true, CollectibleManager::DefaultCacheTag));
#pragma once
#include <typeindex>

#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/counts/CountPanelData.h"
#include "app/net/Owed.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArticleModel;
class AvatarCustomizationDefinition;
class CollectibleController;
class ConfigurableAttachPanel;
class LoadingScreenController;
class TrophyModel;

class CollectibleCountPanel final : public Component {
 public:
  using Record = std::shared_ptr<CountPanelData>;
  using Records = std::vector<Record>;
  using CacheTag = std::optional<std::string>;
  using Avatar = std::shared_ptr<AvatarCustomizationDefinition>;

  // Shows these records in place of the former ones. When an item can't be fetched, its count shows alone
  // until it has come.
  // With `groupCollectibles`, the cards that all panels ask for in one frame cost one request.
  Task<> InitAsync(Records panelData, bool groupCollectibles, CacheTag cacheTag);
  // Empties the panel, and keeps these records for the next InitAsync.
  void Clear(const Records& panelData = {});

  // The records of exactly this kind.
  template <class T>
  std::vector<std::shared_ptr<T>> GetPanelDataList() const {
    std::vector<std::shared_ptr<T>> list;
    if (const auto found = countPanelDataMap.find(typeid(T)); found != countPanelDataMap.end())
      for (const Record& record : found->second) list.push_back(std::static_pointer_cast<T>(record));
    return list;
  }
  Ref<Rectangle> GetAttachPoint(int index) const;

  // ---- For its records

  const Color& GetCollectibleCountMetColor() const { return CollectibleCountMetColor; }
  const Color& GetCollectibleCountNotMetColor() const { return CollectibleCountNotMetColor; }
  // The name of the product's picture. Empty when the product isn't known.
  std::string GetProductImage(const std::string& productId) const;
  std::shared_ptr<ArticleModel> GetArticle(const std::string& id) const;

  void OnCollectibleTapped(Ref<CollectibleController> card);
  void OnProductTapped(const std::string& productId);
  void OnTrophyTapped(const std::shared_ptr<TrophyModel>& trophy);
  void OnAvatarClicked(const Avatar& avatar);

  void OnCreated() override;
  void OnDestroyed() override { Clear(); }

 private:
  void SetPanelDataMap(const Records& panelData);
  Task<bool> FetchItems(Records panelData, bool groupCollectibles, CacheTag cacheTag, Latest::Run run);
  void ShowItems(const Records& panelData);
  void DropItems();
  // These answer false when the call failed.
  Task<bool> FetchCollectibles(bool grouped, CacheTag cacheTag, std::stop_token token);
  Task<bool> FetchProductImages(std::stop_token token);
  Task<bool> FetchTrophies(std::stop_token token);
  Task<bool> FetchAvatars(std::stop_token token);
  Task<bool> FetchCrafts(std::stop_token token);
  Task<bool> FetchArticles(std::stop_token token);

  Ref<CollectibleCountItem> collectibleCountTemplate;
  Ref<ConfigurableAttachPanel> attachPanel;  // has an arrangement for each number of records; may be unset
  Ref<Rectangle> collectibleCountAttach;     // unset: the panel's own
  Color CollectibleCountMetColor{0, 1, 0}, CollectibleCountNotMetColor{1, 0, 0};
  Ref<LoadingScreenController> loadingScreen;
  // Whether a trophy or an avatar that a tap has opened can be shared, and the avatar be selected.
  bool allowAvatarDetailsControls = true, allowTrophyDetailsControls = true;

  std::vector<Ref<CollectibleCountItem>> collectibleCountItems;
  CollectibleModels collectibleModels;
  std::vector<std::shared_ptr<TrophyModel>> trophyModels;
  std::vector<Avatar> avatarDefinitions;
  std::map<std::string, std::string> ProductImages;
  std::map<std::string, std::shared_ptr<ArticleModel>> ArticleModels;
  std::map<std::type_index, Records> countPanelDataMap;
  Owed missingItems;
};
}  // namespace Corvid
