// TradeSideTableController: one side of a trade: whose it is, its cards in slots, how many of how many, and
// for copies of a single card a stepper. Cards are chosen in a popup over the page or, where its content has
// a selection panel instead, beneath the slots.
//
// It changes no trade: it tells its owner, who gives it the trade's cards again.
#pragma once
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/collectibles/slots/CollectibleSlotPanel.h"
#include "app/net/GeneralResponseCode.h"
#include "app/trade/TradeState.h"
#include "app/trade/detail/TradeSideTableData.h"

namespace Corvid {
class CollectibleSelectionPanel;
class CollectiblesSelectionPopupController;
class CounterPanel;
class Enhanceable;
class ProfileHeaderView;
class TradeModel;

class TradeSideTableController final : public Component {
 public:
  static constexpr char HORIZONTAL_SLOT_VIEW[] = "horizontalScroll", GRID_SLOT_VIEW[] = "grid",
                        LISTING_SLOT_VIEW[] = "listing", SINGLE_SLOT_VIEW[] = "single",
                        BULK_SLOT_VIEW[] = "bulk";

  // The choice has changed, while cards are chosen beneath the slots.
  Engine::Event<const CardCounts&> OnCollectiblesUpdated;
  // The user has accepted the chosen cards, or another number of copies.
  Engine::Event<const CardCounts&> OnAcceptSelection;
  Engine::Event<> OnCancelSelection;
  Engine::Event<bool> OnSelectionModeChanged;
  Engine::Event<std::string> OnSlotViewChanged;  // the user has changed how slots are shown
  Engine::Event<int> MaxBulkCountButtonClicked;  // carries the most copies that this side can give

  // In selection mode the user is asked for cards at once.
  // Without a slot view the table takes the one that was chosen last.
  void Initialize(TradeSideTableData sideData, const TradeModel& trade, bool inSelectionMode = false,
                  const std::string& configKeyOverride = {}, bool reuseExistingDataForSelectionPanel = true);
  void Edit();
  void Hide() { Show(false); }
  void SetProfile(const std::shared_ptr<ProfileModel>& profile);
  void SetIsEditable(bool value);
  void SetSlotMode(const std::string& key);

  // For a trade in copies of a single card: the most copies that this side can give, and how many its owner
  // has. Both are 0 without a card.
  int GetBulkCount();
  int GetBulkOwnCount() const;
  void SetBulkCount(std::optional<int> count);
  void SetMaxBulkCountInteractable(bool value);

  // Shows or hides the buttons of the selection panel.
  void AllowButtonsRootVisibility(bool visible);
  void SetNextButtonVisibility(bool visible);
  void ClearCollectibles();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  bool IsMine() const;
  bool IsBulk() const { return isBulk && bulkCounterPanel; }
  std::string GetScreenType() const;
  CollectionInitializationData GenerateCollectionInitializationData(bool alwaysShowMyCount) const;
  template <class Panel>
  void ConfigureSlots(const Ref<Panel>& panel, const std::string& keyOverride, bool inSelectionMode) const;

  void ShowSlots(bool inSelectionMode, const std::string& keyOverride);
  void ShowSelectionPanel(bool inSelectionMode, const std::string& keyOverride, bool reuseExistingData);
  void InstallSelection(const CardCounts& selected);
  void OpenPicker();
  void OnPicking(const CardCounts& selected);
  void OnPicked(const CardCounts& selected, GeneralResponseCode code, const std::string& message);
  void Accept(const CardCounts& selected);
  void AcceptSelected();
  void Cancel();

  void UpdateBulkCount(const CardCounts& cards, bool inSelectionMode);
  void OnIncrease() { StepBulkCount(1); }
  void OnDecrease() { StepBulkCount(-1); }
  void StepBulkCount(int change);
  void TellBulkCount();
  void OnMaxBulkCount();
  void SetBulkCountEditable(bool value);
  void RefreshMaxBulkCountButton() const;
  void RefreshCountText(bool inSelectionMode) const;

  void OpenCardDetail(int index);
  void OnSlotViewToggled(const std::string& key);

  Ref<ProfileHeaderView> profileView;
  Ref<CollectibleSelectionPanel> selectionPanel;  // where cards are chosen, unless there is a popup for it
  // The popup in which cards are chosen. The parts below come with it.
  Ref<CollectiblesSelectionPopupController> collectiblesSelectionPopup;
  Ref<CollectibleSlotPanel> slotPanel;
  Ref<Button> editButton, acceptSelectionButton, maxBulkCountButton;
  Ref<Enhanceable> enhanceableController;  // makes room for the slots while cards are chosen
  Ref<Text> countText;
  Ref<CounterPanel> bulkCounterPanel;

  TradeSideTableData data;
  std::string ownerId;  // the collector whose cards these are; a trade may come without their profile
  bool hasData = false, isBulk = false, isDraft = true;  // what is known of the trade
  TradeTargetType type = TradeTargetType::Targeted;
  std::shared_ptr<CollectibleDataController> collectibleDataController =
      std::make_shared<CollectibleDataController>();
  bool selectionPopupShown = false, isEditable = false;
  std::optional<int> bulkCount;
  int maxBulkCount = 500;
  bool bulkCountInteractable = false, maxBulkCountInteractable = false;
};
}  // namespace Corvid
