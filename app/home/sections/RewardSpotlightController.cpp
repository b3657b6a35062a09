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

void RewardSpotlightController::OnCreated() {
  const FeatureState state = Features::GetFeatureState(Features::FEATURE_KEY_CLAIM, FeatureState::On);
  view->Init("Home/FREE_REWARDS", VisibleItemCount, {}, state);
  Features::SetStateForSection(view, state);
  if (state == FeatureState::Off) return;
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &RewardSpotlight::OnUserChanged);
  Forget(FetchRewards(false));
}

void RewardSpotlightController::OnUserChanged() {
  view->SetData({});
  Forget(FetchRewards(true));
}

// ---- Entries

Task<> RewardSpotlightController::FetchRewards(bool forceRefresh) {
  const auto isOffered = [](const char* feature) {
    return Features::GetFeatureState(feature, FeatureState::On) != FeatureState::Off;
  };
  const auto run = fetching.Begin();
  const Subscription loading = view->ShowLoadingScreen();
  const Ref<MysteryBoxManager> boxes = MysteryBoxManager::Instance();
  std::optional<MysteryBoxInfoModel> box;
  if (isOffered(Features::FEATURE_KEY_MYSTERY_BOX_REWARD)) {
    if (!forceRefresh) box = boxes->GetCurrentMysteryBox();
    if (!box) box = co_await boxes->FetchMysteryBoxAsync();
    if (!run.IsCurrent()) co_return;
  }
  rewardSpotlightData.clear();
  if (box) SetMysteryBox(*box->NextClaimableTime);
  if (isOffered(Features::FEATURE_KEY_COINS_REWARD))
    CreateTimeClaimable(TimedClaimableManager::Instance()->FetchCurrentTimedClaimableAsync());
  ShowRewards();
}

void RewardSpotlightController::ShowRewards() {
  view->SetData({rewardSpotlightData.begin(), rewardSpotlightData.end()});
}

void RewardSpotlightController::SetMysteryBox(DateTime nextClaimableTime) {
  const auto record = std::make_shared<MysteryBoxRewardSpotlightData>(nextClaimableTime);
  record->OnClaim = {this, &RewardSpotlight::OnClaimMysteryBox};
  record->OnView = {this, &RewardSpotlight::OnViewMysteryBoxDetails};
  Put(record);
}

// The entry shows at once, and waits for its reward by itself.
void RewardSpotlightController::CreateTimeClaimable(Task<std::optional<TimedClaimable>> claimable) {
  const auto record = std::make_shared<TimedClaimableRewardSpotlightData>(std::move(claimable));
  record->OnClaim = {this, &RewardSpotlight::OnClaimTimeClaimable};
  Put(record);
}

void RewardSpotlightController::Put(std::shared_ptr<RewardSpotlightData> record) {
  const auto former =
      std::ranges::find(rewardSpotlightData, record->RewardType, &RewardSpotlightData::RewardType);
  if (former == rewardSpotlightData.end())
    rewardSpotlightData.push_back(std::move(record));
  else
    *former = std::move(record);
}

template <class Data>
std::shared_ptr<Data> RewardSpotlightController::Find() const {
  for (const auto& record : rewardSpotlightData)
    if (const auto found = std::dynamic_pointer_cast<Data>(record)) return found;
  return nullptr;
}

// ---- Claims

Task<> RewardSpotlightController::OnClaimTimeClaimable() {
  const auto record = Find<TimedClaimableRewardSpotlightData>();
  const std::optional<TimedClaimable> reward = co_await record->Data;
  if (!reward) co_return;
  const Ref<TimedClaimableManager> manager = TimedClaimableManager::Instance();
  const auto result = co_await manager->ClaimAsync(reward->Data.Id);
  if (result.Code != TimedClaimableManager::ClaimResultCode::SUCCESS)
    co_return ReportClaim(result.Code, "Time Claimable", result.Message, "Error/ALREADY_CLAIMED_REWARDS");
  CreateTimeClaimable(manager->FetchCurrentTimedClaimableAsync());
  ShowRewards();
}

Task<> RewardSpotlightController::OnClaimMysteryBox() {
  const auto result = co_await MysteryBoxManager::Instance()->ClaimMysteryBoxAsync();
  if (result.Code != MysteryBoxService::ClaimResultCode::SUCCESS)
    co_return ReportClaim(result.Code, "Mystery Box", result.Message, "Error/ALREADY_CLAIMED_MYSTERY_BOX");
  if (!result.Value || !result.Value->NextClaimableTime) co_return;
  SetMysteryBox(*result.Value->NextClaimableTime);
  ShowRewards();
}

template <class Code>
void RewardSpotlightController::ReportClaim(Code code, const char* reward, const std::string& message,
                                            const char* notYetTerm) {
  AppLog::LogError(Format("{0} failed to claim {1}: {2}", TypeName(*this), reward, message));
  if (code == Code::NOT_CLAIMABLE_YET) {
    PopupManager::Instance()->Instantiate(TermLookup::Get(notYetTerm), TermLookup::Get("Common/Error"), {},
                                          {}, [self = Ref(this)] {
                                            if (self) Forget(self->Reload());
                                          });
    return;
  }
  if (code == Code::UNANSWERED)
    PopupManager::Instance()->DisplayServerErrorPopup(ServerErrorType::UNANSWERED);
  else
    PopupManager::Instance()->DisplayServerErrorPopup();
  // The reward may have been given, and only the answer was lost: the managers know by now.
  Forget(FetchRewards(false));
}

Task<> RewardSpotlightController::Reload() {
  const LoadingLease loading;
  co_await FetchRewards(true);
}

Task<> RewardSpotlightController::OnViewMysteryBoxDetails() {
  LoadingLease loading;
  const auto reply = co_await MysteryBoxManager::Instance()->FetchMysteryBoxDetailsAsync();
  loading.Release();
  if (IsGone()) co_return;
  if (!reply) co_return ReportFailure(reply);
  if (const auto box = Find<MysteryBoxRewardSpotlightData>())
    PopupManager::Instance()->InstantiateMysteryBoxPopup(*box);
}
}  // namespace Corvid
