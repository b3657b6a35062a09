// JoinedContestView: an entry of the user's in the list of them. It shows how that stands and its lineup, or,
// once the contest is over, what it has won.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleModel;
class CompletedContestRewardView;
class ContestLineupSlotsView;
class ContestTitleView;
class JoinedContestInfoView;

// Maps a contest state to the term for its name. States may be missing or occur twice:
// GetStateText takes the last match and falls back on the enum's name.
struct ContestStateNaming {
  ContestState Type = ContestState::UNKNOWN;
  std::string Name;  // a term
};

class JoinedContestView final : public Component {
 public:
  using Contest = std::shared_ptr<const IJoinedContestInfo>;

  // Each is raised by the button of the same purpose, with the entry that is shown at the time of
  // the press.
  Engine::Event<Contest> SeeLineupSelected, EditLineupSelected, SeeEligibleCardsSelected, SeeScheduleSelected,
      SeePrizesSelected, SeeScoringSelected, SeeStandingsSelected, FeedSelected, InviteFriendSelected,
      SeeDetailsSelected;
  // Both buttons of the reward view end up here, the one to claim as well as the one to close.
  Engine::Event<Contest> CloseContestSelected;
  Engine::Event<Contest, IContestSlotInfo> SlotCardClicked;

  using Component::Show;
  // Needs an entry that isn't null, and may be called again to show another one in the same view.
  void Show(Contest contest);

  void OnCreated() override;

 private:
  // Reads nothing but data and the clock-dependent state of the entry, so it can run again at any
  // time after Show.
  void UpdateView();
  std::string GetStateText(ContestState state) const;
  void RestartDelayedUpdateView();
  void OnCloseContestSelected() { CloseContestSelected.Raise(data); }
  void OnLineupSlotCardClicked(const IContestSlotInfo& slot, const std::shared_ptr<CollectibleModel>& card);

  std::vector<Ref<Button>> seeLineupButtons, seeStandingsButtons;
  Ref<Button> editLineupButton, seeEligibleCardsButton, seeScheduleButton, seePrizesButton, seeScoringButton,
      feedCardsButton, inviteFriendButton, seeDetailsButton;
  Ref<ContestLineupSlotsView> contestLineupSlotsView;
  Ref<CompletedContestRewardView> completedContestRewardView;
  Ref<ContestTitleView> contestTitleView;
  Ref<JoinedContestInfoView> contestInfoView;
  Color completedColorTint{0.35F, 0.35F, 0.35F, 1};  // over the lineup of one whose prize was claimed
  std::vector<Ref<SceneObject>> objectsToShowOnFinal, objectsToHideOnFinal;
  Ref<Text> playerCountText, contestStateText;
  // In the templates {0} is the translated contestStateTerm and {1} the name of the state.
  std::string liveContestStateTemplate = "{0}: <#80993B>{1}</color>",
              completedContestStateTemplate = "{0}: <#595959>{1}</color>", contestStateTerm = "Common/STATUS";
  std::vector<ContestStateNaming> contestStatesNames;

  // Null until the first Show. The buttons raise their events with whatever is held here.
  Contest data;
  Countdown delayedUpdate{this};
};
}  // namespace Corvid
