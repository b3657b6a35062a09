/*
 * Runs the reveal of a container's cards as a loop over their indexes. Init fills the set of
 * unviewed indexes and gets the first large cards ready. ExecuteInternal then takes the chosen
 * index, or else the lowest unviewed one, waits for its presenter, shows it and lets it leave. A
 * leaving presenter moves from slotSequences to hidingSequences and is discarded after its exit.
 * Once a card's face is seen, its index leaves the unviewed set, which turns over its cell in the
 * strip and lowers the counter.
 */
#include "app/rewards/celebration/reveal/CollectibleRedemptionListSequence.h"

#include <fmt/format.h>

#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/rewards/NewCollectibleTracker.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/celebration/reveal/CollectibleRedemptionSlot.h"
#include "app/rewards/celebration/reveal/CollectibleRedemptionSlotSequence.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/presentation/AdjustableVisualManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/sequences/InstantActions.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(CollectibleRedemptionListSequence, FIELD(slotSequenceTemplate), FIELD(autoScrollView),
          FIELD(scrollButton), FIELD(loadingScreen), FIELD(newAction), FIELD(propertyGroup),
          FIELD(shownCardEvaluator), FIELD(introAction), FIELD(revealAction), FIELD(leaveAction),
          FIELD(collectibleCounterAction), FIELD(collectibleCounterSetter), FIELD(collectibleCounter),
          FIELD(tapHintObjects), FIELD(unviewedObjects), FIELD(playRevealOnFirst), FIELD(playCounterOnFirst),
          BASE(SequenceAction))
COMPONENT(CollectibleRedemptionListPropertyField, FIELD(list))

void CollectibleRedemptionListSequence::OnCreated() {
  Listen(autoScrollView->CellAdded, &CollectibleRedemptionListSequence::OnCellAdded);
  Listen(autoScrollView->CellRemoved, &CollectibleRedemptionListSequence::OnCellRemovded);
  scrollButton->Clicked.Add(this, [this] { Iterate(); });
  // The template only serves to be cloned; GetSlotSequence shows each copy it makes.
  slotSequenceTemplate.Show(false);
}

Task<> CollectibleRedemptionListSequence::Init(std::shared_ptr<ContainerRedemptionSequenceData> data) {
  EnsureCreated();
  // Presenters and indexes of a former container must go first, or they would be taken for those
  // of the new one.
  Cleanup();
  // For an empty container no index is unviewed or chosen, so the loop in ExecuteInternal ends at
  // once.
  if (data->Collectibles.empty()) co_return;
  collectibleModels = data->Collectibles;
  newTracker = data->NewCollectibleTracker;
  layeredScene = data->LayeredScene;
  const int count = int(collectibleModels.size());
  for (int index = 0; index < count; ++index) unviewedIndexes.insert(index);

  // The pack is seen first, so its picture is asked for before those of the cards.
  const AnyTask dressing = propertyGroup ? propertyGroup->Evaluate(data) : AnyTask();
  RefreshCounter();
  // With 10 cards the setter is given 10 if the counter plays for the first card. Otherwise it is
  // given 9, since the first card then lowers the count without the animation.
  collectibleCounterSetter.Try(&SequenceActionTextSetter::Init,
                               std::to_string(playCounterOnFirst ? count : count - 1));
  // The strip has to know its count before SetNext scrolls it.
  autoScrollView->Init(count);
  SetNext(0);
  PrepareAhead();
  co_await Outcome{dressing};
}

// ---- The run

Task<bool> CollectibleRedemptionListSequence::ExecuteInternal() {
  firstLoopComplete = false;
  ShowTapHint();
  // The chosen index is checked as well, because the user may bring back a viewed card after the
  // last unviewed one was shown.
  while (!IsCancelled() && (nextSlotIdx != NONE || !unviewedIndexes.empty())) {
    if (nextSlotIdx == NONE) SetNext(*unviewedIndexes.begin());
    co_await AwaitNext();
    if (!IsCancelled()) co_await ShowNext();
  }
  // ShowNext doesn't wait for a card's exit, so the run waits here until the last leaving card is
  // gone.
  co_await Until([this] { return hidingSequences.empty(); }, GetToken());
  co_return true;
}

void CollectibleRedemptionListSequence::ShowTapHint() {
  const int views = VenzoPlayerPrefs::RedemptionContainerTapHintViews.GetValue();
  // The setting holds how many times the hint is still to be shown. At 1 the hint is shown and 0
  // is stored, so the next run hides it.
  if (views > 0) VenzoPlayerPrefs::RedemptionContainerTapHintViews.SetValue(views - 1);
  for (const Ref<SceneObject>& object : tapHintObjects) object.Show(views > 0);
}

// The user may choose another card while the next one loads.
Task<> CollectibleRedemptionListSequence::AwaitNext() {
  // nextSlotIdx is read anew at each check, so after another choice the wait is for the new card
  // and no longer for the former one.
  const auto isLoaded = [this] {
    return IsCancelled() || GetSlotSequence(nextSlotIdx)->AwaitLoading().IsDone();
  };
  // A card that is ready skips the loading screen, which would only flash up.
  if (isLoaded()) co_return;
  loadingScreen->ShowLoading();
  // Hides the loading screen on each way out of this coroutine, also if the wait throws.
  const OnExit hide([screen = loadingScreen] { screen.Try(&LoadingScreenController::Hide); });
  co_await Until(isLoaded);
}

// A card is shown until the user goes on. It then leaves while the next one comes.
Task<> CollectibleRedemptionListSequence::ShowNext() {
  // Clearing nextSlotIdx as it is taken lets a tap choose another card while this one is up.
  // Without a tap the loop falls back to the lowest unviewed index.
  const int index = currentSlotIdx = std::exchange(nextSlotIdx, NONE);
  const Presenter presenter = GetSlotSequence(index);
  // Only the first card starts the intro; later ones stop what still plays of it and of the
  // counter.
  if (firstLoopComplete)
    CancelMembers({introAction, collectibleCounterAction});
  else
    Begin(introAction);
  PrepareAhead();

  // With 3 cards in order this is true for 0 and 1 and false for 2. It is also false for a card
  // brought back after all were viewed.
  presenter->SetToShow(index < int(collectibleModels.size()) - 1 && !unviewedIndexes.empty());
  co_await ExecuteMember(presenter);
  if (IsCancelled()) co_return;

  if (newTracker && newTracker->ClearNew(collectibleModels[index]->GetId())) newAction->Cancel();
  // Normally OnCollectibleShown has done this already. A card that ended before its face was seen
  // is marked here, or the loop would pick it again.
  MarkAsViewed(index);
  GetVisibleSlot(index).Try(&CollectibleRedemptionSlot::SetSelected, false);
  // This has to be cleared before HideSlot takes the presenter out of the map, or a tap in between
  // would make Iterate clone a new one for this index.
  currentSlotIdx = NONE;
  firstLoopComplete = true;
  Begin(leaveAction);
  Forget(HideSlot(index));
}

void CollectibleRedemptionListSequence::OnCollectibleShown(int index) {
  // Read before MarkAsViewed erases the index, so that the counter plays for a card's first
  // showing and not when it is brought back.
  const bool wasUnviewed = unviewedIndexes.contains(index);
  MarkAsViewed(index);
  const std::shared_ptr<CollectibleModel>& model = collectibleModels[index];
  if (shownCardEvaluator) Forget(shownCardEvaluator->Evaluate(model));
  if (newTracker && newTracker->IsNew(model->GetId())) Begin(newAction);
  if (firstLoopComplete || playRevealOnFirst) Begin(revealAction);
  if (wasUnviewed && (firstLoopComplete || playCounterOnFirst)) Begin(collectibleCounterAction);
  GetVisibleSlot(index).Try(&CollectibleRedemptionSlot::SetSelected, index == currentSlotIdx);
}

void CollectibleRedemptionListSequence::MarkAsViewed(int index) {
  // An index that was viewed before ends here, so its cell turns over only once.
  if (unviewedIndexes.erase(index) == 0) return;
  GetVisibleSlot(index).Try(&CollectibleRedemptionSlot::TurnOver);
  RefreshCounter();
}

void CollectibleRedemptionListSequence::RefreshCounter() {
  const std::string left = std::to_string(unviewedIndexes.size());
  collectibleCounter.Try(&Text::SetText, left);
  collectibleCounterSetter.Try(&SequenceActionTextSetter::SetTarget, left);
  for (const Ref<SceneObject>& object : unviewedObjects) object.Show(!unviewedIndexes.empty());
}

void CollectibleRedemptionListSequence::Begin(const Ref<SequenceAction>& action) {
  Forget(ExecuteMember(action));
}

// A tap hurries the card that is shown. Between two cards there is nothing to hurry: the run goes on by
// itself.
bool CollectibleRedemptionListSequence::Iterate() {
  if (IsCancelled()) return SequenceAction::Iterate();
  if (currentSlotIdx != NONE) GetSlotSequence(currentSlotIdx)->Iterate();
  return true;
}

void CollectibleRedemptionListSequence::CancelInternal() {
  std::vector<Ref<SequenceAction>> running{introAction, revealAction, collectibleCounterAction, newAction};
  // A presenter is in one of two containers: shown and prepared ones in this map, leaving ones in
  // hidingSequences.
  for (const auto& [index, presenter] : slotSequences) running.push_back(presenter);
  running.insert(running.end(), hidingSequences.begin(), hidingSequences.end());
  CancelMembers(running);
}

void CollectibleRedemptionListSequence::Cleanup() {
  SequenceAction::Cleanup();
  loadingScreen.Try(&LoadingScreenController::Hide);
  autoScrollView.Try(&AutoScrollView::Clear);
  unviewedIndexes.clear();
  currentSlotIdx = nextSlotIdx = NONE;
  for (const auto& [index, presenter] : std::exchange(slotSequences, {})) Discard(presenter);
  // The list is emptied before its presenters are discarded. A HideSlot that resumes later then
  // finds nothing to erase and doesn't discard its presenter again.
  for (const Presenter& presenter : std::exchange(hidingSequences, {})) Discard(presenter);
  propertyGroup.Try(&EvaluatorGroup::Cleanup);
  shownCardEvaluator.Try(&EvaluatorGroup::Cleanup);
}

// ---- The large cards

static bool WantsOwnCelebrations() {
  const Ref<AdjustableVisualManager> visuals = AdjustableVisualManager::Instance();
  return visuals && visuals->GetValue(AdjustableVisualManager::KeyType::CollectibleRedemptionFX);
}

void CollectibleRedemptionListSequence::SetNext(int index) {
  const int former = std::exchange(nextSlotIdx, index);
  if (former == index) return;
  // Makes the presenter now if there is none yet, so that its card is loading by the time
  // AwaitNext looks at it.
  GetSlotSequence(index);
  autoScrollView->ScrollToIndex(index);
  autoScrollView->Halt();
  // A viewed card that was chosen and then given up for another won't come up by itself, so its
  // presenter goes. An unviewed one stays ready for its turn.
  if (former != NONE && !unviewedIndexes.contains(former)) Discard(slotSequences.extract(former).mapped());
}

void CollectibleRedemptionListSequence::PrepareAhead() {
  int prepared = 0;
  for (const int index : unviewedIndexes) {
    // Presenters that exist already count too: while unviewed card 0 is about to be shown, cards 0
    // to 3 are the four.
    if (prepared++ == MAX_SLOT_SEQUENCE_COUNT) return;
    GetSlotSequence(index);
  }
}

CollectibleRedemptionListSequence::Presenter CollectibleRedemptionListSequence::GetSlotSequence(int index) {
  if (const auto ready = slotSequences.find(index); ready != slotSequences.end()) return ready->second;
  const Presenter presenter = slotSequences[index] = Clone(slotSequenceTemplate);
  presenter.Show(true);
  // Only a card that is still unviewed may have its own celebration, so one that is brought back
  // goes without.
  const bool hasOwnCelebration = unviewedIndexes.contains(index) && WantsOwnCelebrations();
  presenter->Init(collectibleModels[index], layeredScene, !hasOwnCelebration,
                  {this, [this, index] { OnCollectibleShown(index); }});
  return presenter;
}

Task<> CollectibleRedemptionListSequence::HideSlot(int index) {
  // Taking the presenter out of the map frees the index: if the card is chosen again while it
  // leaves, GetSlotSequence makes a fresh one.
  const Presenter presenter = slotSequences.extract(index).mapped();
  hidingSequences.push_back(presenter);
  presenter->SetToHide();
  co_await ExecuteMember(presenter);
  if (std::erase(hidingSequences, presenter) > 0) Discard(presenter);
}

void CollectibleRedemptionListSequence::Discard(Presenter presenter) {
  presenter.Try(&CollectibleRedemptionSlotSequence::Cleanup);
  presenter.Destroy();
}

void CollectibleRedemptionListSequence::PrintSlotSequenceCache() const {
  std::vector<int> indexes;
  for (const auto& [index, presenter] : slotSequences) indexes.push_back(index);
  AppLog::LogWarning(fmt::format("SS: [{}]", fmt::join(indexes, ", ")));
}

// ---- The strip

void CollectibleRedemptionListSequence::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const Ref<CollectibleRedemptionSlot> slot = cell->Find<CollectibleRedemptionSlot>();
  if (!slot) return;
  // A cell can be added in the middle of the run, so its state is taken from the run's indexes.
  const bool isViewed = !unviewedIndexes.contains(index);
  slot->Init(collectibleModels[index], {this, [this, index] { OnSlotClicked(index); }});
  slot->SetViewed(isViewed);
  // The current card's cell isn't selected until its face is seen; OnCollectibleShown does that
  // then.
  slot->SetSelected(isViewed && index == currentSlotIdx);
  visibleSlots[index] = slot;
}

void CollectibleRedemptionListSequence::OnCellRemovded(const Ref<ScrollCell>& cell, int index) {
  const Ref<CollectibleRedemptionSlot> slot = cell->Find<CollectibleRedemptionSlot>();
  slot.Try(&CollectibleRedemptionSlot::Cleanup);
  // If another cell has taken over this index meanwhile, its entry has to stay.
  if (GetVisibleSlot(index) == slot) visibleSlots.erase(index);
}

Ref<CollectibleRedemptionSlot> CollectibleRedemptionListSequence::GetVisibleSlot(int index) const {
  const auto found = visibleSlots.find(index);
  return found == visibleSlots.end() ? nullptr : found->second;
}

void CollectibleRedemptionListSequence::OnSlotClicked(int index) {
  if (index == currentSlotIdx) return GetSlotSequence(index)->FlipCollectible(false);
  // Only a viewed card can be chosen out of order. The call below then hurries the current card,
  // so that the loop gets to the choice.
  if (!unviewedIndexes.contains(index)) SetNext(index);
  Iterate();
}

Task<TaskResult> CollectibleRedemptionListPropertyField::SetValue(PropertyValue value) {
  const auto container = value.As<ContainerRedemptionSequenceData>();
  if (!container) co_return TaskResult{false, "Invalid list of CollectibleModels"};
  // The field's result waits for Init, and so for the container's own evaluators, but not for the
  // cards to load.
  co_await list->Init(container);
  co_return TaskResult{true};
}

void CollectibleRedemptionListPropertyField::Cleanup() {
  list.Try(&CollectibleRedemptionListSequence::Cleanup);
  PropertyField::Cleanup();
}
}  // namespace Corvid
