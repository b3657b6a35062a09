// RedeemableItemPanel: lists what a reward holds, a cell an entry. It fetches the cards, avatars and trophies
// that they name, and opens their details on a tap. Screens use the template rewards/Panel.
//
//   rewardPanel->Init(item.Redeemable);
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "app/net/Owed.h"
#include "app/rewards/panel/RedeemableItemData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ConfigurableAttachPanel;
class LoadingScreenController;
class Redeemable;
class RedeemableItemView;

class RedeemableItemPanel final : public Component {
 public:
  using Type = RedeemableItemType;
  using Entries = std::vector<RedeemableItemViewData>;
  template <class T>
  using Models = std::vector<std::shared_ptr<T>>;

  // True when the panel opens a card's own screen, and false when that closes.
  Engine::Event<bool> CollectibleDetailsViewVisible;
  // Carries the entry's place among those of its kind.
  // The owner takes the entry out, and fills the panel again.
  Engine::Event<Type, int> RemoveItemSelected;

  // Each fill overtakes the one before. What its entries name and didn't come follows as soon as it can. With
  // `groupCollectibles`, all panels of a frame ask for their cards in one request. Of a reward, the panel
  // shows `maxItems` entries at most, shared fairly among the kinds.
  Task<> InitAsync(const Redeemable& redeemable, bool groupCollectibles = true,
                   std::string collectiblesCacheTag = {});
  void Init(const Redeemable& redeemable, bool groupCollectibles = true,
            std::string collectiblesCacheTag = {});
  // `onCollectibleTapped` gets the card's place among the cards, and the panel opens nothing itself.
  Task<> InitAsync(const Entries& entries, bool groupCollectibles = true,
                   std::string collectiblesCacheTag = {}, Handler<void(int)> onCollectibleTapped = {});
  void Init(const Entries& entries, bool groupCollectibles = true, std::string collectiblesCacheTag = {},
            Handler<void(int)> onCollectibleTapped = {});
  // Without `resetData` the next fill needn't fetch again what the last one showed.
  void Clear(bool resetData = true);

  // What the panel's cards offer on their own screen.
  void SetCollectibleDetailMode(const CollectibleDetailModeData& mode) { collectibleDetailMode = mode; }
  void SetRemoveButtonVisible(bool visible);
  int GetItemsCount() const { return int(items.size()); }
  Task<> GetFetchTask() const { return fetchTask; }
  // The models of the entries that are shown, in their order. A model that didn't come is null.
  const Models<CollectibleModel>& GetCollectibleModels() const { return collectibleModels; }
  const Models<AvatarCustomizationDefinition>& GetAvatarDefinitions() const { return avatarDefinitions; }

 private:
  void OnCreated() override;
  void OnDestroyed() override { Clear(); }

  Entries ShareSlots(const Entries& all) const;
  Entries InDisplayOrder(const Entries& all, int most) const;
  Task<> ShowEntries(Entries shown, bool isAll, bool groupCollectibles, std::string cacheTag);
  Task<> GenerateView(Entries entries, bool groupCollectibles, std::string cacheTag);
  Task<bool> FetchModels(Entries entries, bool groupCollectibles, std::string cacheTag, Latest::Run run);
  void InitItems(int count);
  Ref<RedeemableItemView> GetItem(int index, const Ref<SceneObject>& place);
  void ReleaseItem(const Ref<RedeemableItemView>& item);
  void FillCells(const Entries& entries, bool allowCollectiblesCaching);
  void ForgetModels();

  void OpenDetails(Type type, int index);
  void OpenCollectible(int index);

  Ref<ConfigurableAttachPanel> attachPanel;  // may be unset, as may all but the template
  Ref<SceneObject> itemAttach;
  Ref<RedeemableItemView> itemTemplate;
  std::vector<Ref<RedeemableItemView>> itemTemplateOverride;  // by the place of the cell
  Ref<LoadingScreenController> loadingScreen;
  Ref<SceneObject> maxItemOverlay;  // tells that there is more than the panel shows
  std::vector<Ref<SceneObject>> keepLastObjects;
  int maxItems = 5;
  std::vector<Type> displayOrder{Type::Trophy, Type::Pack, Type::Collectible, Type::Parallel,
                                 Type::Avatar, Type::Coin, Type::Gem};
  bool keepOverlayLast = false, allowNeedItTag = false, alwaysShowLoading = true;
  bool allowAvatarDetailsControls = true, allowTrophyDetailsControls = true;

  std::vector<Ref<RedeemableItemView>> items, spareItems;
  Entries shownEntries;
  Models<CollectibleModel> collectibleModels;
  Models<AvatarCustomizationDefinition> avatarDefinitions;
  Models<TrophyModel> trophyModels;
  CollectibleDetailModeData collectibleDetailMode;
  Handler<void(int)> collectibleTapped;
  Owed models;
  Task<> fetchTask;
  bool removeButtonVisible = true;
};
}  // namespace Corvid
