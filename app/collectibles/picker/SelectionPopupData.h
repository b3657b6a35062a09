// What popups are asked for in which things are picked.
//
//   popup->Show({{.OnComplete = {this, &Side::OnChosen}, .SelectCount = 9, .SettingsKey = "Side"},
//                {.InitializationData = …, .CollectionModes = …}});
#pragma once
#include "app/collectibles/picker/CollectiblesSelectionData.h"

namespace Corvid {
// Told the selection when it was accepted, and otherwise an empty one.
template <class Selection>
using SelectionCompleted = Handler<void(const Selection&, GeneralResponseCode, const std::string&)>;

template <class Selection>
struct SelectionPopupData {
  Handler<void(const Selection&)> OnSelectionChanged;
  SelectionCompleted<Selection> OnComplete;  // called once for each showing

  Selection SelectedItems;  // chosen at the start
  bool AcceptOnAnyItem = false;
  std::optional<int> SelectCount, MinimumSelectCount;

  std::optional<int> MinMargin, MaxMargin;  // in place of the popup's own
  std::string SettingsKey;                  // whose choice of small or large is remembered; empty: nobody's
  std::stop_token CancellationToken;
};

struct CollectiblesSelectionPopupData : SelectionPopupData<CardCounts> {
  using CollectiblesSelectionData = Corvid::CollectiblesSelectionData;

  // The fields above hold for the cards too, in place of what is said here. A popup has no preview.
  CollectiblesSelectionData CollectiblesData;
};
}  // namespace Corvid
