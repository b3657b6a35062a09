/*
 * Offers the mystery box and the timed reward, and carries out their claims. The managers hold the
 * rewards; ShowRewards builds the entries anew from them, and runs after a fetch, after a
 * successful claim and on the managers' events. Taps come back through the handlers in the
 * records. A failed claim goes to ReportClaim, which tells the user and starts another fetch.
 */
#include "app/home/sections/RewardSpotlightController.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RewardSpotlightController, FIELD(view))

using RewardSpotlight = RewardSpotlightController;
using Features = FeatureStateSettings;

// TempOff counts as offered, so the entry stays and the tile can show it in grey.
static bool IsOffered(const char* feature) {
  return Features::GetFeatureState(feature, FeatureState::On) != FeatureState::Off;
}

void RewardSpotlightController::OnCreated() {
  const FeatureState state = Features::GetFeatureState(Features::FEATURE_KEY_CLAIM, FeatureState::On);
  view->Init("Home/FREE_REWARDS", VisibleItemCount, {}, state);
  Features::SetStateForSection(view, state);
  if (state == FeatureState::Off) return;
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &RewardSpotlight::OnUserChanged);
  Listen(MysteryBoxManager::Instance()->BoxFetched, &RewardSpotlight::ShowRewards);
  Listen(TimedClaimableManager::Instance()->ClaimablesFetched, &RewardSpotlight::ShowRewards);
  Forget(FetchRewards(false));
}

void RewardSpotlightController::OnUserChanged() {
  // The entries of the former user go at once, before the slower fetch. The fetch is forced
  // because the manager may still hold that user's box.
  view->SetData({});
  Forget(FetchRewards(true));
}

// ---- Entries

Task<> RewardSpotlightController::FetchRewards(bool forceRefresh) {
  // Held in a local so that it lasts across the await below.
  const Subscription loading = view->ShowLoadingScreen();
  const Ref<MysteryBoxManager> boxes = MysteryBoxManager::Instance();
  // A box that the manager already has is kept unless the refresh is forced. The flag doesn't
  // matter to the timed reward, which is fetched either way.
  if (IsOffered(Features::FEATURE_KEY_MYSTERY_BOX_REWARD) && (forceRefresh || !boxes->GetCurrentMysteryBox()))
    co_await boxes->FetchMysteryBoxAsync();
  // This isn't awaited, so the box needn't wait for it. ShowRewards puts up a waiting entry, and
  // ClaimablesFetched calls it again later.
  if (IsOffered(Features::FEATURE_KEY_COINS_REWARD))
    Forget(TimedClaimableManager::Instance()->FetchCurrentTimedClaimableAsync());
  ShowRewards();
}

void RewardSpotlightController::ShowRewards() {
  SpotlightRecords rewards;
  if (IsOffered(Features::FEATURE_KEY_MYSTERY_BOX_REWARD))
    if (const auto box = FindMysteryBox()) rewards.push_back(box);
  if (IsOffered(Features::FEATURE_KEY_COINS_REWARD))
    if (const auto claimable = FindTimeClaimable()) rewards.push_back(claimable);
  view->SetData(rewards);
}

std::shared_ptr<MysteryBoxRewardSpotlightData> RewardSpotlightController::FindMysteryBox() {
  const auto& box = MysteryBoxManager::Instance()->GetCurrentMysteryBox();
  if (!box) return nullptr;
  const auto record = std::make_shared<MysteryBoxRewardSpotlightData>(*box->NextClaimableTime);
  record->OnClaim = {this, &RewardSpotlight::OnClaimMysteryBox};
  record->OnView = {this, &RewardSpotlight::OnViewMysteryBoxDetails};
  return record;
}

// The entry shows at once, and waits for its reward.
std::shared_ptr<TimedClaimableRewardSpotlightData> RewardSpotlightController::FindTimeClaimable() {
  const Ref<TimedClaimableManager> claimables = TimedClaimableManager::Instance();
  const std::optional<TimedClaimable> current = claimables->GetCurrentTimedClaimable();
  // There are three cases: a known reward gives a full entry, no reward before the first fetch
  // gives a waiting one, and no reward after it gives none.
  if (!current && claimables->HasFetched()) return nullptr;
  const auto record = std::make_shared<TimedClaimableRewardSpotlightData>(current);
  // The id is copied into the handler, so the claim is for the reward that was shown, even if the
  // manager has moved on to another.
  if (current) record->OnClaim = {this, [this, id = current->Data.Id] { return OnClaimTimeClaimable(id); }};
  return record;
}

// ---- Claims

Task<> RewardSpotlightController::OnClaimTimeClaimable(std::string id) {
  const Ref<TimedClaimableManager> manager = TimedClaimableManager::Instance();
  const auto result = co_await manager->ClaimAsync(std::move(id));
  if (result.Code != TimedClaimableManager::ClaimResultCode::SUCCESS)
    co_return ReportClaim(result.Code, "Time Claimable", result.Message, "Error/ALREADY_CLAIMED_REWARDS");
  // The next reward is asked for without waiting. ShowRewards shows what the manager knows now,
  // and the fetch's event brings the rest.
  Forget(manager->FetchCurrentTimedClaimableAsync());
  ShowRewards();
}

Task<> RewardSpotlightController::OnClaimMysteryBox() {
  const auto result = co_await MysteryBoxManager::Instance()->ClaimMysteryBoxAsync();
  if (result.Code != MysteryBoxService::ClaimResultCode::SUCCESS)
    co_return ReportClaim(result.Code, "Mystery Box", result.Message, "Error/ALREADY_CLAIMED_MYSTERY_BOX");
  ShowRewards();
}

// A template because the two kinds of claim have their own enums. Both need NOT_CLAIMABLE_YET and
// UNANSWERED, and SUCCESS must be dealt with before the call.
template <class Code>
void RewardSpotlightController::ReportClaim(Code code, const char* reward, const std::string& message,
                                            const char* notYetTerm) {
  AppLog::LogError(Format("{0} failed to claim {1}: {2}", TypeName(*this), reward, message));
  // The reward was shown as claimable too early, so what the manager holds is out of date. Reload
  // forces the fetch, since an unforced one would keep the known box.
  if (code == Code::NOT_CLAIMABLE_YET) {
    PopupManager::Instance()->Instantiate(TermLookup::Get(notYetTerm), TermLookup::Get("Common/Error"), {},
                                          {}, [self = Ref(this)] {
                                            // The section may be gone by the time the popup calls
                                            // back, hence the test.
                                            if (self) Forget(self->Reload());
                                          });
    return;
  }
  if (code == Code::UNANSWERED)
    PopupManager::Instance()->DisplayServerErrorPopup(ServerErrorType::UNANSWERED);
  else
    PopupManager::Instance()->DisplayServerErrorPopup();
  // The reward may have been given, and only the answer was lost: the managers know by now, or will.
  Forget(FetchRewards(false));
}

Task<> RewardSpotlightController::Reload() {
  const LoadingLease loading;
  co_await FetchRewards(true);
}

Task<> RewardSpotlightController::OnViewMysteryBoxDetails() {
  LoadingLease loading;
  const auto reply = co_await MysteryBoxManager::Instance()->FetchMysteryBoxDetailsAsync();
  // Released here and not at the end, so that loading is over before a failure or the popup is
  // shown.
  loading.Release();
  // The section may have been destroyed during the await, and FindMysteryBox below needs it.
  if (IsGone()) co_return;
  if (!reply) co_return ReportFailure(reply);
  // The box is looked up again after the reply; if there is none by then, no popup opens.
  if (const auto box = FindMysteryBox()) PopupManager::Instance()->InstantiateMysteryBoxPopup(*box);
}
}  // namespace Corvid
