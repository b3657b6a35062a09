// CollectibleRedemptionListSequence: reveals the cards of one container, large and one at a time, above a
// strip of them all. A tap goes on; one on a revealed card's cell brings that back, or flips it if it is the
// one shown.
#pragma once
#include <map>
#include <set>

#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class AutoScrollView;
class CollectibleModel;
class CollectibleRedemptionSlot;
class CollectibleRedemptionSlotSequence;
class ContainerRedemptionSequenceData;
class EvaluatorGroup;
class LayeredScene;
class LoadingScreenController;
class NewCollectibleTracker;
class ScrollCell;
class SequenceActionTextSetter;

class CollectibleRedemptionListSequence final : public SequenceAction {
 public:
  static constexpr int MAX_SLOT_SEQUENCE_COUNT = 4;  // large cards that are got ready ahead

  Task<> Init(std::shared_ptr<ContainerRedemptionSequenceData> data);
  // Writes into the log which cards are ready.
  void PrintSlotSequenceCache() const;

  bool Iterate() override;
  void Cleanup() override;
  void OnCreated() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  using Presenter = Ref<CollectibleRedemptionSlotSequence>;
  static constexpr int NONE = -1;

  void ShowTapHint();
  Task<> AwaitNext();
  Task<> ShowNext();
  void OnCollectibleShown(int index);
  void MarkAsViewed(int index);
  void RefreshCounter();
  static void Begin(const Ref<SequenceAction>& action);

  void SetNext(int index);
  void PrepareAhead();
  Presenter GetSlotSequence(int index);
  Task<> HideSlot(int index);
  static void Discard(Presenter presenter);

  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemovded(const Ref<ScrollCell>& cell, int index);
  void OnSlotClicked(int index);
  Ref<CollectibleRedemptionSlot> GetVisibleSlot(int index) const;

  Presenter slotSequenceTemplate;
  Ref<AutoScrollView> autoScrollView;
  Ref<Button> scrollButton;
  Ref<LoadingScreenController> loadingScreen;
  Ref<SequenceAction> newAction;  // plays until it is cancelled
  // All of these may be unset.
  Ref<EvaluatorGroup> propertyGroup;              // takes the container
  Ref<EvaluatorGroup> shownCardEvaluator;         // takes each card as its face is seen
  Ref<SequenceAction> introAction;                // plays with the first card
  Ref<SequenceAction> revealAction, leaveAction;  // play when a card's face is seen, and when the card goes
  Ref<SequenceAction> collectibleCounterAction;
  Ref<SequenceActionTextSetter> collectibleCounterSetter;
  Ref<Text> collectibleCounter;
  std::vector<Ref<SceneObject>> tapHintObjects;
  std::vector<Ref<SceneObject>> unviewedObjects;  // shown while cards are left
  bool playRevealOnFirst = false, playCounterOnFirst = false;

  std::vector<std::shared_ptr<CollectibleModel>> collectibleModels;
  std::shared_ptr<NewCollectibleTracker> newTracker;
  Ref<LayeredScene> layeredScene;
  std::set<int> unviewedIndexes;
  int currentSlotIdx = NONE, nextSlotIdx = NONE;
  std::map<int, Presenter> slotSequences;  // the large card that is shown, and those that are ready
  std::vector<Presenter> hidingSequences;
  std::map<int, Ref<CollectibleRedemptionSlot>> visibleSlots;
  bool firstLoopComplete = false;
};

// Takes the record of a container.
class CollectibleRedemptionListPropertyField final : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;

 private:
  Ref<CollectibleRedemptionListSequence> list;
};
}  // namespace Corvid
