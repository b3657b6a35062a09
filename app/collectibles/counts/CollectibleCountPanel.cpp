/*
 * Shows one count item for each record it is given, after asking the managers for what the records
 * name by id. InitAsync clears the panel and sorts the records by kind; FetchItems runs a fetch
 * per kind, which writes its answers into the records or into the panel's lookups; ShowItems then
 * clones the template and lets the records fill the clones. The tap methods read the model lists
 * left by the fetches to open a detail view at the tapped entry. Records have to be disposed
 * before their items are destroyed, and DropItems keeps that order.
 */
#include "app/collectibles/counts/CollectibleCountPanel.h"

#include "app/articles/ArticleManager.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/counts/CollectibleCountItem.h"
#include "app/collectibles/counts/CountPanelRecords.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/crafting/CraftingManager.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/trophies/TrophyDetailInitializationData.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "app/routes/DeepLinkConstants.h"
#include "app/routes/DeepLinkManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/store/StoreManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/panels/ConfigurableAttachPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectibleCountPanel, FIELD(collectibleCountTemplate), FIELD(attachPanel),
          FIELD(collectibleCountAttach), FIELD(CollectibleCountMetColor), FIELD(CollectibleCountNotMetColor),
          FIELD(loadingScreen), FIELD(allowAvatarDetailsControls), FIELD(allowTrophyDetailsControls))

void CollectibleCountPanel::OnCreated() {
  collectibleCountTemplate.Show(false);
}

// ---- Its records

void CollectibleCountPanel::Clear(const Records& panelData) {
  missingItems.Forget();
  loadingScreen.Try(&LoadingScreenController::Hide);
  // Walks the old map to dispose its records, so it has to run before SetPanelDataMap replaces
  // them.
  DropItems();
  SetPanelDataMap(panelData);
}

// Cards and trophies leave before the items that they lie on, also those of records that stay.
void CollectibleCountPanel::DropItems() {
  for (const auto& [kind, records] : countPanelDataMap)
    for (const Record& record : records) record->Dispose();
  for (const Ref<CollectibleCountItem>& item : std::exchange(collectibleCountItems, {})) item.Destroy();
}

void CollectibleCountPanel::SetPanelDataMap(const Records& panelData) {
  countPanelDataMap.clear();
  for (const Record& record : panelData) {
    // A null record gets no fetch, but ShowItems still gives it an item, so the places of the
    // others don't shift.
    if (!record) continue;
    const CountPanelData& kind = *record;
    // The key is the record's actual class and not CountPanelData, which lets a fetch pick out its
    // own kind.
    countPanelDataMap[typeid(kind)].push_back(record);
  }
}

// Several records of one kind may name the same id, which is asked for only once.
template <class T>
static std::vector<std::string> IdsOf(const std::vector<std::shared_ptr<T>>& records) {
  std::vector<std::string> ids;
  // The order of first appearance is kept: "a", "", "b", "a" gives "a", "b".
  for (const std::shared_ptr<T>& record : records)
    if (!record->ItemId.empty() && std::ranges::count(ids, record->ItemId) == 0)
      ids.push_back(record->ItemId);
  return ids;
}

// ---- Filling

Task<> CollectibleCountPanel::InitAsync(Records panelData, bool groupCollectibles, CacheTag cacheTag) {
  EnsureCreated();
  Clear(panelData);
  if (loadingScreen) loadingScreen->ShowDefault();
  co_await missingItems.Fetch(
      [=, this](Latest::Run run) { return FetchItems(panelData, groupCollectibles, cacheTag, run); });
}

// The arguments are taken by value, because the coroutine goes on after its first wait, when a
// caller's references could be gone.
Task<bool> CollectibleCountPanel::FetchItems(Records panelData, bool groupCollectibles, CacheTag cacheTag,
                                             Latest::Run run) {
  // Emptied for a repeated run, as the fetches append to these lists. ProductImages is left alone,
  // since it is kept from one run to the next.
  collectibleModels.clear();
  trophyModels.clear();
  avatarDefinitions.clear();
  const std::vector<Task<bool>> fetches{
      FetchCollectibles(groupCollectibles, std::move(cacheTag), run.Token()),
      FetchProductImages(run.Token()),
      FetchTrophies(run.Token()),
      FetchAvatars(run.Token()),
      FetchCrafts(run.Token()),
      FetchArticles(run.Token())};
  bool isWhole = true;
  for (const Task<bool>& fetch : fetches) {
    // Waits for the fetches one by one, also after one has failed, so that none still writes to
    // the records when they are drawn.
    co_await Outcome{fetch};
    // A fetch without a result and one that answered false both count as failed, and isWhole
    // doesn't turn true again.
    isWhole = isWhole && fetch.Peek() && *fetch.Peek();
    Forget(fetch);  // a fetch that failed leaves its counts as they were
  }
  // A run that was overtaken draws nothing, nor does an incomplete one when Owed::IsSilent holds.
  // Otherwise an incomplete result is drawn, and the false returned at the end tells of the gap.
  if (!run.IsCurrent() || (!isWhole && Owed::IsSilent())) co_return false;
  // Lets a second run replace the items of the first instead of adding to them.
  DropItems();
  ShowItems(panelData);
  loadingScreen.Try(&LoadingScreenController::Hide);
  co_return isWhole;
}

void CollectibleCountPanel::ShowItems(const Records& panelData) {
  // Configured by the number of records as text, "3" for three, before the attach points are asked
  // for.
  if (attachPanel) attachPanel->Configure(std::to_string(panelData.size()));
  for (int index = 0; const Record& record : panelData) {
    const Ref<CollectibleCountItem> item =
        Clone(collectibleCountTemplate, GetAttachPoint(index)->GetObject());
    // Noted before the record fills it, so DropItems finds the item even if that fails.
    collectibleCountItems.push_back(item);
    // A null record, or one that isn't an IPanelItemData, gives null here and leaves its clone as
    // it is.
    auto* shown = dynamic_cast<IPanelItemData*>(record.get());
    if (shown) Guard([&] { shown->InitPanelItem(item, index, this); });
    ++index;
  }
}

Ref<Rectangle> CollectibleCountPanel::GetAttachPoint(int index) const {
  if (attachPanel) return attachPanel->GetAttachPoint(index);
  return collectibleCountAttach ? collectibleCountAttach : Rectangle::Of(*GetObject());
}

Task<bool> CollectibleCountPanel::FetchCollectibles(bool grouped, CacheTag cacheTag, std::stop_token token) {
  const auto records = GetPanelDataList<CollectibleCountPanelData>();
  const std::vector<std::string> ids = IdsOf(records);
  // Nothing to ask for counts as success, so a kind that isn't on the panel doesn't make the whole
  // incomplete.
  if (ids.empty()) co_return true;
  const Ref<CollectibleManager> manager = CollectibleManager::Instance();
  std::optional<CollectiblesById> found;
  if (grouped) {
    found = co_await manager->GetGroupedCollectiblesByIdAsync(ids, cacheTag, token);
  } else if (auto counted = co_await manager->GetCollectiblesByIdAsync(ids, ProfileManager::GetCurrentId(),
                                                                       cacheTag, token)) {
    found = std::move(counted->Collectibles);
  }
  // Checked before the records are touched, so a stopped run doesn't write its late answer into
  // them.
  if (!found || token.stop_requested()) co_return false;
  for (const auto& record : records) {
    const auto card = found->find(record->ItemId);
    if (card == found->end()) continue;
    record->CollectibleModel = card->second;
    // Added once per record, so two records with one id put the card in the list twice; IndexOf
    // then finds the first.
    collectibleModels.push_back(card->second);
  }
  co_return true;
}

Task<bool> CollectibleCountPanel::FetchProductImages(std::stop_token token) {
  std::vector<std::string> ids = IdsOf(GetPanelDataList<ProductCountPanelData>());
  // Pictures known from an earlier call aren't asked for again; when no id is left, no request is
  // made.
  std::erase_if(ids, [this](const std::string& id) { return ProductImages.contains(id); });
  if (ids.empty()) co_return true;
  const auto list = co_await StoreManager::Instance()->FetchProductImages(ids, token);
  if (!list) co_return false;
  for (const ProductData& product : list->Products) ProductImages[product.Id] = product.Image;
  co_return true;
}

Task<bool> CollectibleCountPanel::FetchTrophies(std::stop_token token) {
  const auto records = GetPanelDataList<TrophyCountPanelData>();
  const std::vector<std::string> ids = IdsOf(records);
  if (ids.empty()) co_return true;
  const auto found = co_await TrophyManager::Instance()->GetTrophyDefinitionsAsync(ids, token);
  if (!found.Value || token.stop_requested()) co_return false;
  for (const auto& [id, trophy] : *found.Value) {
    trophyModels.push_back(trophy);
    for (const auto& record : records)
      if (record->ItemId == id) record->trophyModel = trophy;
  }
  co_return true;
}

Task<bool> CollectibleCountPanel::FetchAvatars(std::stop_token token) {
  const auto records = GetPanelDataList<AvatarCountPanelData>();
  const std::vector<std::string> ids = IdsOf(records);
  if (ids.empty()) co_return true;
  const auto options = co_await CustomizationManager::Instance()->FetchOptionsAsync(ids, token);
  if (!options || token.stop_requested()) co_return false;
  for (const std::string& id : ids) {
    const Avatar avatar = options->Get<AvatarCustomizationDefinition>(id);
    if (!avatar) continue;
    avatarDefinitions.push_back(avatar);
    for (const auto& record : records) {
      if (record->ItemId != id) continue;
      record->AvatarDefinition = avatar;
      // The avatar is captured by value, so the tap keeps its definition after the loop has moved
      // on.
      record->OnClick = {
          this, [self = Ref(this), avatar] { self.Try(&CollectibleCountPanel::OnAvatarClicked, avatar); }};
    }
  }
  co_return true;
}

// A record's id may be that of a crafting set, which stands for all of its crafts.
Task<bool> CollectibleCountPanel::FetchCrafts(std::stop_token token) {
  const auto records = GetPanelDataList<CraftCountPanelData>();
  if (IdsOf(records).empty()) co_return true;
  const CraftingManager::Hub hub = co_await CraftingManager::Instance()->GetHubFromServer(token);
  if (!hub || token.stop_requested()) co_return false;
  for (const auto& record : records) {
    // Sets are searched first, so an id that names both a set and a craft gets the set's title. An
    // id that names neither leaves the title as it was.
    const auto set =
        std::ranges::find(hub->GetCraftingSets(), record->ItemId, &CraftingSetDefinitionModel::GetSetId);
    if (set != hub->GetCraftingSets().end())
      record->Title = set->GetTitle();
    else if (const auto craft = hub->FindCraft(record->ItemId))
      record->Title = craft->GetName();
  }
  co_return true;
}

Task<bool> CollectibleCountPanel::FetchArticles(std::stop_token token) {
  const std::vector<std::string> ids = IdsOf(GetPanelDataList<CommentCountPanelData>());
  if (ids.empty()) co_return true;
  const auto articles = co_await ArticleManager::Instance()->FetchArticlesByIdAsync(ids, token);
  if (!articles || token.stop_requested()) co_return false;
  // Emptied only after a good answer; a failed fetch leaves the earlier articles.
  ArticleModels.clear();
  for (const auto& article : *articles) ArticleModels[article->GetArticleId()] = article;
  co_return true;
}

std::string CollectibleCountPanel::GetProductImage(const std::string& productId) const {
  const auto found = ProductImages.find(productId);
  return found == ProductImages.end() ? "" : found->second;
}

std::shared_ptr<ArticleModel> CollectibleCountPanel::GetArticle(const std::string& id) const {
  // Null when no article with this id was fetched, so callers have to test for it.
  const auto found = ArticleModels.find(id);
  return found == ArticleModels.end() ? nullptr : found->second;
}

// ---- Taps

// A model that isn't in the list opens at its beginning.
template <class T>
static int IndexOf(const std::vector<std::shared_ptr<T>>& models, const std::string& id) {
  const auto found = std::ranges::find(models, id, [](const auto& model) { return model->GetId(); });
  return found == models.end() ? 0 : int(found - models.begin());
}

void CollectibleCountPanel::OnCollectibleTapped(Ref<CollectibleController> card) {
  // Falls back on the tapped card alone, so the detail screen gets at least one. With cards x, y
  // and z, a tap on y starts at index 1.
  const CollectibleModels cards =
      collectibleModels.empty() ? CollectibleModels{card->GetModel()} : collectibleModels;
  const int index = IndexOf(cards, card->GetModel()->GetId());
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.CollectibleList = cards, .startIndex = index}));
}

void CollectibleCountPanel::OnProductTapped(const std::string& productId) {
  Forget(DeepLinkManager::Instance()->ProcessDeepLink("product", {productId}, false));
}

void CollectibleCountPanel::OnTrophyTapped(const std::shared_ptr<TrophyModel>& trophy) {
  Navigator::Open(LayoutDefinitions::GetTrophyDetailScreen(
      TrophyDetailInitializationData{.Trophies = trophyModels,
                                     .StartIndex = IndexOf(trophyModels, trophy->GetId()),
                                     .EnableSharing = allowTrophyDetailsControls}));
}

void CollectibleCountPanel::OnAvatarClicked(const Avatar& avatar) {
  // One switch governs both sharing and selecting here; trophies have a switch of their own.
  PopupManager::Instance()->InstantiateAvatarDetailPopup({.ViewedDefinition = avatar,
                                                          .AllDefinitions = avatarDefinitions,
                                                          .EnableSharing = allowAvatarDetailsControls,
                                                          .EnableSelection = allowAvatarDetailsControls});
}
}  // namespace Corvid
