// What the picker's screen is opened with.
//
//   Navigator::Open(LayoutDefinitions::GetCollectiblesSelectionScreen(
//       "CuratedCollections/ADD_CARDS", CollectiblesSelectionSceneData{{.SelectCount = 20}, {this,
//       &Editor::OnChosen}}));
#pragma once
#include "app/collectibles/picker/SelectionPopupData.h"

namespace Corvid {
struct CollectiblesSelectionSceneData : CollectiblesSelectionData {
  // Not when the user leaves the screen by the back key.
  SelectionCompleted<CardCounts> OnComplete;
};
}  // namespace Corvid
