/*
 * Ties the slots to a collection through one selection controller, which each Init makes anew. A
 * count set there raises OnSelectionChanged, and RefreshSelection then copies the chosen cards
 * into the slots, updates the counter and tells the owner. SetSelectionMode switches between
 * choosing and only showing: it opens or clears the collection, through the enhanceable if there
 * is one, and sets the slots to match. Init has to come first, since the mode and the count both
 * read the selection.
 */
#include "app/collectibles/slots/CollectibleSelectionPanel.h"

#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/slots/CollectiblePanel.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/core/log/AppLog.h"
#include "app/ui/enhanceables/Enhanceable.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectibleSelectionPanel, FIELD(countText), FIELD(slotPanel), FIELD(collectionPanel),
          FIELD(enhanceableController), FIELD(editButton), FIELD(acceptSelectionButton),
          FIELD(cancelSelectionButton), FIELD(buttonsRoot))

void CollectibleSelectionPanel::OnCreated() {
  Listen(slotPanel->OnSlot, &CollectibleSelectionPanel::OnEmptySlot);
  Listen(slotPanel->OnCollectible, &CollectibleSelectionPanel::OpenCardDetail);
  slotPanel->OnSlotViewChanged.Add(this, [this](const std::string& key) { OnSlotViewChanged.Raise(key); });
  if (editButton) Listen(editButton->Clicked, &CollectibleSelectionPanel::OnEdit);
  if (acceptSelectionButton) Listen(acceptSelectionButton->Clicked, &CollectibleSelectionPanel::OnAccept);
  if (cancelSelectionButton) Listen(cancelSelectionButton->Clicked, &CollectibleSelectionPanel::OnCancel);
}

void CollectibleSelectionPanel::Init(CollectionInitializationData collectionData, int maxCount,
                                     CollectibleModels selectedCollectibles, bool inSelectionMode,
                                     bool reuseExistingData) {
  if (collectionData.type.empty())
    return AppLog::LogError("Failed to initialize CollectibleSelectionPanel, invalid data");
  EnsureCreated();
  maxSelectionCount = maxCount;
  // Cards of the collection may still belong to the former selection.
  if (GetSelection()) GetSelection()->OnSelectionChanged.Clear();
  *collectibleDataController = {.selectionController = std::make_shared<CollectibleSelectionController>(
                                    maxCount, selectedCollectibles)};
  // The constructor has already taken the first cards, so this handler hears only of later
  // changes. That is why Init hands the cards to the slots itself and leaves the count to
  // SetSelectionMode.
  GetSelection()->OnSelectionChanged.Add(this, [this](const auto&...) { RefreshSelection(); });

  collectionInitData = std::move(collectionData);
  collectionInitData->collectibleDataController = collectibleDataController;
  slotPanel->SetCollectibleDataController(collectibleDataController);
  // This must precede SetCollectibles, which makes the cards from these layer types at once. In
  // the other order the slots would keep cards with the former overlays until the next refresh.
  slotPanel->SetCollectibleCreationData(collectionInitData->collectibleCreationData.LayerTypes, true);
  slotPanel->SetCollectibles(std::move(selectedCollectibles));
  if (!reuseExistingData) collectionPanel->Reset();  // also when the collection is only opened later
  SetSelectionMode(inSelectionMode, reuseExistingData);
}

// ---- Choosing, or only showing

void CollectibleSelectionPanel::ChangeSelectionMode(bool inSelectionMode) {
  // Before Init there is no data to open the collection with. Init itself sets the mode without
  // raising OnSelectionModeChanged.
  if (!collectionInitData) return;
  SetSelectionMode(inSelectionMode, true);
  OnSelectionModeChanged.Raise(inSelectionMode);
}

void CollectibleSelectionPanel::SetSelectionMode(bool inSelectionMode, bool reuseExistingData) {
  isSelectionMode = inSelectionMode;
  // Taken at each mode change and left alone by later counts, so SyncCount can tell a selection
  // that was emptied from one that was empty from the start.
  hadCardsOnSelectionStarted = GetSelection()->HasSelection();
  if (enhanceableController) {
    cancelSelectionButton.Show(isSelectionMode);
    acceptSelectionButton.Show(isSelectionMode);
  }
  isSelectionMode ? ShowCollection(reuseExistingData) : HideCollection();
  // Sorting only reorders the list; SetIsEditable then refreshes the slots, so the two can't be
  // swapped.
  slotPanel->SortCollectibles();
  slotPanel->SetIsEditable(isSelectionMode);
  SyncCount();
}

// The collection's cards are made when the panel has stopped moving.
void CollectibleSelectionPanel::ShowCollection(bool reuseExistingData) {
  if (!enhanceableController) return OpenCollection(reuseExistingData);
  collectionPanel->ShowLoadingScreen();
  enhanceableController->Maximize({this, [this, reuseExistingData] { OpenCollection(reuseExistingData); }});
}

void CollectibleSelectionPanel::OpenCollection(bool reuseExistingData) {
  collectionPanel->HideLoadingScreen();
  collectionPanel->Initialize(*collectionInitData, reuseExistingData);
}

void CollectibleSelectionPanel::HideCollection() {
  if (!enhanceableController) return ClearCollectibles();
  enhanceableController->Minimize({this, &CollectibleSelectionPanel::ClearCollectibles});
}

void CollectibleSelectionPanel::ClearCollectibles() {
  collectionPanel->ClearCollectibles();
}

void CollectibleSelectionPanel::SetIsEditable(bool isEditable) {
  editButton.Show(isEditable);
  // Locked slots don't take taps either, so an empty one can't start the choosing.
  slotPanel->SetIsLocked(!isEditable);
}

void CollectibleSelectionPanel::ToggleButtonsRootVisibility(bool shouldShow) {
  buttonsRoot.Show(shouldShow);
}

void CollectibleSelectionPanel::ToggleAcceptButtonVisibility(bool shouldShow) {
  acceptSelectionButton.Show(shouldShow);
}

// ---- The slots

void CollectibleSelectionPanel::Configure(const std::string& defaultViewMode,
                                          CollectibleSlotPanel::SortMode sortMode,
                                          std::vector<std::string> toggleModes) {
  slotPanel->Configure(defaultViewMode, sortMode, std::move(toggleModes));
}

void CollectibleSelectionPanel::SetSlotMode(const std::string& key) {
  slotPanel->SetSlotMode(key);
}

void CollectibleSelectionPanel::RefreshSlotPanel() {
  slotPanel->RefreshCollectibles();
}

// Changes the slots alone: the selection and the counter stay, and the next change of a count puts
// the chosen cards back.
void CollectibleSelectionPanel::SyncSlotPanel(CollectibleModels selectedModels) {
  slotPanel->SetCollectibles(std::move(selectedModels));
}

void CollectibleSelectionPanel::RefreshSelection() {
  const CardCounts chosen = GetSelection()->GetSelectedModels();
  // Each copy gets its own slot: two of one card and one of another fill three slots. They come in
  // the order of choosing, as sorting waits for the next mode change.
  slotPanel->SetCollectibles(chosen);
  SyncCount();
  OnCollectiblesUpdated.Raise(chosen);
}

// Taking all cards out is a change to accept; choosing none is not.
void CollectibleSelectionPanel::SyncCount() {
  const int total = GetSelection()->GetSelectedCount();
  // The total may pass the maximum, as the selection refuses no count: six copies with a maximum
  // of five read 6/5.
  if (countText) countText->SetText(Format("{0}/{1}", total, maxSelectionCount));
  if (acceptSelectionButton) acceptSelectionButton->SetInteractable(hadCardsOnSelectionStarted || total > 0);
}

// ---- Taps

// While the user chooses, a tap on an empty slot does nothing: it would load the collection again, and forget
// that there were cards at the start.
void CollectibleSelectionPanel::OnEmptySlot(int) {
  if (!isSelectionMode) ChangeSelectionMode(true);
}

void CollectibleSelectionPanel::OnEdit() {
  isSelectionMode ? OnCancel() : ChangeSelectionMode(true);
}

void CollectibleSelectionPanel::OnAccept() {
  OnAcceptSelection.Raise(GetSelection() ? GetSelection()->GetSelectedModels() : CardCounts());
}

void CollectibleSelectionPanel::OpenCardDetail(int index) {
  // The index is a place in the slot panel's list, which may be sorted, so it must not be looked
  // up in the selection.
  CollectiblePanel::OpenCardDetail(slotPanel->GetCollectibles(), index);
}
}  // namespace Corvid
