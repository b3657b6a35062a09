// PickerSample: a page that asks for cards and sets limits to the choice.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/net/GeneralResponseCode.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectiblePanel;
class CollectiblesSelectionPopupController;

class PickerSample final : public Component {
 public:
  void Choose();

 private:
  Task<CollectibleModels> Suggest(std::stop_token token);
  void OnChosen(const CardCounts& cards, GeneralResponseCode code, const std::string& message);

  Ref<CollectiblesSelectionPopupController> popup;
  Ref<CollectiblePanel> row;
  int most = 0, fewest = 0;
  std::string settingsKey;
  std::vector<std::string> suggested;  // the ids of the cards among which the picker chooses by itself
  std::vector<std::string> blocked;

  CardCounts chosen;
};
}  // namespace Corvid
