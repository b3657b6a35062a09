/*
 * Turns a reward, or a ready list of entries, into a set of cells. Either way in, the entries are
 * ordered and cut to size, then pass through ShowEntries and GenerateView to FetchModels, which
 * lays out the cells, fetches the models that are lacking and fills the cells. The last filled
 * entries are remembered, so that the next fill can take over their models. FillCells also
 * rebuilds one list of models for each kind that has them, and a tap finds its model there by the
 * place of its entry within the kind.
 */
#include "app/rewards/panel/RedeemableItemPanel.h"

#include <algorithm>
#include <map>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/Redeemable.h"
#include "app/rewards/panel/RedeemableItemView.h"
#include "app/rewards/trophies/TrophyDetailInitializationData.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/panels/ConfigurableAttachPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(RedeemableItemPanel, FIELD(attachPanel), FIELD(itemAttach), FIELD(itemTemplate),
          FIELD(itemTemplateOverride), FIELD(loadingScreen), FIELD(maxItems), FIELD(maxItemOverlay),
          FIELD(keepOverlayLast), FIELD(allowNeedItTag), FIELD(allowAvatarDetailsControls),
          FIELD(allowTrophyDetailsControls), FIELD(alwaysShowLoading), FIELD(displayOrder),
          FIELD(keepLastObjects))

namespace {
using Entries = RedeemableItemPanel::Entries;
using ItemType = RedeemableItemType;

Entries EntriesOf(const Redeemable& reward, bool allowNeedItTag) {
  Entries entries;
  if (reward.HasCoins()) entries.push_back({{ItemType::Coin, reward.GetCoins()}});
  if (reward.HasGems()) entries.push_back({{ItemType::Gem, reward.GetGems()}});
  // The id of a pack is dropped here, so a pack entry carries its count alone.
  for (const auto& [id, count] : reward.GetPacks()) entries.push_back({{ItemType::Pack, count}});
  for (const auto& [id, count] : reward.GetCollectibles())
    entries.push_back({{ItemType::Collectible, id, count}, allowNeedItTag});
  for (const std::string& id : reward.UnlockedCustomizationIdsOfType(CustomizationOptions::TYPE_AVATAR))
    entries.push_back({{ItemType::Avatar, id}});
  for (const std::string& id : reward.GetTrophies()) entries.push_back({{ItemType::Trophy, id}});
  return entries;
}

// Several entries may share an id, which is asked for only once.
std::vector<std::string> IdsToFetch(const Entries& entries, ItemType type) {
  std::vector<std::string> ids;
  // An entry that took its model over from the last fill no longer lacks one and isn't asked for
  // again. For the ids a, b, a the result is a, b.
  for (const RedeemableItemData& entry : entries)
    if (entry.ItemType == type && entry.LacksModel() && !entry.Id.empty() &&
        std::ranges::count(ids, entry.Id) == 0)
      ids.push_back(entry.Id);
  return ids;
}

Task<std::optional<CollectiblesById>> FetchCards(std::vector<std::string> ids, bool grouped,
                                                 std::string cacheTag, std::stop_token token) {
  // An empty map means that there was nothing to ask for, while nullopt means that the call
  // failed. WithModels tells the two apart when it judges whether the answer is whole.
  if (ids.empty()) co_return CollectiblesById();
  const Ref<CollectibleManager> cards = CollectibleManager::Instance();
  const auto tag = cacheTag.empty() ? std::nullopt : std::optional(cacheTag);
  if (grouped) co_return co_await cards->GetGroupedCollectiblesByIdAsync(ids, tag, token);
  const auto found =
      co_await cards->GetCollectiblesByIdAsync(ids, ProfileManager::GetCurrentId(), tag, token);
  co_return found ? std::optional(found->Collectibles) : std::nullopt;
}

Task<CustomizationManager::Options> FetchAvatars(std::vector<std::string> ids, std::stop_token token) {
  // Null also stands for a failed fetch here, so the caller has to check whether it asked for
  // avatars at all.
  if (ids.empty()) co_return nullptr;
  co_return co_await CustomizationManager::Instance()->FetchOptionsAsync(ids, token);
}

Task<std::optional<TrophiesById>> FetchTrophies(std::vector<std::string> ids, std::stop_token token) {
  if (ids.empty()) co_return TrophiesById();
  co_return (co_await TrophyManager::Instance()->GetGroupedTrophyDefinitionsAsync(ids, token)).Value;
}

struct Answer {
  Entries Filled;
  bool IsWhole = false;  // no call has failed
};

// Avatars, cards and trophies are fetched side by side. A fetch that fails leaves its entries without a
// model.
Task<Answer> WithModels(Entries entries, bool groupCollectibles, std::string cacheTag,
                        std::stop_token token) {
  const std::vector<std::string> avatarIds = IdsToFetch(entries, ItemType::Avatar);
  const auto avatarFetch = FetchAvatars(avatarIds, token);
  const auto cardFetch =
      FetchCards(IdsToFetch(entries, ItemType::Collectible), groupCollectibles, cacheTag, token);
  std::optional<TrophiesById> trophies = co_await FetchTrophies(IdsToFetch(entries, ItemType::Trophy), token);
  std::optional<CollectiblesById> cards = co_await cardFetch;
  const CustomizationManager::Options avatars = co_await avatarFetch;
  for (RedeemableItemData& entry : entries) {
    // A model taken over from the last fill must be left alone. Its id may not have been asked
    // for, and a lookup that finds nothing would replace the model with null.
    if (!entry.LacksModel()) continue;
    if (entry.ItemType == ItemType::Collectible && cards) entry.SetCollectible((*cards)[entry.Id]);
    if (entry.ItemType == ItemType::Trophy && trophies) entry.SetTrophy((*trophies)[entry.Id]);
    if (entry.ItemType == ItemType::Avatar && avatars)
      entry.SetAvatarDefinition(avatars->Get<AvatarCustomizationDefinition>(entry.Id));
  }
  // Only failed calls make the answer less than whole. When the calls succeed but bring no model
  // for some id, that entry stays without one and the answer still counts as whole.
  co_return Answer{std::move(entries), trophies && cards && (avatars || avatarIds.empty())};
}

// The detail screen pages through the models that have come, so the index of the chosen one is counted among
// these.
template <class T>
std::pair<std::vector<T>, int> ThoseThatCame(std::vector<T> models, int index) {
  // The nulls before the chosen model have to be counted while they are still in the list. For A,
  // null, B, C and index 3 there is one, so the index becomes 2, which is C in A, B, C. The index
  // must lie within the list, and the chosen model itself must have come.
  index -= int(std::count(models.begin(), models.begin() + index, nullptr));
  std::erase(models, nullptr);
  return {std::move(models), index};
}
}  // namespace

void RedeemableItemPanel::OnCreated() {
  // The templates only serve to be cloned. InitItems shows each clone by itself.
  itemTemplate.Show(false);
  for (const Ref<RedeemableItemView>& other : itemTemplateOverride) other.Show(false);
}

// ---- Choosing the entries

Task<> RedeemableItemPanel::InitAsync(const Redeemable& redeemable, bool groupCollectibles,
                                      std::string collectiblesCacheTag) {
  if (displayOrder.empty() || !redeemable.Data) {
    AppLog::LogError(displayOrder.empty() ? "Invalid display order!" : "Invalid redeemable!");
    return AllOf({});
  }
  // No limit applies yet, because ShareSlots has to see how many entries each kind has. Kinds
  // outside the display order are gone by now, so they don't count towards the overlay either.
  const Entries all = InDisplayOrder(EntriesOf(redeemable, allowNeedItTag), std::numeric_limits<int>::max());
  return ShowEntries(ShareSlots(all), std::ssize(all) <= maxItems, groupCollectibles,
                     std::move(collectiblesCacheTag));
}

void RedeemableItemPanel::Init(const Redeemable& redeemable, bool groupCollectibles,
                               std::string collectiblesCacheTag) {
  Forget(InitAsync(redeemable, groupCollectibles, std::move(collectiblesCacheTag)));
}

Task<> RedeemableItemPanel::InitAsync(const Entries& entries, bool groupCollectibles,
                                      std::string collectiblesCacheTag,
                                      Handler<void(int)> onCollectibleTapped) {
  collectibleTapped = std::move(onCollectibleTapped);
  Entries shown = displayOrder.empty() ? entries : InDisplayOrder(entries, maxItems);
  // InDisplayOrder has already stopped at the limit. This cut is for a list that is taken in its
  // own order, when no display order is set.
  if (maxItems > 0 && std::ssize(shown) > maxItems) shown.erase(shown.begin() + maxItems, shown.end());
  // The comparison is with the list as it was given, so an entry whose kind the display order
  // leaves out brings up the overlay too.
  const bool isAll = shown.size() == entries.size();
  return ShowEntries(std::move(shown), isAll, groupCollectibles, std::move(collectiblesCacheTag));
}

void RedeemableItemPanel::Init(const Entries& entries, bool groupCollectibles,
                               std::string collectiblesCacheTag, Handler<void(int)> onCollectibleTapped) {
  Forget(
      InitAsync(entries, groupCollectibles, std::move(collectiblesCacheTag), std::move(onCollectibleTapped)));
}

// Kinds of items that the display order doesn't name are left out.
Entries RedeemableItemPanel::InDisplayOrder(const Entries& all, int most) const {
  // Entries of one kind keep their given order. The limit cuts from the end, so later kinds can
  // lose all their entries: with Trophy before Coin and a limit of 2, a coin and two trophies give
  // just the trophies.
  Entries ordered;
  for (const Type type : displayOrder)
    for (const RedeemableItemViewData& entry : all)
      if (entry.ItemType == type && std::ssize(ordered) < most) ordered.push_back(entry);
  return ordered;
}

// Slots are dealt round by round, one to each kind that has an entry left.
Entries RedeemableItemPanel::ShareSlots(const Entries& all) const {
  std::map<Type, int> slots;
  // With 5 slots for 1 pack, 6 cards and 1 coin entry, the first round gives one slot to each
  // kind, and the next two rounds give one each to the cards: 1 pack, 3 cards, 1 coin. The loop
  // ends because the slots never outnumber the entries and every entry is of a kind in the display
  // order. Entries that haven't been through InDisplayOrder could keep it running forever.
  int left = std::min(maxItems, int(all.size()));
  while (left > 0)
    for (const Type type : displayOrder)
      if (left > 0 && slots[type] < std::ranges::count(all, type, &RedeemableItemData::ItemType))
        ++slots[type], --left;

  Entries chosen;
  // A second pass over the ordered list keeps the display order and takes the first entries of
  // each kind. Once a kind has used up its slots its number goes below zero, which still means
  // none left.
  for (const RedeemableItemViewData& entry : all)
    if (slots[entry.ItemType]-- > 0) chosen.push_back(entry);
  return chosen;
}

// ---- Showing them

Task<> RedeemableItemPanel::ShowEntries(Entries shown, bool isAll, bool groupCollectibles,
                                        std::string cacheTag) {
  EnsureCreated();
  // The attach panel is set up for the number of entries before InitItems asks it for the attach
  // points.
  attachPanel.Try(&ConfigurableAttachPanel::Configure, std::to_string(shown.size()));
  maxItemOverlay.Show(!isAll);
  return fetchTask = GenerateView(std::move(shown), groupCollectibles, std::move(cacheTag));
}

Task<> RedeemableItemPanel::GenerateView(Entries entries, bool groupCollectibles, std::string cacheTag) {
  // The entries are captured by value and handed on as a copy, so a further try starts from what
  // was asked for, not from what an earlier try changed.
  co_await models.Fetch(
      [=, this](Latest::Run run) { return FetchModels(entries, groupCollectibles, cacheTag, run); });
}

// Cells that wait for a further try stay as they are.
Task<bool> RedeemableItemPanel::FetchModels(Entries entries, bool groupCollectibles, std::string cacheTag,
                                            Latest::Run run) {
  const bool isFirstTry = !Owed::IsSilent();
  InitItems(int(entries.size()));
  // Entries are matched with the last fill by place. After cards A, B a fill with A, C takes over
  // A alone, and one with B, A takes over neither.
  for (size_t i = 0; i < entries.size(); ++i) {
    // Under a cache tag it is the cache that knows whether a card is still fresh.
    const bool isKept = i < shownEntries.size() && !shownEntries[i].LacksModel() &&
                        shownEntries[i].Compare(entries[i]) &&
                        (entries[i].ItemType != Type::Collectible || cacheTag.empty());
    if (isKept) entries[i].CopyModels(shownEntries[i]);
    // With alwaysShowLoading even a cell whose model is at hand shows loading until FillCells.
    // Without it, only the cells that have to wait for a model do.
    if (isFirstTry && (alwaysShowLoading || (!isKept && entries[i].NeedsModel()))) items[i]->ShowLoading();
  }

  // The fetch starts before the loading screen is considered, so that the screen doesn't come up
  // when nothing has to be waited for.
  const Task<Answer> fetch = WithModels(entries, groupCollectibles, cacheTag, run.Token());
  if (isFirstTry && loadingScreen && !fetch.IsDone()) loadingScreen->ShowLoading();
  // The fallback keeps the models taken over above, and isn't whole.
  const Answer answer = co_await fetch.Or(Answer{entries});
  // A newer fill may have begun during the wait, and its cells must not be overwritten. A first
  // try fills the cells even with a partial answer, so that what came can be seen. A further try
  // changes them only once everything has come.
  if (!run.IsCurrent() || (!isFirstTry && !answer.IsWhole)) co_return false;
  loadingScreen.Try(&LoadingScreenController::Hide);
  FillCells(answer.Filled, !cacheTag.empty());
  // Entries without their model are remembered as well, but the check above never takes them over,
  // so they are fetched again by the next fill.
  shownEntries = answer.Filled;
  co_return answer.IsWhole;
}

void RedeemableItemPanel::InitItems(int count) {
  if (count < GetItemsCount()) GetObject()->Repurpose();
  // Cells go from the end, so those that stay keep their places and what they show.
  for (; GetItemsCount() > count; items.pop_back()) ReleaseItem(items.back());
  for (int i = 0; i < count; ++i) {
    const Ref<Rectangle> point = attachPanel ? attachPanel->GetAttachPoint(i) : nullptr;
    // The attach point for this place comes first, then the common attach object, then the panel
    // itself.
    const Ref<SceneObject> place = point ? point->GetObject() : itemAttach ? itemAttach : GetObject();
    if (i == GetItemsCount()) {
      items.push_back(GetItem(i, place));
      // A clone or a spare may still have old content switched on, which would be seen until
      // FillCells.
      items[i]->ShowLoading();
    }
    // A spare still hangs where it was last used, and a different number of entries can move the
    // attach points of the others.
    if (items[i]->GetObject()->GetParent() != place) items[i]->GetObject()->SetParent(place, Keep::Local);
    items[i].Show();
  }
  // This has to follow the loop, since new cells would otherwise come after the overlay. The
  // objects in keepLastObjects end up behind it, in the order of their list.
  if (keepOverlayLast) maxItemOverlay.Try(&SceneObject::MoveLast);
  for (const Ref<SceneObject>& object : keepLastObjects) object.Try(&SceneObject::MoveLast);
}

// The item that was released last is the first to come back, so that all stay in order.
Ref<RedeemableItemView> RedeemableItemPanel::GetItem(int index, const Ref<SceneObject>& place) {
  // A cell with a template of its own is made anew each time. A place beyond the list, or one left
  // unset in it, uses the common template.
  if (index < std::ssize(itemTemplateOverride) && itemTemplateOverride[size_t(index)])
    return Clone(itemTemplateOverride[size_t(index)], place);
  if (spareItems.empty()) return Clone(itemTemplate, place);
  const Ref<RedeemableItemView> item = spareItems.back();
  spareItems.pop_back();
  return item;
}

void RedeemableItemPanel::ReleaseItem(const Ref<RedeemableItemView>& item) {
  item.Try(&RedeemableItemView::Clear);
  // Where places have their own templates, a cell made for one place may not suit another, so none
  // is kept as a spare. Nor is any kept once the panel is destroyed, when OnDestroyed clears it.
  if (!itemTemplateOverride.empty() || WasDestroyed()) return item.Destroy();
  item.Show(false);
  spareItems.push_back(item);
}

void RedeemableItemPanel::FillCells(const Entries& entries, bool allowCollectiblesCaching) {
  using Action = RedeemableItemView::Action;
  ForgetModels();
  // This is read once for each fill: a listener that is added later gets no remove buttons until
  // the panel is filled again.
  const bool canRemove = RemoveItemSelected.HasListeners();
  std::map<Type, int> counts;
  for (size_t i = 0; i < entries.size(); ++i) {
    const RedeemableItemViewData& entry = entries[i];
    const Type type = entry.ItemType;
    // A model that didn't come is added as null, so that the place in the list stays equal to the
    // index that the cell reports.
    if (type == Type::Collectible) collectibleModels.push_back(entry.GetCollectible());
    if (type == Type::Avatar) avatarDefinitions.push_back(entry.GetAvatarDefinition());
    if (type == Type::Trophy) trophyModels.push_back(entry.GetTrophy());

    // The index counts within the kind: a trophy followed by two cards gives 0, 0 and 1.
    const int index = counts[type]++;
    items[i]->SetRemoveButtonVisible(removeButtonVisible);
    if (entry.NeedsModel())
      items[i]->Init(entry, allowCollectiblesCaching,
                     Action(this, [this, type, index] { OpenDetails(type, index); }),
                     canRemove ? Action(this, [this, type, index] { RemoveItemSelected.Raise(type, index); })
                               : Action());
    else
      items[i]->Init(entry, allowCollectiblesCaching);
  }
}

void RedeemableItemPanel::ForgetModels() {
  collectibleModels.clear();
  avatarDefinitions.clear();
  trophyModels.clear();
}

void RedeemableItemPanel::Clear(bool resetData) {
  models.Forget();
  collectibleTapped = {};
  loadingScreen.Try(&LoadingScreenController::Hide);
  maxItemOverlay.Show(false);
  ForgetModels();
  // These entries hold their own pointers to the models, so they outlast ForgetModels and can
  // serve the next fill.
  if (resetData) shownEntries.clear();
  InitItems(0);
}

void RedeemableItemPanel::SetRemoveButtonVisible(bool visible) {
  removeButtonVisible = visible;
  for (const Ref<RedeemableItemView>& item : items) item->SetRemoveButtonVisible(visible);
}

// ---- Taps

void RedeemableItemPanel::OpenDetails(Type type, int index) {
  if (type == Type::Collectible) return OpenCollectible(index);
  if (type == Type::Trophy) {
    const auto [trophies, start] = ThoseThatCame(trophyModels, index);
    return Navigator::Open(LayoutDefinitions::GetTrophyDetailScreen(
        TrophyDetailInitializationData{trophies, start, allowTrophyDetailsControls}));
  }
  // Only avatars are left, as FillCells gives a tap action to none but the kinds with a model. The
  // viewed one is read from the list that still has its gaps, so the index fits as it is.
  PopupManager::Instance()->InstantiateAvatarDetailPopup(
      {.ViewedDefinition = avatarDefinitions[index],
       .AllDefinitions = ThoseThatCame(avatarDefinitions, index).first,
       .EnableSharing = allowAvatarDetailsControls,
       .EnableSelection = allowAvatarDetailsControls});
}

void RedeemableItemPanel::OpenCollectible(int index) {
  // The handler is copied first because it may clear or refill the panel, which replaces the
  // member while it runs. Its index also counts cards whose model didn't come.
  if (const auto tapped = collectibleTapped) return tapped(index);
  const auto [cards, start] = ThoseThatCame(collectibleModels, index);
  CollectibleDetailsViewVisible.Raise(true);
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(CollectibleDetailInitializationData{
      .OnClose = {this, std::function([this](int, int) { CollectibleDetailsViewVisible.Raise(false); })},
      .Mode = collectibleDetailMode,
      .CollectibleList = cards,
      .startIndex = start}));
}
}  // namespace Corvid
