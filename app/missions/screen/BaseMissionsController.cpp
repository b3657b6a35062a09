/*
 * Runs the cycle of fetching, showing and claiming for a missions' screen. Refresh marks the
 * manager's missions as dirty and fetches; the answer arrives through MissionsUpdated in Receive,
 * which passes it to OnMissionsReceived. A successful claim leads back to Refresh, and so does
 * confirming the popup of a failed one. hasMissions decides whether waiting and failing take over
 * the screen or leave the former list in view.
 */
#include "app/missions/screen/BaseMissionsController.h"

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/DeepLinkManager.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(BaseMissionsController, FIELD(loadingScreen), FIELD(refreshPanel), FIELD(failure), METHOD(Refresh))

void BaseMissionsController::OnEnabled() {
  const Ref<MissionManager> manager = MissionManager::Instance();
  ListenWhileEnabled(manager->PreMissionsUpdate, &BaseMissionsController::ShowLoading);
  ListenWhileEnabled(manager->MissionsUpdated, &BaseMissionsController::Receive);
  ListenWhileEnabled(refreshPanel->OnRefresh, &BaseMissionsController::Refresh);
}

void BaseMissionsController::OnDestroyed() {
  // Drops the cards kept under this screen's tag. The manager may be gone before the screen is.
  if (const auto cards = CollectibleManager::Instance()) cards->GetCache(COLLECTIBLES_CACHE_TAG)->Clear();
}

// ---- Fetching

void BaseMissionsController::Refresh() {
  ShowLoading();
  // Comes before the fetch, which is to find the mark already set.
  MissionManager::Instance()->MakeDirty();
  Forget(RefreshAsync());
}

// Missions that were fetched come through the manager's event.
Task<> BaseMissionsController::RefreshAsync() {
  if (co_await MissionManager::Instance()->GetMissionsAsync()) co_return;
  loadingScreen->Hide();
  // A failed refresh shows nothing when there is an older list to look at; only a first fetch that
  // fails does.
  failure.Show(!hasMissions);
}

// Missions that are shown stay until new ones come.
void BaseMissionsController::ShowLoading() {
  failure.Show(false);
  if (!hasMissions) loadingScreen->ShowDefault();
}

void BaseMissionsController::Receive(const Missions& missions) {
  // Says that an answer came, not that it held anything: an empty list counts too.
  hasMissions = true;
  loadingScreen->Hide();
  failure.Show(false);
  OnMissionsReceived(missions);
  MissionManager::Instance()->MarkMissionsViewed(missions);
}

// ---- What the items ask for

void BaseMissionsController::OnViewMission(const Mission& mission) {
  Forget(DeepLinkManager::Instance()->Navigate(mission.GetDeeplink(), DeepLinkSource::MISSION));
}

// Takes a copy of the mission, as the coroutine outlasts the call and the refresh can replace the
// item's own.
Task<> BaseMissionsController::ClaimAsync(Mission mission) {
  using enum MissionManager::ClaimMissionResult;
  const auto claim = co_await MissionManager::Instance()->ClaimMissionAsync(mission);
  // The popup may be confirmed after the screen is gone. The callback holds a Ref and goes through
  // Try instead of using a bare this.
  const PopupCallback refresh = [self = Ref(this)] { self.Try(&BaseMissionsController::Refresh); };
  switch (claim.Result) {
    case SUCCESS:
      co_return Refresh();
    // Ends without a popup or a refresh.
    case CANCELLED:
      co_return;
    // The list is out of date in this case, so confirming the message fetches it again.
    case NOT_FOUND_IN_DATABASE:
      PopupManager::Instance()->Instantiate({.title = TermLookup::Get("Common/Error"),
                                             .message = TermLookup::Get("Error/ALREADY_CLAIMED_MISSION"),
                                             .confirmCallback = refresh});
      co_return;
    case UNKNOWN_ERROR:
      // The reply goes along so that the popup can tell what the server answered.
      co_return PopupManager::Instance()->DisplayServerErrorPopup(claim.Reply, "Claiming a mission", refresh);
  }
}

std::string BaseMissionsController::DeterminePeriodicityString(MissionPeriodicity periodicity) {
  using enum MissionPeriodicity;
  switch (periodicity) {
    case Daily:
      return TermLookup::Get("Missions/DAILY");
    case Weekly:
      return TermLookup::Get("Missions/WEEKLY");
    case Monthly:
      return TermLookup::Get("Missions/MONTHLY");
    case Yearly:
      return TermLookup::Get("Missions/YEARLY");
    case Foreverly:
      return TermLookup::Get("Missions/FOREVERLY");
    // Named in place of a default, so that a compiler can warn when a new period has no case. None
    // ends in the log and an empty string.
    case None:
      break;
  }
  AppLog::LogError("Periodicity Type not supported!");
  return {};
}
}  // namespace Corvid
