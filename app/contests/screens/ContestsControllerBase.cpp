/*
 * Gives contest screens their service, their handling of failures and the timing of their updates.
 * An answer goes through CheckUpdate, which tells of a failure and schedules another try, and then
 * usually through FollowContest, which tells what has become of the contest. Where a popup is
 * shown, its close handler carries on, by restarting the updates or by leaving the screen.
 */
#include "app/contests/screens/ContestsControllerBase.h"

#include <fmt/ranges.h>

#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ServiceLocator.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupData.h"
#include "engine/base/TypeName.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
void ContestsControllerBase::OnScreenCreated() {
  // Overrides have to call this before they use the service. It overwrites the member, so a
  // service given to Init lasts only if Init is called afterwards.
  contestsService = ServiceLocator::GetContestsService();
}

void ContestsControllerBase::Init(Ref<IContestsService> service, Ref<PopupManager> popups,
                                  Ref<ProfileManager> profiles) {
  ScreenControllerBase::Init(popups, profiles);
  contestsService = service;
}

void ContestsControllerBase::TrackContestEvent(const char* eventKey, const std::string& contestId,
                                               const AnalyticsManager::Pairs& further) {
  AnalyticsManager::Pairs pairs{AnalyticsConstants::CONTEST_ID, contestId};
  pairs.insert(pairs.end(), further.begin(), further.end());
  AnalyticsManager::TrackEvent(eventKey, pairs);
}

// ---- Cards

void ContestsControllerBase::ShowCardDetails(const std::string& cardId) {
  if (!cardId.empty())
    Forget(ShowCollectibleDetailsAsync({cardId}, 0, CollectibleDetailModeData::Contests, {}));
}

void ContestsControllerBase::ShowCardDetails(const std::vector<IContestSlotInfo>& slots,
                                             const IContestSlotInfo& slot) {
  if (!slot.IsAssigned()) return;
  std::vector<std::string> cardIds;
  int startIndex = 0;
  for (const IContestSlotInfo& other : slots) {
    if (!other.IsAssigned()) continue;
    // The index counts assigned slots, not all of them. For a card, an empty slot and a second
    // card, choosing the last gives 1, not 2. It stays 0 if the slot isn't in the list.
    if (other.Id == slot.Id) startIndex = int(cardIds.size());
    cardIds.push_back(other.AssignedCardId);
  }
  Forget(ShowCollectibleDetailsAsync(cardIds, startIndex, CollectibleDetailModeData::Contests, {}));
}

Task<std::optional<CollectiblesById>> ContestsControllerBase::GetCollectibleDetailsAsync(
    std::vector<std::string> collectiblesIDs, std::stop_token cancellationToken, std::string /*cacheTag*/,
    std::string /*search*/) {
  // Built before the ids are moved into the request below. The ids a and b read as 'a', 'b' in it.
  const std::string action =
      fmt::format("load data to show CDV for cards with '{}' ID", fmt::join(collectiblesIDs, "', '"));
  auto result = co_await contestsService->GetCardsInfo(std::move(collectiblesIDs), false, cancellationToken);
  // A stopped request ends without a message. For other failures CheckError has dealt with the
  // message, so the caller just gets no value.
  if (cancellationToken.stop_requested() || !CheckError(result, action)) co_return std::nullopt;
  if (!result.Value.empty()) co_return std::move(result.Value);
  // Success without a single card is treated as a failure, so the caller gets either some cards or
  // nothing.
  ShowError(CardsInfoResultCode::UNKNOWN_ERROR,
            fmt::format("{} failed to {} because of unknown error", TypeName(*this), action));
  co_return std::nullopt;
}

// ---- What there is to tell

bool ContestsControllerBase::CheckUpdate(const std::string& failure, const std::string& action) {
  using Result = ServiceResult<bool, GeneralResponseCode>;
  // Wraps the text in a result, so that the call goes to the template overload and not back here.
  // Its rules on retries and on telling the user once then hold for this failure too.
  return CheckUpdate(failure.empty() ? Result{true, GeneralResponseCode::SUCCESS}
                                     : Result{false, GeneralResponseCode::UNKNOWN_ERROR, failure},
                     action);
}

void ContestsControllerBase::FollowContest(ContestProgress& progress,
                                           const std::shared_ptr<const IContestInfo>& contest,
                                           ContestRewardState rewardState, const char* endedMessageTerm) {
  // Without a contest the progress is forgotten, so that one which turns up later isn't compared
  // with old data.
  if (contest)
    UpdateAtStart({contest->Time});
  else
    progress.Reset();
  // An answer without a contest counts as no news, so the updates go on.
  switch (contest ? progress.Update(*contest, rewardState) : ContestNews::None) {
    case ContestNews::None:
      return RestartDelayedUpdateData(false);
    case ContestNews::Ended:
      return Tell("Contests/FINISHED", endedMessageTerm, [this] { RestartDelayedUpdateData(false); });
    case ContestNews::Cancelled:
      return TellCancelled([this] { NavigateBack(); });
  }
}

void ContestsControllerBase::UpdateAtStart(const std::vector<DateTime>& starts) {
  renewal.After(starts, {}, [this] { return UpdateUnlessPaused(); });
}

// A hidden screen is updated when it comes into view. An update sees to the next one itself when it fails.
Task<bool> ContestsControllerBase::UpdateUnlessPaused() {
  // Visibility is tested before the pause, so a hidden screen answers true even while updates are
  // paused. False means that the screen is in view but paused, and no update was started.
  if (!IsCanvasVisible()) co_return true;
  if (AreUpdatesPaused()) co_return false;
  StartUpdateData();
  co_return true;
}

void ContestsControllerBase::Tell(const char* titleTerm, const char* messageTerm, Action onClose) {
  ShowMessage(GeneralResponseErrorCode::UNKNOWN, TermLookup::Get(titleTerm), {}, TermLookup::Get(messageTerm),
              std::move(onClose));
}

// The servers have given the fee of a cancelled contest back, so the wallet is refreshed.
void ContestsControllerBase::TellCancelled(Action onClose) {
  // The refresh isn't awaited, so the popup doesn't wait for the wallet.
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
  Tell("Contests/CANCELED", "Contests/MSG_CONTEST_IS_CANCELED", std::move(onClose));
}

void ContestsControllerBase::TellNoEntry(DetailedJoinedContestsResultCode code) {
  // CheckEntry calls this for NOT_EXISTS and NOT_JOINED, so whatever isn't the first can be worded
  // as not joined. No update is scheduled, since closing the message leaves the screen.
  const bool isUnknown = code == DetailedJoinedContestsResultCode::NOT_EXISTS;
  ShowError(
      code, {},
      TermLookup::Get(isUnknown ? "Contests/MSG_UNKNOWN_CONTEST" : "Contests/MSG_CONTEST_IS_NOT_JOINED"),
      [this] { NavigateBack(); });
}

void ContestsControllerBase::TellComingSoon() {
  // Confirming the popup schedules the next update afresh. On a hidden screen there is no popup,
  // and the update that CheckUpdate has already scheduled stands.
  if (IsCanvasVisible())
    InstantiateErrorPopup(
        {.message = TermLookup::Get("Common/Coming Soon"),
         .confirmCallback = Handler<void()>(this, [this] { RestartDelayedUpdateData(false); })});
}
}  // namespace Corvid
