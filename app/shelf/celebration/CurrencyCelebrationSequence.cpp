/*
 * Presents coins and then gems, each as one group of timelines on the stage. The data asks for a
 * group only when its amount is above zero, and PlayNextGroup walks groupOrder and passes over
 * what was not generated. A group that plays out and a group that is skipped both go through Skip,
 * which closes the stage and leads back to PlayNextGroup until no group is left and the run
 * completes.
 */
#include "app/shelf/celebration/CurrencyCelebrationSequence.h"

#include "app/ui/formatting/RichTextExtensions.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(CurrencyCelebrationSequence, BASE(CelebrationSequence))
RECORD(CurrencyAnimatedData, FIELD(duration), FIELD(easing), FIELD(startValue))
COMPONENT(CurrencyCelebrationView, FIELD(amountText), FIELD(currencyAnimationValues), METHOD(SetAmount),
          METHOD(AnimateAmount))

CurrencyCelebrationData::CurrencyCelebrationData(int coins, int gems, const std::string& theme)
    : Coins(coins), Gems(gems) {
  using Sequence = CurrencyCelebrationSequence;
  const DirectorSetGroupData group = Sequence::StagedGroup(theme, {Sequence::DIRECTOR_SET_KEY});
  // With 50 coins and 0 gems only the coin group is entered, so no gem timelines are generated.
  if (coins > 0) DirectorySetGroups[Sequence::COIN_GROUP_KEY] = group;
  if (gems > 0) DirectorySetGroups[Sequence::GEM_GROUP_KEY] = group;
}

void CurrencyCelebrationSequence::Init(std::shared_ptr<DirectorSetSequenceData> data,
                                       Handler<void()> completeCb, Handler<void()> iterateCb) {
  Reset();
  // Must be set before the base Init, which generates the views and so calls ViewAdded, where the
  // amounts are read. Data of another kind becomes null here: nothing is generated, and Play
  // completes at once.
  currencyData = std::dynamic_pointer_cast<CurrencyCelebrationData>(data);
  DirectorSetSequence::Init(currencyData, std::move(completeCb), std::move(iterateCb));
}

void CurrencyCelebrationSequence::Reset() {
  currencyData = nullptr;
  isOpen = false;
  DirectorSetSequence::Reset();
}

void CurrencyCelebrationSequence::ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                                            const std::string&) {
  view->Get<CurrencyCelebrationView>().Try(&CurrencyCelebrationView::SetAmount, groupKey == COIN_GROUP_KEY
                                                                                    ? currencyData->Coins
                                                                                    : currencyData->Gems);
}

void CurrencyCelebrationSequence::Play() {
  sequenceIndex = -1;
  PlayNextGroup();
}

void CurrencyCelebrationSequence::PlayNextGroup() {
  // With gems only, index 0 is passed over, index 1 plays, and the call after its closing reaches
  // 2 and completes.
  while (++sequenceIndex < std::ssize(groupOrder)) {
    const std::string group = groupOrder[sequenceIndex];
    if (!playableSets.contains(group)) continue;
    isOpen = true;
    onIterate();
    OpenStage(group);
    // Skip is also the callback for the end of the set, so a natural end closes the group as a
    // skip does.
    return PlaySet(group, DIRECTOR_SET_KEY, {this, &CurrencyCelebrationSequence::Skip});
  }
  Complete();
}

void CurrencyCelebrationSequence::Skip() {
  // Only the first call for an open group gets through, so closing can't start twice. It also
  // keeps the index -1 of an idle sequence away from groupOrder.
  if (!std::exchange(isOpen, false)) return;
  const std::string group = groupOrder[sequenceIndex];
  StopDirectors(group, {BG_OPEN_KEY, CAMERA_IN_KEY, DIRECTOR_SET_KEY});
  PlayBoth(group, BG_CLOSE_KEY, CAMERA_OUT_KEY, {this, &CurrencyCelebrationSequence::PlayNextGroup});
}

void CurrencyCelebrationView::SetAmount(int amount) {
  // A count still running would overwrite the new amount.
  counting.Stop();
  targetAmount = amount;
  ShowAmount(amount);
}

Task<> CurrencyCelebrationView::Count() {
  const auto [seconds, easing, start] = currencyAnimationValues;
  // From 0 to 200, a share of 0.25 shows 50. At share 1 std::lerp yields exactly the target.
  co_await Animate(seconds, easing, [this, start](double share) {
    ShowAmount(int(std::lround(std::lerp(double(start), double(targetAmount), share))));
  });
}

void CurrencyCelebrationView::ShowAmount(int amount) {
  RichTextExtensions::SetTextWithEvent(amountText, std::to_string(amount));
}
}  // namespace Corvid
