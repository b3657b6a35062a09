/*
 * Shows one side of a trade and reports what the user chooses there, working in one of two
 * layouts: with a bound collectiblesSelectionPopup it drives the slots, buttons and counter
 * itself, and without one it leaves them to selectionPanel. Initialize stores the side and the
 * facts of the trade that the other methods branch on, then draws it. Choices leave through events
 * while data keeps the cards last handed in, so a new choice becomes the side's own only when the
 * owner calls Initialize again. For bulk trades, bulkCount and maxBulkCount hold the copies of the
 * card and their upper limit.
 */
#include "app/trade/detail/TradeSideTableController.h"

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/picker/CollectiblesSelectionPopupController.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/collectibles/slots/CollectibleSelectionPanel.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/settings/AppSettings.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/RowProfile.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/detail/CounterPanel.h"
#include "app/ui/enhanceables/Enhanceable.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradeSideTableController, FIELD(profileView), FIELD(selectionPanel),
          FIELD(collectiblesSelectionPopup), FIELD(slotPanel), FIELD(editButton),
          FIELD(acceptSelectionButton), FIELD(maxBulkCountButton), FIELD(enhanceableController),
          FIELD(countText), FIELD(bulkCounterPanel))

void TradeSideTableController::OnCreated() {
  using Self = TradeSideTableController;
  // Without the popup the panel's events are passed on or handled here, and the early return keeps
  // slotPanel and the parts after it untouched, since they belong to the popup layout.
  if (!collectiblesSelectionPopup) {
    selectionPanel->OnCollectiblesUpdated.Add(
        this, [this](const CardCounts& cards) { OnCollectiblesUpdated.Raise(cards); });
    selectionPanel->OnSelectionModeChanged.Add(
        this, [this](bool selecting) { OnSelectionModeChanged.Raise(selecting); });
    Listen(selectionPanel->OnAcceptSelection, &Self::Accept);
    Listen(selectionPanel->OnCancelSelection, &Self::Cancel);
    Listen(selectionPanel->OnSlotViewChanged, &Self::OnSlotViewToggled);
    return;
  }
  Listen(slotPanel->OnSlot, &Self::Edit);
  Listen(slotPanel->OnCollectible, &Self::OpenCardDetail);
  Listen(slotPanel->OnSlotViewChanged, &Self::OnSlotViewToggled);
  // The buttons and the counter are optional even in the popup layout, whereas slotPanel is
  // required.
  if (editButton) Listen(editButton->Clicked, &Self::Edit);
  if (acceptSelectionButton) Listen(acceptSelectionButton->Clicked, &Self::AcceptSelected);
  if (maxBulkCountButton) Listen(maxBulkCountButton->Clicked, &Self::OnMaxBulkCount);
  if (!bulkCounterPanel) return;
  Listen(bulkCounterPanel->IncreaseClicked, &Self::OnIncrease);
  Listen(bulkCounterPanel->DecreaseClicked, &Self::OnDecrease);
}

void TradeSideTableController::OnEnabled() {
  // The component can be enabled before Initialize has given it a side, and then there is nothing
  // to refresh.
  if (!hasData) return;
  if (collectiblesSelectionPopup)
    slotPanel->RefreshCollectibles();
  else
    selectionPanel->RefreshSlotPanel();
}

// ---- Showing a side

void TradeSideTableController::Initialize(TradeSideTableData sideData, const TradeModel& trade,
                                          bool inSelectionMode, const std::string& configKeyOverride,
                                          bool reuseExistingDataForSelectionPanel) {
  Show(true);
  data = std::move(sideData);
  hasData = true;
  // The profile may be null. The cards are then taken to belong to the other party of the trade.
  ownerId = data.ProfileWeAreLookingAt ? data.ProfileWeAreLookingAt->GetId() : trade.GetOtherId();
  isBulk = trade.TradeInfo.IsBulk;
  isDraft = trade.GetTradeState() == TradeState::Unknown;
  type = trade.TradeInfo.Type;
  SetProfile(data.ProfileWeAreLookingAt);
  if (!collectiblesSelectionPopup)
    return ShowSelectionPanel(inSelectionMode, configKeyOverride, reuseExistingDataForSelectionPanel);

  // A draft shown again with reuse keeps the number the user has stepped to. Otherwise the count
  // comes from the last card handed in: a side holding one card with Count 3 starts at 3. This has
  // to run before ShowSlots, which draws the counter from bulkCount.
  const bool keepsBulkCount = reuseExistingDataForSelectionPanel && isDraft;
  if (!inSelectionMode && !keepsBulkCount && !data.Collectibles.empty())
    bulkCount = std::prev(data.Collectibles.end())->Count;
  ShowSlots(inSelectionMode, configKeyOverride);
}

void TradeSideTableController::SetProfile(const std::shared_ptr<ProfileModel>& profile) {
  if (!profileView) return;
  if (profile)
    profileView->SetProfile(RowProfile(profile), false);
  else
    profileView->Cleanup();
}

bool TradeSideTableController::IsMine() const {
  // A side without a profile counts as not mine, which also decides its screen type and whether my
  // own count is shown.
  return data.ProfileWeAreLookingAt && data.ProfileWeAreLookingAt->IsLocalProfile();
}

std::string TradeSideTableController::GetScreenType() const {
  if (type == TradeTargetType::Blind) return ScreenTypes::CARDGET_BLIND;
  if (type == TradeTargetType::Listing) return {};
  return IsMine() ? ScreenTypes::CARDSGIVE_TARGETED : ScreenTypes::CARDGET_TARGETED;
}

CollectionInitializationData TradeSideTableController::GenerateCollectionInitializationData(
    bool alwaysShowMyCount) const {
  using enum CollectibleLayerType;
  CollectibleCreationData cards{
      .AllowRotation = true,
      .ShowNotOwned = ConfigManager::Get(ConfigSection::Config, "MarkTradeUnownedCollectibles", false),
      .LayerTypes = {Status, Type, Need, Selection},
      .AlwaysShowMyCount = alwaysShowMyCount};
  if (!data.HideCountLayer) cards.LayerTypes.push_back(Count);
  // Both kinds of trade take one card per side, so choosing another replaces the first. In bulk
  // the number of copies is set apart from the selection, through bulkCount.
  if (isBulk || type == TradeTargetType::Blind) {
    cards.SelectionMode = CollectibleSelectionMode::Single;
    cards.SelectionOverrideLimit = 1;
  }
  const std::shared_ptr<ProfileModel>& other = data.ProfileWeAreComparingAgainst;
  return {
      .type = GetScreenType(),
      .profileId = ownerId,
      .otherUserProfileId = other ? other->GetId() : "",
      .permanentFiltersDict = {{"availability", Json{AvailabilityState::ForSale, AvailabilityState::SoldOut}},
                               {"untradable", false}},
      .defaultSortName = Terms::Translate("Common/Duplicates", "English"),
      .retainCategoryFilterKey = true,
      .collectibleCreationData = cards,
      .collectibleDetailMode = CollectibleDetailModeData::DefaultTrade};
}

// Where the user can switch between views, the table opens as they left it.
template <class Panel>
void TradeSideTableController::ConfigureSlots(const Ref<Panel>& panel, const std::string& keyOverride,
                                              bool inSelectionMode) const {
  using enum CollectibleSlotPanel::SortMode;
  // The first match wins, so the order matters: an explicit key beats everything, and a bulk
  // listing in the popup layout gets the bulk view rather than the listing view. Only the last
  // case offers two views to switch between, and so only it reads the saved setting.
  if (!keyOverride.empty()) return panel->Configure(keyOverride, Default);
  if (isBulk && collectiblesSelectionPopup)
    return panel->Configure(inSelectionMode ? SINGLE_SLOT_VIEW : BULK_SLOT_VIEW, Default);
  if (type == TradeTargetType::Listing) return panel->Configure(LISTING_SLOT_VIEW, Default);
  if (type == TradeTargetType::Blind && data.MaxCount == 1)
    return panel->Configure(SINGLE_SLOT_VIEW, Default);
  panel->Configure(AppSettings::tradeSideTableSlotViewMode.GetValue(), Parallel,
                   {HORIZONTAL_SLOT_VIEW, GRID_SLOT_VIEW});
}

void TradeSideTableController::ShowSlots(bool inSelectionMode, const std::string& keyOverride) {
  const CollectibleCreationData cards =
      GenerateCollectionInitializationData(!isBulk || IsMine()).collectibleCreationData;
  // Only the layers and the count flag are taken from the collection data here. In a bulk trade my
  // own count is left off the other party's cards.
  slotPanel->SetCollectibleCreationData(cards.LayerTypes, cards.AlwaysShowMyCount);
  ConfigureSlots(slotPanel, keyOverride, inSelectionMode);

  bulkCounterPanel.Show(isBulk);
  RefreshMaxBulkCountButton();
  // The order matters: UpdateBulkCount settles both the count and its limit, which SetCount then
  // draws. While a card is being chosen the counter is given no number, as the count belongs to
  // the card accepted before.
  if (IsBulk()) {
    if (!inSelectionMode) UpdateBulkCount(data.Collectibles, false);
    bulkCounterPanel->SetCount(inSelectionMode ? std::nullopt : bulkCount, 1, maxBulkCount);
    SetBulkCountEditable(isEditable || (isDraft && !inSelectionMode));
  }

  if (inSelectionMode) {
    // The popup is already open. Opening it again would install a new selection and lose what the
    // user has picked so far.
    if (selectionPopupShown) return;
    OpenPicker();
  } else {
    // An existing selection controller is updated in place, so whoever shares it sees the trade's
    // cards. The first showing has none yet and creates it.
    if (const auto& selection = collectibleDataController->selectionController)
      selection->SetSelectionCounts(data.MaxCount, data.Collectibles);
    else
      InstallSelection(data.Collectibles);
    slotPanel->SetCollectibles(data.Collectibles);
    slotPanel->SortAndRefreshCollectibles();
    acceptSelectionButton.Show(!data.Collectibles.empty());
  }
  slotPanel->SetIsEditable(inSelectionMode);
  RefreshCountText(inSelectionMode);
}

void TradeSideTableController::ShowSelectionPanel(bool inSelectionMode, const std::string& keyOverride,
                                                  bool reuseExistingData) {
  ConfigureSlots(selectionPanel, keyOverride, inSelectionMode);
  // The panel makes its own selection from these cards, so neither the shared selection controller
  // nor the bulk counter is used in this layout.
  selectionPanel->Init(GenerateCollectionInitializationData(IsMine()), data.MaxCount,
                       data.Collectibles.Flatten(), inSelectionMode, reuseExistingData);
}

void TradeSideTableController::SetIsEditable(bool value) {
  // Stored before anything else because UpdateBulkCount below reads it: only an editable side, or
  // one where cards are being chosen, gets a new limit.
  isEditable = value;
  if (!collectiblesSelectionPopup) return selectionPanel->SetIsEditable(value);
  editButton.Show(value);
  slotPanel->SetIsLocked(!value);
  SetBulkCountEditable(value);
  if (value) UpdateBulkCount(data.Collectibles, false);
  // An editable draft counts the cards in the selection, while a side already in a trade counts
  // those in data.
  RefreshCountText(value && isDraft);
}

void TradeSideTableController::SetSlotMode(const std::string& key) {
  collectiblesSelectionPopup ? slotPanel->SetSlotMode(key) : selectionPanel->SetSlotMode(key);
}

void TradeSideTableController::OnSlotViewToggled(const std::string& key) {
  // This is the setting ConfigureSlots reads, so the choice carries over to the next table that
  // offers both views.
  AppSettings::tradeSideTableSlotViewMode.SetValue(key);
  OnSlotViewChanged.Raise(key);
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADETABLE_VIEW_CHANGE_BUTTON_SELECT);
}

void TradeSideTableController::RefreshCountText(bool inSelectionMode) const {
  if (!countText || !hasData) return;
  // With a bulk counter on screen the copies are shown there instead.
  countText.Show(!IsBulk());
  const auto& selection = collectibleDataController->selectionController;
  // While cards are chosen the picks count, otherwise the cards of the trade. With 1 card in data,
  // 2 picked and a MaxCount of 3, the text reads 2/3 during the choice and 1/3 after a cancel.
  const int count =
      inSelectionMode && selection ? selection->GetSelectedCount() : data.Collectibles.GetTotal();
  countText->SetText(Format("{0}/{1}", count, data.MaxCount));
}

// Cards of a bulk trade are shown as their owner has them.
void TradeSideTableController::OpenCardDetail(int index) {
  // The index refers to the list the slots show at this moment, which during a choice holds picks
  // not yet accepted, so both are taken from slotPanel together.
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(CollectibleDetailInitializationData{
      .Mode = CollectibleDetailModeData::DefaultTrade,
      .CollectibleList = slotPanel->GetCollectibles(),
      .startIndex = index,
      .OwnerProfileId = isBulk ? ownerId : ProfileManager::GetCurrentId()}));
}

// ---- Choosing cards

void TradeSideTableController::Edit() {
  // In the popup layout this pairs with the false raised in OnPicked. The empty key leaves the
  // slot view to the kind of trade.
  OnSelectionModeChanged.Raise(true);
  selectionPanel ? selectionPanel->ChangeSelectionMode(true) : ShowSlots(true, {});
}

// The shared object is overwritten rather than replaced, so everyone holding it finds the new
// selection controller in it.
void TradeSideTableController::InstallSelection(const CardCounts& selected) {
  *collectibleDataController = {
      .selectionController = std::make_shared<CollectibleSelectionController>(data.MaxCount, selected)};
  slotPanel->SetCollectibleDataController(collectibleDataController);
}

void TradeSideTableController::OpenPicker() {
  // Set before the popup is shown, so that an Initialize in selection mode meanwhile stops in
  // ShowSlots. OnPicked clears it.
  selectionPopupShown = true;
  CardCounts selected = data.Collectibles;
  // The picker allows one instance of a bulk card, so 20 copies in the trade go in as 1. The loop
  // reads data and writes to the copy, which leaves data with its 20.
  if (isBulk)
    for (const CardCounts::Entry& entry : data.Collectibles) selected.Set(entry.Card, 1);
  // Has to come before the request is built, since the popup is given this same controller and
  // shares its selection with the slots.
  InstallSelection(selected);

  const std::string screenType =
      type == TradeTargetType::Blind ? std::string(ScreenTypes::ALL_COLLECTION) : GetScreenType();
  CollectiblesSelectionPopupData request;
  request.OnComplete = {this, &TradeSideTableController::OnPicked};
  request.SelectedItems = std::move(selected);
  request.AcceptOnAnyItem = !data.ProfileWeAreComparingAgainst;
  request.SelectCount = data.MaxCount;
  request.MinimumSelectCount = 1;
  request.SettingsKey = "TradeSideTableController";
  request.CollectiblesData = {
      .InitializationData = GenerateCollectionInitializationData(IsMine()),
      .CollectionModes = {{screenType, "Cards/Cards"}},
      .MaxInstanceCount = isBulk ? std::optional(1) : std::nullopt,
      .ShowEditingSelectionCounter = false,
      .OnSelectionChanged = {this, &TradeSideTableController::OnPicking},
      .CollectibleSelectionController = collectibleDataController->selectionController};
  enhanceableController.Try(&Enhanceable::Maximize, Handler<void()>());
  collectiblesSelectionPopup->Show(std::move(request));
}

void TradeSideTableController::OnPicking(const CardCounts& selected) {
  // The slots follow each pick, but data is left alone, so a cancel can still count the cards of
  // the trade.
  slotPanel->SetCollectibles(selected);
  acceptSelectionButton.Show(!selected.empty());
  RefreshCountText(true);
}

void TradeSideTableController::OnPicked(const CardCounts& selected, GeneralResponseCode code,
                                        const std::string&) {
  // Cleared before the result is passed on, because the owner may answer by calling Initialize,
  // and a flag still set would stop a new choice in ShowSlots.
  selectionPopupShown = false;
  enhanceableController.Try(&Enhanceable::Minimize, Handler<void()>());
  // Any code other than SUCCESS counts as a cancel, whatever was selected.
  code == GeneralResponseCode::SUCCESS ? Accept(selected) : Cancel();
  slotPanel->SetIsEditable(false);
  OnSelectionModeChanged.Raise(false);
}

void TradeSideTableController::AcceptSelected() {
  // Needs a selection controller, which ShowSlots or OpenPicker has installed by the time this
  // button is shown.
  Accept(collectibleDataController->selectionController->GetSelectedModels());
}

// The selection is copied, since the owner gives this side other cards meanwhile.
void TradeSideTableController::Accept(const CardCounts& selected) {
  CardCounts accepted = selected;
  if (IsBulk()) {
    // The limit comes from the new card, the count from before. If 20 copies were set and the user
    // picks a card they own 8 of, the limit and the count both become 8 and the card goes out with
    // 8. If the side had no card yet, bulkCount stays empty and the pick goes out with the count
    // it came with.
    UpdateBulkCount(selected, true);
    bulkCounterPanel->SetCount(bulkCount, 1, maxBulkCount);
    if (bulkCount)
      for (const CardCounts::Entry& entry : selected) accepted.Set(entry.Card, *bulkCount);
  }
  OnAcceptSelection.Raise(accepted);
}

void TradeSideTableController::Cancel() {
  RefreshCountText(false);
  OnCancelSelection.Raise();
}

void TradeSideTableController::AllowButtonsRootVisibility(bool visible) {
  selectionPanel.Try(&CollectibleSelectionPanel::ToggleButtonsRootVisibility, visible);
}

void TradeSideTableController::SetNextButtonVisibility(bool visible) {
  selectionPanel.Try(&CollectibleSelectionPanel::ToggleAcceptButtonVisibility, visible);
}

void TradeSideTableController::ClearCollectibles() {
  // Empties the panel only. The cards in data stay until the next Initialize.
  selectionPanel.Try(&CollectibleSelectionPanel::ClearCollectibles);
}

// ---- Copies of a single card

static int CountOwned(const CardCounts& cards) {
  // The last entry stands for the whole side, as a bulk trade has a single card. The check for
  // empty is needed because there is no element before the end of an empty collection.
  return cards.empty() ? 0 : std::prev(cards.end())->Card->GetOwnedCount();
}

// Nobody gives more than they own, or than the servers take.
void TradeSideTableController::UpdateBulkCount(const CardCounts& cards, bool inSelectionMode) {
  if (inSelectionMode || isEditable) {
    // Owning 12 under a limit of 500 gives 12, and owning 700 gives 500. A side that is neither
    // editable nor choosing skips this and keeps its earlier limit.
    maxBulkCount = std::min(CountOwned(cards),
                            ConfigManager::Get(ConfigSection::Config, "BulkTradeCollectiblesLimit", 500));
    if (maxBulkCount == 0) return bulkCount.reset();
  }
  // The limit comes from the cards passed in, but the count from those in data, so a pick not yet
  // accepted cannot supply a count.
  if (data.Collectibles.empty())
    bulkCount.reset();
  else if (!bulkCount)
    bulkCount = std::prev(data.Collectibles.end())->Count;
  // With a count of 9 and a limit of 5, a choice or an editable existing trade lowers it to 5. A
  // draft outside a choice keeps 9.
  if (bulkCount && (inSelectionMode || (isEditable && !isDraft)))
    bulkCount = std::min(*bulkCount, maxBulkCount);
}

int TradeSideTableController::GetBulkCount() {
  // Returns the limit, not the current count, and is no plain getter: it works the limit out again
  // and may lower bulkCount to it.
  if (!bulkCount) return 0;
  UpdateBulkCount(data.Collectibles, true);
  return maxBulkCount;
}

int TradeSideTableController::GetBulkOwnCount() const {
  return CountOwned(data.Collectibles);
}

void TradeSideTableController::SetBulkCount(std::optional<int> count) {
  // The number is taken as given, so callers keep it in range, as StepBulkCount does. An empty
  // count clears the counter and raises no event.
  bulkCount = count;
  RefreshCountText(true);
  if (IsBulk()) bulkCounterPanel->SetCount(bulkCount, 1, maxBulkCount);
  if (bulkCount) TellBulkCount();
}

void TradeSideTableController::StepBulkCount(int change) {
  // Steps that would leave the range from 1 to the limit are ignored: at a limit of 5, neither 5
  // up to 6 nor 1 down to 0 does anything.
  if (bulkCount && *bulkCount + change >= 1 && *bulkCount + change <= maxBulkCount)
    SetBulkCount(*bulkCount + change);
}

void TradeSideTableController::TellBulkCount() {
  // Needs a count to be set. The same cards go out with the new number through the event used for
  // accepted picks, so stepping from 3 to 4 reaches the owner like a fresh choice of 4 copies.
  CardCounts cards;
  for (const CardCounts::Entry& entry : data.Collectibles) cards.Set(entry.Card, *bulkCount);
  OnAcceptSelection.Raise(cards);
}

void TradeSideTableController::OnMaxBulkCount() {
  if (!bulkCount) return;
  UpdateBulkCount(data.Collectibles, true);
  // Only reports the limit. Raising the count to it is left to whoever listens, for instance
  // through SetBulkCount.
  MaxBulkCountButtonClicked.Raise(maxBulkCount);
}

void TradeSideTableController::SetBulkCountEditable(bool value) {
  // Stored first, because RefreshMaxBulkCountButton reads it for both showing and enabling the
  // button.
  bulkCountInteractable = value;
  bulkCounterPanel.Try(&CounterPanel::SetInteractable, value);
  RefreshMaxBulkCountButton();
}

void TradeSideTableController::SetMaxBulkCountInteractable(bool value) {
  maxBulkCountInteractable = value;
  RefreshMaxBulkCountButton();
}

void TradeSideTableController::RefreshMaxBulkCountButton() const {
  // The button is seen once the copies can be edited, but can be pressed only if
  // SetMaxBulkCountInteractable has allowed it too. That flag starts as false.
  maxBulkCountButton.Show(isBulk && bulkCountInteractable);
  if (maxBulkCountButton)
    maxBulkCountButton->SetInteractable(bulkCountInteractable && maxBulkCountInteractable);
}
}  // namespace Corvid
