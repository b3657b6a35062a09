// What a picker is asked for, and what it answers.
//
//   const CollectiblesSelection chosen = co_await picker->SelectCollectiblesAsync({
//       .InitializationData = {.collectibleCreationData = {.LayerTypes = {Count, Type, Selection}}},
//       .CollectionModes = {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"}},
//       .SelectCount = 9});
//   if (chosen.Code == GeneralResponseCode::SUCCESS) Take(chosen.Selected);
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/net/GeneralResponseCode.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
enum class ViewMode;

// What was selected, and SUCCESS; or nothing, and CANCELLED.
template <class Selection>
struct SelectionResult {
  Selection Selected;
  GeneralResponseCode Code = GeneralResponseCode::SUCCESS;
  std::string Message;

  static SelectionResult Cancelled() { return {{}, GeneralResponseCode::CANCELLED, "Cancelled"}; }
};
using CollectiblesSelection = SelectionResult<CardCounts>;

struct CollectiblesSelectionData {
  using AutoSelect = Handler<Task<CollectibleModels>(std::stop_token)>;

  CollectionInitializationData InitializationData;  // of the collection to choose from
  std::vector<CollectionMode> CollectionModes;
  int DefaultCollectionModeIndex = 0;  // while InitializationData names no type

  std::optional<int> MaxInstanceCount;    // of one card's copies, for telling whether all are blocked
  std::optional<int> SelectCount;         // the most copies in all
  std::optional<int> MinimumSelectCount;  // the fewest to accept
  bool ShowEditingSelectionCounter = true;
  bool AcceptOnAnyCollectible = false;  // the choice can be accepted even if it is unchanged
  std::vector<ViewMode> PreviewModes;   // none: the picker has no preview

  OrderedMap<std::string, int> BlockedCollectibles;  // copies that can't be chosen, by card id
  CardCounts SelectedCollectibles;                   // chosen at the start
  AutoSelect OnAutoSelect;                           // answers the cards over which the choice is spread

  Handler<void(const CardCounts&)> OnSelectionChanged;
  // Told the card, its new count, and the sum of all counts.
  Handler<void(const std::shared_ptr<CollectibleModel>&, int, int)> OnCollectibleSelectionChanged;

  std::stop_token CancellationToken;
  // The selection into which the user chooses. Null: the picker makes a new one.
  std::shared_ptr<Corvid::CollectibleSelectionController> CollectibleSelectionController;
};
}  // namespace Corvid
