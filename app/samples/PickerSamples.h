// Pages that ask for cards, and for things of several kinds, as the editors of trades and posts do.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/rewards/picker/RedeemableItemsSelectionPopupData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectiblePanel;
class CollectiblesSelectionPopupController;
class ItemsSelectionPopupController;
class RedeemableItemPanel;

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
  std::vector<std::string> suggested;  // for whom the picker is to choose
  std::vector<std::string> blocked;

  CardCounts chosen;
};

class ItemsPickerSample final : public Component {
 public:
  void Choose();

 private:
  void OnCreated() override;
  void ShowItems(const RedeemableItems& value);
  void OnPicked(const RedeemableItems& value, GeneralResponseCode code, const std::string& message);
  void OnRemove(RedeemableItemType type, int index);

  Ref<ItemsSelectionPopupController> popup;
  Ref<RedeemableItemPanel> panel;
  int most = 0;

  RedeemableItems items, accepted;
};
}  // namespace Corvid
