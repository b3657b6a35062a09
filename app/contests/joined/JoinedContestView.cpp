/*
 * Shows one entry of the user's and turns presses on it into events that carry that entry. Show
 * stores the entry, and UpdateView derives everything visible from it: a claimable entry shows its
 * reward, any other shows its state and lineup. A countdown may run UpdateView again at the start
 * of the contest, without a new call of Show. What a press leads to is up to the listeners of the
 * events.
 */
#include "app/contests/joined/JoinedContestView.h"

#include "app/contests/info/ContestTitleView.h"
#include "app/contests/joined/CompletedContestRewardView.h"
#include "app/contests/lineup/ContestLineupSlotsView.h"
#include "app/contests/screens/JoinedContestInfoView.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ServiceLocator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(ContestStateNaming, FIELD(Type, "type"), FIELD(Name, "name"))
COMPONENT(JoinedContestView, FIELD(seeLineupButtons), FIELD(seeStandingsButtons), FIELD(editLineupButton),
          FIELD(seeEligibleCardsButton), FIELD(seeScheduleButton), FIELD(seePrizesButton),
          FIELD(seeScoringButton), FIELD(feedCardsButton), FIELD(inviteFriendButton), FIELD(seeDetailsButton),
          FIELD(contestLineupSlotsView), FIELD(completedContestRewardView), FIELD(contestTitleView),
          FIELD(contestInfoView), FIELD(completedColorTint), FIELD(objectsToShowOnFinal),
          FIELD(objectsToHideOnFinal), FIELD(playerCountText), FIELD(contestStateText),
          FIELD(liveContestStateTemplate), FIELD(completedContestStateTemplate), FIELD(contestStateTerm),
          FIELD(contestStatesNames))

void JoinedContestView::OnCreated() {
  Check(contestTitleView, "contestTitleView");
  Check(contestInfoView, "contestInfoView");
  Check(playerCountText, "playerCountText");
  Check(contestStateText, "contestStateText");
  using Self = JoinedContestView;
  // Ties a button to one of the events through a pointer to member. The entry is read at the press
  // and not here, where there is none yet, so a view that is filled again passes on its present
  // entry.
  const auto pass = [this](const Ref<Button>& button, const char* field,
                           Engine::Event<Contest> Self::* event) {
    if (Check(button, field)) button->Clicked.Add(this, [this, event] { (this->*event).Raise(data); });
  };
  for (const Ref<Button>& button : seeLineupButtons)
    pass(button, "seeLineupButtons", &Self::SeeLineupSelected);
  for (const Ref<Button>& button : seeStandingsButtons)
    pass(button, "seeStandingsButtons", &Self::SeeStandingsSelected);
  pass(editLineupButton, "editLineupButton", &Self::EditLineupSelected);
  pass(seeEligibleCardsButton, "seeEligibleCardsButton", &Self::SeeEligibleCardsSelected);
  pass(seeScheduleButton, "seeScheduleButton", &Self::SeeScheduleSelected);
  pass(seePrizesButton, "seePrizesButton", &Self::SeePrizesSelected);
  pass(seeScoringButton, "seeScoringButton", &Self::SeeScoringSelected);
  pass(feedCardsButton, "feedCardsButton", &Self::FeedSelected);
  pass(inviteFriendButton, "inviteFriendButton", &Self::InviteFriendSelected);
  pass(seeDetailsButton, "seeDetailsButton", &Self::SeeDetailsSelected);
  if (Check(contestLineupSlotsView, "contestLineupSlotsView"))
    Listen(contestLineupSlotsView->CardClicked, &Self::OnLineupSlotCardClicked);
  if (Check(completedContestRewardView, "completedContestRewardView"))
    Listen(completedContestRewardView->CloseContestSelected, &Self::OnCloseContestSelected);
}

// The entry must not be null, nor its ContestDefinition, as both are dereferenced at once. It is
// stored before the two calls at the end, which read it from data.
void JoinedContestView::Show(Contest contest) {
  Component::Show(true);
  EnsureCreated();
  data = std::move(contest);
  GetObject()->StandFor(data->InstanceId);
  UpdateView();
  RestartDelayedUpdateView();
}

void JoinedContestView::UpdateView() {
  const IContestInfo& contest = *data->ContestDefinition;
  const bool isClaimable = data->RewardState == ContestRewardState::CLAIMABLE;
  const bool isClaimed = data->RewardState == ContestRewardState::CLAIMED;
  if (contestTitleView) contestTitleView->Show(data->ContestDefinition, isClaimed);
  playerCountText.Try(&Text::SetText, std::to_string(contest.PlayerCount));
  // This depends on the time as well as on the entry, which is why the countdown runs the whole
  // update again.
  editLineupButton.Try(&Button::SetInteractable, data->IsLineupEditable());
  feedCardsButton.Show(contest.HasComments);
  // Claimable and claimed entries both count as final here, though further down only the claimable
  // one gives up its lineup for the reward.
  for (const Ref<SceneObject>& object : objectsToShowOnFinal) object.Show(isClaimable || isClaimed);
  for (const Ref<SceneObject>& object : objectsToHideOnFinal) object.Show(!isClaimable && !isClaimed);

  contestInfoView.Show(!isClaimable);
  contestStateText.Show(!isClaimable);
  contestLineupSlotsView.Show(!isClaimable);
  if (isClaimable) {
    if (completedContestRewardView) completedContestRewardView->Show(data->MyReward);
    // The info, state and lineup views were hidden above, so they are left with their old content;
    // a later update fills them before it matters.
    return;
  }
  // Hiding also makes the reward view forget its reward, so the next claimable entry in this view
  // fills the panel anew.
  completedContestRewardView.Try(&CompletedContestRewardView::Hide);
  if (contestInfoView) contestInfoView->Show(*data);
  contestStateText.Try(&Text::SetText, GetStateText(contest.State));
  if (contestLineupSlotsView)
    contestLineupSlotsView->Show(data->LineupSlots, ContestLineupSlotsViewState::UNSELECTABLE, {}, {},
                                 isClaimed ? std::optional(completedColorTint) : std::nullopt);
}

std::string JoinedContestView::GetStateText(ContestState state) const {
  // The search runs from the back, so of several entries for one state the last one counts.
  const auto naming = std::find_if(contestStatesNames.rbegin(), contestStatesNames.rend(),
                                   [state](const ContestStateNaming& one) { return one.Type == state; });
  // A state without an entry shows the name of its enum value, which is not translated.
  const std::string name =
      naming == contestStatesNames.rend() ? EnumName(state) : TermLookup::Get(naming->Name);
  // The order of the enum decides: states before FINAL take the live template, FINAL and later
  // ones the completed one. If the terms read "Status" and "Live", the first gives "Status:
  // <#80993B>Live</color>".
  return Format(state < ContestState::FINAL ? liveContestStateTemplate : completedContestStateTemplate,
                TermLookup::Get(contestStateTerm), name);
}

// The start of a quick-play contest closes its lineup, so the view is updated at that time.
void JoinedContestView::RestartDelayedUpdateView() {
  static constexpr double MOST_SECONDS = 900;
  // A countdown for the entry shown before must end, even if the new one needs none.
  delayedUpdate.Stop();
  const IContestInfo& contest = *data->ContestDefinition;
  if (contest.IsStarted() || contest.GetCardsSwappingType() != ContestCardsSwappingType::QUICKPLAY) return;
  const double delay = (contest.Time - ServiceLocator::GetDateTimeProvider().UtcNow()).TotalSeconds();
  // A contest that starts in 600 seconds gets a countdown. One that starts in 1200 gets none, and
  // nothing here sets one later unless Show is called again.
  if (delay < MOST_SECONDS) delayedUpdate.Until(contest.Time, {}, [this] { UpdateView(); });
}

void JoinedContestView::OnLineupSlotCardClicked(const IContestSlotInfo& slot,
                                                const std::shared_ptr<CollectibleModel>&) {
  // A press on an empty slot is dropped, so listeners can rely on an assigned slot.
  if (slot.IsAssigned()) SlotCardClicked.Raise(data, slot);
}
}  // namespace Corvid
