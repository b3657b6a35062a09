// What the picker's screen is opened with.
//
//   CollectiblesSelectionSceneData request{{.SelectCount = 20}, {this, &Editor::OnChosen}};
//   Navigator::Open(LayoutDefinitions::GetCollectiblesSelectionScreen("Cards/CHOSEN", std::move(request)));
#pragma once
#include "app/collectibles/picker/SelectionPopupData.h"

namespace Corvid {
struct CollectiblesSelectionSceneData : CollectiblesSelectionData {
  // Isn't called when the user leaves the screen for another.
  SelectionCompleted<CardCounts> OnComplete;
};
}  // namespace Corvid
