/*
 * Two components that open pickers: one for cards alone, one for cards, avatars and trophies
 * together. The card picker reports once, at the end, and keeps the choice in chosen. The other
 * one also reports while the user is choosing, so it keeps two lists: items follows the picker and
 * is what the panel shows, while accepted changes only when a choice succeeds and is what the
 * panel returns to.
 */
#include "app/samples/PickerSamples.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/picker/CollectiblesSelectionPopupController.h"
#include "app/collectibles/selection/CollectiblePanel.h"
#include "app/core/text/TermLookup.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/rewards/picker/ItemsSelectionPopupController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(PickerSample, FIELD(popup), FIELD(row), FIELD(most), FIELD(fewest), FIELD(settingsKey),
          FIELD(suggested), FIELD(blocked), METHOD(Choose))
COMPONENT(ItemsPickerSample, FIELD(popup), FIELD(panel), FIELD(most), METHOD(Choose))

static CollectiblesSelectionData OwnCards(CollectibleSelectionMode mode) {
  using enum CollectibleLayerType;
  return {.InitializationData = {.collectibleCreationData = {.AllowRotation = true,
                                                             .LayerTypes = {Count, Type, Selection},
                                                             .SelectionMode = mode},
                                 .collectibleDetailMode = CollectibleDetailModeData::DefaultTrade},
          .CollectionModes = {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"},
                              {ScreenTypes::MY_FAVORITED, "Cards/Favorites"}}};
}

// chosen goes in as the selection to start from, so a second call continues from the last accepted
// choice.
void PickerSample::Choose() {
  CollectiblesSelectionData cards = OwnCards(CollectibleSelectionMode::Default);
  cards.OnAutoSelect = {this, &PickerSample::Suggest};
  // The largest int as the blocked number leaves no count of copies that could exceed it.
  for (const std::string& id : blocked) cards.BlockedCollectibles[id] = std::numeric_limits<int>::max();
  popup->Show({{.OnComplete = {this, &PickerSample::OnChosen},
                .SelectedItems = chosen,
                .SelectCount = most,
                .MinimumSelectCount = fewest,
                .SettingsKey = settingsKey},
               std::move(cards)});
}

Task<CollectibleModels> PickerSample::Suggest(std::stop_token token) {
  const auto found = co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(
      suggested, CollectibleManager::DefaultCacheTag, token);
  CollectibleModels cards;
  // A failed fetch suggests nothing: the list returned is then empty.
  if (found)
    for (const auto& [id, card] : *found) cards.push_back(card);
  co_return cards;
}

void PickerSample::OnChosen(const CardCounts& cards, GeneralResponseCode code, const std::string&) {
  // Returning early keeps the former choice, and the row that shows it, when the picker ends
  // without success.
  if (code != GeneralResponseCode::SUCCESS) return;
  chosen = cards;
  row.Show(true);
  row->SetCollectibles(chosen.Flatten(), TermLookup::Get("Cards/CHOSEN"));
}

void ItemsPickerSample::OnCreated() {
  Listen(panel->RemoveItemSelected, &ItemsPickerSample::OnRemove);
}

void ItemsPickerSample::Choose() {
  // ShowItems is called for changes during the choice, OnPicked for its end. The selection starts
  // from items, which also reflects what was removed on the panel.
  RedeemableItemsSelectionPopupData request{{.OnSelectionChanged = {this, &ItemsPickerSample::ShowItems},
                                             .OnComplete = {this, &ItemsPickerSample::OnPicked},
                                             .SelectedItems = items,
                                             .SelectCount = most}};
  request.CollectiblesData = OwnCards(CollectibleSelectionMode::Single);
  // Avatars and trophies are made present with default contents, so that the request carries them
  // beside the cards.
  request.AvatarsData.emplace();
  request.TrophiesData.emplace();
  popup->Show(std::move(request));
}

// Takes over the list and rebuilds all entries of the panel from it, so that the places which the
// panel reports to OnRemove can be found in items.
void ItemsPickerSample::ShowItems(const RedeemableItems& value) {
  items = value;
  RedeemableItemPanel::Entries entries;
  for (const RedeemableItemData& item : items) entries.push_back({item});
  panel->Init(entries);
}

// On success the picked list becomes the accepted one. Otherwise accepted is unchanged, and
// showing it undoes what ShowItems displayed during the choice.
void ItemsPickerSample::OnPicked(const RedeemableItems& value, GeneralResponseCode code, const std::string&) {
  if (code == GeneralResponseCode::SUCCESS) accepted = value;
  ShowItems(accepted);
}

// The panel tells the place among those of its kind.
void ItemsPickerSample::OnRemove(RedeemableItemType type, int index) {
  // index counts down only at items of the right type, because && skips the second test for the
  // others. With types X, Y, X and a call for X and 1, the first X lowers index to 0, Y is passed
  // over, and the second X matches at place 2 of the whole list.
  const auto item = std::ranges::find_if(
      items, [&](const RedeemableItemData& each) { return each.ItemType == type && index-- == 0; });
  // The popup gets the place in the whole list, not the one within the type. It is worked out
  // before the erase, which makes the iterator invalid.
  popup->RemoveItem(int(item - items.begin()));
  items.erase(item);
  // Passes a copy, as ShowItems assigns its argument to items.
  ShowItems(RedeemableItems(items));
}
}  // namespace Corvid
