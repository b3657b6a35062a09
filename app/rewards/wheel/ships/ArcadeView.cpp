/*
 * Presents an arcade as a series of steps that are set on the component. The calls of a normal
 * round each await one step through Play, which hands every step the same sequenceData, so the
 * index kept by RevealArcadeReward is still there for ShowSelectedCard. ResetScene and
 * DisableScene break in through PlayInstead and wait for nothing.
 */
#include "app/rewards/wheel/ships/ArcadeView.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/wheel/AttachPointItem.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ArcadeView, FIELD(Intro), FIELD(BeginAction), FIELD(RevealReward), FIELD(EndAction),
          FIELD(BeginRefresh), FIELD(EndRefresh), FIELD(SelectCard), FIELD(HideArcade),
          FIELD(CelebrateEarnedEnergy), FIELD(HideCelebration), FIELD(disableHighRes), BASE(ArcadeViewBase))

Task<> ArcadeView::Play(Ref<ArcadeSequenceStep> step) {
  // An unset step is over at once, so whoever awaits it goes straight on.
  if (step) co_await step->Play(sequenceData);
}

ArcadeView::Steps ArcadeView::GetSteps() const {
  return {{"Intro", Intro},
          {"BeginAction", BeginAction},
          {"RevealReward", RevealReward},
          {"EndAction", EndAction},
          {"BeginRefresh", BeginRefresh},
          {"EndRefresh", EndRefresh},
          {"SelectCard", SelectCard},
          {"HideArcade", HideArcade},
          {"CelebrateEarnedEnergy", CelebrateEarnedEnergy},
          {"HideCelebration", HideCelebration}};
}

Ref<ArcadeSequenceStep> ArcadeView::GetStep(const std::string& name) const {
  for (const auto& [known, step] : GetSteps())
    if (known == name) return step;
  return {};
}

// The running steps are cancelled: an animation that is cut short ends none, and a play would wait for ever.
void ArcadeView::PlayInstead(const Ref<ArcadeSequenceStep>& step) {
  ToggleInputBlocker(false);
  // Cancelling has to come first: it covers all the steps, the one about to be played too.
  for (const auto& [name, running] : GetSteps()) running.Try(&ArcadeSequenceStep::Cancel);
  Forget(Play(step));
}

void ArcadeView::ResetScene() {
  PlayInstead(Intro);
}

void ArcadeView::DisableScene() {
  PlayInstead(HideArcade);
}

Task<> ArcadeView::RevealArcadeReward(int index) {
  sequenceData.rewardId = index;
  if (index >= 0 && index < GetNumberOfPrizes()) co_return co_await Play(RevealReward);
  AppLog::LogError("prizeIndex out of range when revealing prize: index = " + std::to_string(index));
}

// The ship has brought the card to the front, where it is drawn sharper.
Task<> ArcadeView::ShowSelectedCard(std::shared_ptr<CollectibleModel> card) {
  // The place is found by the index of the last reveal, so the reveal has to come before this.
  if (const auto place = GetAttachPoint(sequenceData.rewardId); place && !disableHighRes)
    place->SetImage(PrizeType::Cards, card, TemplateSize::Normal);
  co_await Play(SelectCard);
}
}  // namespace Corvid
