/*
 * Opens a picker over the user's own and favorite cards and shows the accepted choice in a row.
 * Choose packs the limits, the blocked cards and the former choice into one request; the picker
 * then calls back into Suggest when it is to choose by itself and into OnChosen when it is done.
 * The choice lives in chosen, so opening the picker again starts from it.
 */
#include "app/samples/PickerSample.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/picker/CollectiblesSelectionPopupController.h"
#include "app/collectibles/slots/CollectiblePanel.h"
#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(PickerSample, FIELD(popup), FIELD(row), FIELD(most), FIELD(fewest), FIELD(settingsKey),
          FIELD(suggested), FIELD(blocked), METHOD(Choose))

static CollectiblesSelectionData OwnCards() {
  using enum CollectibleLayerType;
  return {.InitializationData = {.collectibleCreationData = {.AllowRotation = true,
                                                             .LayerTypes = {Count, Type, Selection}},
                                 .collectibleDetailMode = CollectibleDetailModeData::DefaultTrade},
          .CollectionModes = {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"},
                              {ScreenTypes::MY_FAVORITED, "Cards/Favorites"}}};
}

void PickerSample::Choose() {
  CollectiblesSelectionData cards = OwnCards();
  cards.OnAutoSelect = {this, &PickerSample::Suggest};
  // Each blocked id is mapped to the largest int, a number that no count of copies can exceed.
  for (const std::string& id : blocked) cards.BlockedCollectibles[id] = std::numeric_limits<int>::max();
  popup->Show({{.OnComplete = {this, &PickerSample::OnChosen},
                .SelectedItems = chosen,
                .SelectCount = most,
                .MinimumSelectCount = fewest,
                .SettingsKey = settingsKey},
               std::move(cards)});
}

// The token goes on to the fetch, so that stopping the picker's request can stop that too. If the
// fetch fails, the result is an empty list. The cards come in the order of the fetched result, not
// in that of suggested.
Task<CollectibleModels> PickerSample::Suggest(std::stop_token token) {
  const auto found = co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(
      suggested, CollectibleManager::DefaultCacheTag, token);
  CollectibleModels cards;
  if (found)
    for (const auto& [id, card] : *found) cards.push_back(card);
  co_return cards;
}

void PickerSample::OnChosen(const CardCounts& cards, GeneralResponseCode code, const std::string&) {
  // With another code the choice and the row stay as they were.
  if (code != GeneralResponseCode::SUCCESS) return;
  chosen = cards;
  row.Show(true);
  row->SetCollectibles(chosen.Flatten(), TermLookup::Get("Cards/CHOSEN"));
}
}  // namespace Corvid
