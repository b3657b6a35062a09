// ItemsSelectionPopupController: picks cards, avatars and trophies into one list, each kind on a tab of its
// own. A tab offers no more than the others leave free. Its content is "picker/Items".
#pragma once
#include "app/collectibles/picker/SelectionPopupController.h"
#include "app/rewards/picker/RedeemableItemsSelectionPopupData.h"

namespace Corvid {
class ItemsSelectionTabsIntegrationController;

class ItemsSelectionPopupController final : public SelectionPopupController {
 public:
  using Component::Show;
  // OnComplete tells the outcome.
  // When the popup is shown again meanwhile, the former selection ends as cancelled.
  void Show(RedeemableItemsSelectionPopupData request);
  // Takes the item at this place out of the list, and out of the selection on its tab.
  void RemoveItem(int index);
  // Cancels the selection, as the cancel button does.
  void Hide();

  void OnCreated() override;

 private:
  using Result = SelectionResult<RedeemableItems>;

  void Begin(const RedeemableItemsSelectionPopupData& request);
  void BeginCards(const RedeemableItemsSelectionPopupData& request);
  template <class Item>
  void Feed(const std::vector<std::string>& blockedIds);
  template <class Item>
  void Follow();
  template <class Item>
  void OnCountChanged(const std::shared_ptr<Item>& item, int change);

  std::optional<int> GetRoomFor(RedeemableItemType type) const;
  bool HasChanges() const;
  void RefreshSelection();
  void OnAccept();

  Ref<ItemsSelectionTabsIntegrationController> tabBarIntegrationController;
  Ref<Button> cancelButton, acceptButton;
  Ref<Text> selectedCountText;

  RedeemableItems items, initialItems;
  std::optional<int> maxCount;
  Handler<void(const RedeemableItems&)> onSelectionChanged;
  Completion<Result> answer{nullptr};
  std::optional<std::stop_callback<Handler<void()>>> cancellation;
};
}  // namespace Corvid
