/*
 * Holds the named steps of an arcade scene and plays them with one shared sequenceData.
 * RevealArcadeReward stores the index of the reward there, and ShowSelectedCard later reads it to
 * find the place of the card. GetStep gives the steps out by name, so that animations can end
 * them.
 */
#include "app/contests/arcade/ships/ArcadeView.h"

#include "app/contests/arcade/AttachPointItem.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ArcadeView, FIELD(Intro), FIELD(BeginAction), FIELD(RevealReward), FIELD(EndAction),
          FIELD(BeginRefresh), FIELD(EndRefresh), FIELD(SelectCard), FIELD(HideArcade),
          FIELD(CelebrateEarnedEnergy), FIELD(HideCelebration), FIELD(disableHighRes), BASE(ArcadeViewBase))

Task<> ArcadeView::Play(Ref<ArcadeSequenceStep> step) {
  // A step that isn't assigned counts as finished at once, so a scene may leave some out.
  if (step) co_await step->Play(sequenceData);
}

Ref<ArcadeSequenceStep> ArcadeView::GetStep(const std::string& name) const {
  // These strings are what callers of GetStep pass, so a renamed field must keep its string or its
  // callers must change too.
  const std::pair<std::string_view, Ref<ArcadeSequenceStep>> steps[] = {
      {"Intro", Intro},
      {"BeginAction", BeginAction},
      {"RevealReward", RevealReward},
      {"EndAction", EndAction},
      {"BeginRefresh", BeginRefresh},
      {"EndRefresh", EndRefresh},
      {"SelectCard", SelectCard},
      {"HideArcade", HideArcade},
      {"CelebrateEarnedEnergy", CelebrateEarnedEnergy},
      {"HideCelebration", HideCelebration}};
  for (const auto& [known, step] : steps)
    if (known == name) return step;
  return {};
}

void ArcadeView::ResetScene() {
  ToggleInputBlocker(false);
  // The intro is started but not awaited; input is unblocked before it plays.
  Forget(Play(Intro));
}

void ArcadeView::DisableScene() {
  ToggleInputBlocker(false);
  Forget(Play(HideArcade));
}

Task<> ArcadeView::RevealArcadeReward(int index) {
  // Must be set before the step plays, because the step is handed sequenceData and may choose its
  // animation by rewardId.
  sequenceData.rewardId = index;
  return Play(RevealReward);
}

// The ship has brought it to the front: there it is drawn sharper.
Task<> ArcadeView::ShowSelectedCard(std::shared_ptr<CollectibleModel> card) {
  // Relies on the index left by RevealArcadeReward. The image is set before SelectCard starts;
  // without a place, or with disableHighRes, the step plays with the image as it was.
  if (const auto place = GetAttachPoint(sequenceData.rewardId); place && !disableHighRes)
    place->SetImage(PrizeType::Cards, card, TemplateSize::Normal);
  co_await Play(SelectCard);
}
}  // namespace Corvid
