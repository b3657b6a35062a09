/*
 * Runs one selection at a time over a single ordered list of items, from which the count text, the
 * accept button and the limits of the tabs are derived. A showing copies the request, hands the
 * tabs their blocked and picked items and then listens to them; their count changes are merged
 * into the list and reported to the caller. Accepting answers with the list and hiding with a
 * cancellation, which completes the task that Show has passed on.
 */
#include "app/rewards/picker/ItemsSelectionPopupController.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/picker/ICollectiblesSelectionController.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/rewards/picker/ItemsSelectionTabsIntegrationController.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ItemsSelectionPopupController, BASE(SelectionPopupController), FIELD(tabBarIntegrationController),
          FIELD(cancelButton), FIELD(acceptButton), FIELD(selectedCountText))

using ItemType = RedeemableItemType;

void ItemsSelectionPopupController::OnCreated() {
  SelectionPopupController::OnCreated();
  if (Check(cancelButton, "cancelButton"))
    Listen(cancelButton->Clicked, &ItemsSelectionPopupController::Hide);
  if (Check(acceptButton, "acceptButton"))
    Listen(acceptButton->Clicked, &ItemsSelectionPopupController::OnAccept);
}

// ---- A showing

void ItemsSelectionPopupController::Show(RedeemableItemsSelectionPopupData request) {
  // Ending the former answer may lead its caller to call Show again at once. This run is then no
  // longer current, and skipping Begin keeps the older request from overwriting the newer one's
  // state. OnComplete is moved out only after Begin has read the request.
  const Latest::Run run = Open(request);
  Completion<Result> own(this, Result::Cancelled());
  Task<Result> selecting = own.Answer();
  answer = std::move(own);              // who waited for the former showing hears that it is over,
  if (run.IsCurrent()) Begin(request);  // and may have begun the next
  Forget(Complete(run, std::move(request.OnComplete), std::move(selecting)));
}

void ItemsSelectionPopupController::Begin(const RedeemableItemsSelectionPopupData& request) {
  initialItems = items = request.SelectedItems;
  maxCount = request.SelectCount;
  onSelectionChanged = request.OnSelectionChanged;
  // Emplacing first destroys the former callback, so an earlier token can't hide this showing. A
  // token that is stopped already calls Hide right here, so the answer and initialItems must be
  // set before.
  cancellation.emplace(request.CancellationToken,
                       Handler<void()>(this, &ItemsSelectionPopupController::Hide));

  const Ref<ItemsSelectionTabsIntegrationController> tabs = tabBarIntegrationController;
  tabs->SetTabVisible<CollectibleModel>(request.CollectiblesData.has_value());
  tabs->SetTabVisible<AvatarCustomizationDefinition>(request.AvatarsData.has_value());
  tabs->SetTabVisible<TrophyModel>(request.TrophiesData.has_value());
  // The flags add up as 0 or 1: cards and trophies give 2 and show the bar, a single kind gives 1
  // and hides it.
  tabs->SetTabBarVisible(request.CollectiblesData.has_value() + request.AvatarsData.has_value() +
                             request.TrophiesData.has_value() >
                         1);

  if (request.AvatarsData) Feed<AvatarCustomizationDefinition>(request.AvatarsData->BlockedAvatars);
  if (request.TrophiesData) Feed<TrophyModel>(request.TrophiesData->BlockedTrophies);
  if (request.CollectiblesData) BeginCards(request);
  RefreshSelection();
}

template <class Item>
static const std::shared_ptr<Item>& ModelOf(const RedeemableItemData& item) {
  if constexpr (std::is_same_v<Item, CollectibleModel>)
    return item.GetCollectible();
  else if constexpr (std::is_same_v<Item, TrophyModel>)
    return item.GetTrophy();
  else
    return item.GetAvatarDefinition();
}

template <class Item>
void ItemsSelectionPopupController::Feed(const std::vector<std::string>& blockedIds) {
  const auto list = tabBarIntegrationController->GetItemsSelectionController<Item>();
  if (!list) return;
  OrderedMap<std::string, int> blocked;
  for (const std::string& id : blockedIds) blocked[id] = 1;
  // Serves as a set: an item is entered with 1, whatever its Count.
  typename IItemsSelectionController<Item>::ItemCounts selected;
  for (const RedeemableItemData& item : items)
    if (const std::shared_ptr<Item>& model = ModelOf<Item>(item)) selected[model] = 1;
  list->SetBlockedItems(blocked);
  list->SetSelectedItems(selected);
  // Listening starts last, because a change raised while the picks are set would be added to
  // items, which hold them already.
  Follow<Item>();
}

// How the selection of cards ends doesn't matter: this popup has buttons of its own.
void ItemsSelectionPopupController::BeginCards(const RedeemableItemsSelectionPopupData& request) {
  const auto list = tabBarIntegrationController->GetItemsSelectionController<CollectibleModel>();
  if (!list) return;
  // A copy, in which the popup's own room, picks and lack of preview modes replace what the caller
  // gave.
  CollectiblesSelectionData cards = *request.CollectiblesData;
  cards.SelectCount = GetRoomFor(ItemType::Collectible);
  cards.PreviewModes.clear();
  cards.SelectedCollectibles.Clear();
  for (const RedeemableItemData& item : items)
    if (item.GetCollectible()) cards.SelectedCollectibles.Add(item.GetCollectible(), item.Count);
  Forget(list.template As<ICollectiblesSelectionController>()->SelectCollectiblesAsync(std::move(cards)));
  Follow<CollectibleModel>();
}

void ItemsSelectionPopupController::OnAccept() {
  answer.Complete(Result{items});
}

// The initial items are back before the answer is given, so whoever continues on it finds none of
// the abandoned picks here.
void ItemsSelectionPopupController::Hide() {
  items = initialItems;
  answer.Complete(Result::Cancelled());
}

// ---- The list

template <class Item>
void ItemsSelectionPopupController::Follow() {
  // Feed and BeginCards have returned already if there is no list, so it isn't tested here.
  const auto list = tabBarIntegrationController->GetItemsSelectionController<Item>();
  list->OnItemCountChanged.Add(this, &ItemsSelectionPopupController::OnCountChanged<Item>);
}

// The change is a difference: an item with Count 2 stays at 1 after -1, and another -1 takes it
// out. A new item goes to the end, so the list keeps the order of picking.
template <class Item>
void ItemsSelectionPopupController::OnCountChanged(const std::shared_ptr<Item>& item, int change) {
  const RedeemableItemData picked(item, change);
  const auto known = std::ranges::find_if(items, [&](const RedeemableItemData& listed) {
    return listed.ItemType == picked.ItemType && listed.Id == picked.Id;
  });
  if (known == items.end() && change < 1) return;  // the item was removed here before
  if (known == items.end())
    items.push_back(picked);
  else if ((known->Count += change) < 1)
    items.erase(known);
  RefreshSelection();
  // Called through a copy, since the caller may show the popup again from inside it, which
  // replaces onSelectionChanged.
  const auto tell = onSelectionChanged;
  tell(items);
}

void ItemsSelectionPopupController::RemoveItem(int index) {
  if (index < 0 || index >= std::ssize(items)) return;
  const RedeemableItemData item = items[size_t(index)];
  // Erased before the tab is told: the tab's report then finds no item in OnCountChanged and ends
  // there. In the other order that report could erase the item first, and this index would hit its
  // neighbour or the end.
  items.erase(items.begin() + index);
  const auto removeFrom = [&](const auto& list) {
    for (int copy = 0; list && copy < item.Count; ++copy) list->RemoveItem(item.Id);
  };
  const Ref<ItemsSelectionTabsIntegrationController> tabs = tabBarIntegrationController;
  if (item.ItemType == ItemType::Collectible)
    removeFrom(tabs->GetItemsSelectionController<CollectibleModel>());
  else if (item.ItemType == ItemType::Avatar)
    removeFrom(tabs->GetItemsSelectionController<AvatarCustomizationDefinition>());
  else if (item.ItemType == ItemType::Trophy)
    removeFrom(tabs->GetItemsSelectionController<TrophyModel>());
  // OnCountChanged returns before its own refresh in this case, so it is done here.
  RefreshSelection();
}

// Adds up copies, not entries: one card with Count 3 and one avatar give 4. An empty except equals
// no kind, so nothing is left out.
static int CountItems(const RedeemableItems& items, std::optional<ItemType> except = {}) {
  int count = 0;
  for (const RedeemableItemData& item : items)
    if (item.ItemType != except) count += item.Count;
  return count;
}

// A tab's own picks aren't subtracted, as its limit covers them: with a maximum of 5, two avatars
// and one card, the cards get 5 - 2 = 3. No maximum gives no limit.
std::optional<int> ItemsSelectionPopupController::GetRoomFor(ItemType type) const {
  return maxCount ? std::optional(*maxCount - CountItems(items, type)) : std::nullopt;
}

// The same items in another order are a change: that is how others will see them.
bool ItemsSelectionPopupController::HasChanges() const {
  return !std::ranges::equal(items, initialItems, &RedeemableItemData::Compare);
}

void ItemsSelectionPopupController::RefreshSelection() {
  const int total = CountItems(items);
  if (selectedCountText)
    selectedCountText->SetText(maxCount ? Format("{0}/{1}", total, *maxCount) : std::to_string(total));
  // Undoing a pick turns the button off again, but removing the first of two items and picking it
  // anew leaves it on, as the order differs.
  acceptButton.Try(&Button::SetInteractable, HasChanges());

  const Ref<ItemsSelectionTabsIntegrationController> tabs = tabBarIntegrationController;
  // The limits depend on one another, so all are set whichever kind changed: one more trophy
  // lowers those of cards and avatars by 1 and leaves that of the trophies.
  const auto limit = [&](const auto& list, ItemType type) {
    if (list) list->SetMaxCount(GetRoomFor(type));
  };
  limit(tabs->GetItemsSelectionController<CollectibleModel>(), ItemType::Collectible);
  limit(tabs->GetItemsSelectionController<AvatarCustomizationDefinition>(), ItemType::Avatar);
  limit(tabs->GetItemsSelectionController<TrophyModel>(), ItemType::Trophy);
}
}  // namespace Corvid
