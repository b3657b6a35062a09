/*
 * Starts, skips and claims crafts through CraftingService and merges each answer into the one hub
 * model it holds. Whether the hub was fetched or changed by an answer, HubChanged then renews the
 * badge and the wait for the next craft to end. When a call fails, IsDoneAnyway looks at a new hub
 * to learn whether the server has done the thing after all. Before the first fetch there is no
 * hub, so the actions work without one and merely leave out what needs it.
 */
#include "app/crafting/CraftingManager.h"

#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/crafting/CraftingEvents.h"
#include "app/crafting/CraftingService.h"
#include "app/home/ActivityManager.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "app/services/AnalyticsManager.h"
#include "engine/base/Time.h"

namespace Corvid {
namespace {
// A shorter craft is over before a reminder would make sense.
constexpr TimeSpan NON_SPAM_TIME = TimeSpan::FromSeconds(2);

HoldingsChanged ChangeOf(const CountsById& cards) {
  HoldingsChanged changed;
  for (const auto& [id, count] : cards) changed.CardIds.push_back(id);
  return changed;
}

// The device's clock is read every second, since it may be set meanwhile.
Task<bool> AwaitTime(DateTime time, std::stop_token token) {
  while (UtcNow() < time)
    if (!co_await Delay(1, Clock::Real, token)) co_return false;
  // When the time has already passed the loop never runs, so the token has to be asked here as
  // well.
  co_return !token.stop_requested();
}
}  // namespace

CraftingManager::CraftingManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &CraftingManager::OnUserChanged);
}

Task<bool> CraftingManager::StartupAsync() {
  ActivityManager::RegisterCounter(ActivityType::Crafting, {this, &CraftingManager::CountForBadge});
  for (const std::string& year : ConfigManager::GetArray<std::string>(ConfigSection::Config, "ValidYears"))
    craftingYears.insert(year);
  co_return true;
}

void CraftingManager::OnUserChanged() {
  hubInstanceModel.reset();
  craftsToClaim.reset();
  nextSets.After({}, {}, {});
  localNotificationTimer.Forget();
  // HubChanged takes this default value as the sign that the next hub is the user's first.
  lastLocalNotificationTime = {};
}

// ---- The hub

Task<CraftingManager::Hub> CraftingManager::GetHubFromServer(std::stop_token token) {
  return FetchHub(Failure::Reported, std::move(token));
}

Task<CraftingManager::Hub> CraftingManager::FetchHub(Failure failure, std::stop_token token) {
  for (;;) {
    // Has to be read before the call. If it is 4 here and a craft is started during the wait,
    // UpdateHub makes it 5, and the reply is dropped and asked for again.
    const int changesBefore = changes;
    const auto reply = co_await CraftingService::Instance()->FetchCraftingHubAsync(token);
    if (!reply) {
      // A quiet fetch leaves it to the caller to tell the user.
      if (failure == Failure::Reported) CraftingService::CheckForCraftingErrors(reply);
      co_return nullptr;
    }
    if (changes != changesBefore) continue;  // it was on its way when the user started or claimed something
    hubInstanceModel = std::make_shared<CraftingHubInstanceModel>(reply.Data->CraftingHubInstanceData,
                                                                  reply.Data->CraftingProgressData);
    // Both calls read hubInstanceModel without a check, so they come after it is set. The ends of
    // sets are collected only here, from a fetched hub, and not after each change to a craft.
    HubChanged();
    AwaitNextSets();
    co_return hubInstanceModel;
  }
}

void CraftingManager::HubChanged() {
  craftsToClaim = hubInstanceModel->GetNumClaimable();
  ActivityManager::Instance().Try(&ActivityManager::SetActivity, ActivityType::Crafting, *craftsToClaim,
                                  false);
  // Crafts that ended before the first hub came are counted in the badge but not announced. Later
  // hubs keep the mark, so a craft that ended since then is still announced, at once.
  if (lastLocalNotificationTime == DateTime()) lastLocalNotificationTime = UtcNow();
  // The wait begins anew after each change, since another craft may now be the next to end.
  Forget(AwaitClaimable(localNotificationTimer.Begin()));
}

void CraftingManager::UpdateHub(const std::optional<CurrentCraftData>& craft, const std::string& craftId,
                                const CraftingProgressById& progress) {
  // Counts even without a hub, because the first one may be on its way and already outdated.
  ++changes;
  if (!hubInstanceModel) return;
  craft ? hubInstanceModel->UpdateWithCraft(*craft) : hubInstanceModel->RemoveCraft(craftId);
  hubInstanceModel->PopulateOwnedCounts(progress);
  // Comes last, as it counts and waits by the runs that were just changed.
  HubChanged();
}

// A look that fails says nothing: then the hub is owed to whoever shows it.
Task<bool> CraftingManager::LookForCraft(std::string craftId, CraftTest isDone) {
  const Hub hub = co_await FetchHub(Failure::Quiet);
  if (!hub) missingHub.KeepFetching([this] { return RenewHub(); });
  // The test gets null for a craft that is no longer in the hub and must decide what that means:
  // for a claim it is done, for a start or a skip it isn't.
  co_return hub ? isDone(hub->FindCraft(craftId).get()) : false;
}

// An outdated hub may have caused the refusal, so a new one is fetched in any case. The server also
// refuses what is done already, by an earlier call whose answer was lost.
Task<bool> CraftingManager::IsDoneAnyway(ResponseInfo reply, std::string craftId, CraftTest isDone) {
  if (reply.IsCancelled()) co_return false;
  const Task<bool> looking = LookForCraft(std::move(craftId), std::move(isDone));
  if (co_await looking) co_return true;
  // WasDone is given the same look, not a second one, so the hub isn't fetched twice for one
  // refusal.
  co_return co_await WasDone(std::move(reply), [looking] { return looking; });
}

// ---- Crafts

Task<bool> CraftingManager::StartCraftAsync(std::string craftId, CountsById inputs) {
  // The inputs are kept here, since their ids are needed again once the craft has started.
  const auto reply = co_await CraftingService::Instance()->StartCraftAsync(craftId, inputs);
  if (reply) {
    UpdateHub(reply.Data->CurrentCraft, craftId, reply.Data->CraftingProgressData);
  } else if (!co_await IsDoneAnyway(reply, craftId,
                                    [](const auto* craft) { return craft && !craft->NotStarted(); })) {
    CraftingService::CheckForCraftingErrors(reply);
    co_return false;
  }
  // Reached both after a plain success and when the look has shown that the craft was started. The
  // cards are used up in either case.
  GlobalEventDispatcher::Dispatch(ChangeOf(inputs));
  const auto craft = hubInstanceModel ? hubInstanceModel->FindCraft(craftId) : nullptr;
  // With exactly 2 seconds left nothing is raised. With 10 left, the event carries the time 10
  // seconds from now.
  if (craft && craft->GetCurrentTimeRemaining() > NON_SPAM_TIME)
    GlobalEventDispatcher::Dispatch(CraftingStartedEvent{UtcNow() + craft->GetCurrentTimeRemaining(), craft});
  co_return true;
}

Task<bool> CraftingManager::SkipCraft(std::string craftId, int cost) {
  const auto reply = co_await CraftingService::Instance()->SkipCraftAsync(craftId, cost);
  if (reply) {
    // The answer to a skip has no progress, so the owned counts stay as they are.
    UpdateHub(reply.Data->Craft, craftId);
    // A free skip is no purchase. A skip that only the look has confirmed isn't tracked either.
    if (cost > 0)
      AnalyticsManager::Purchase(AnalyticsConstants::CRAFTING_SKIPPED, AnalyticsConstants::Currency::GEMS,
                                 cost);
  } else if (!co_await IsDoneAnyway(reply, craftId,
                                    [](const auto* craft) { return craft && craft->IsClaimable(); })) {
    CraftingService::CheckForCraftingErrors(reply);
    Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));  // the gems may be gone
    co_return false;
  }
  if (const auto craft = hubInstanceModel ? hubInstanceModel->FindCraft(craftId) : nullptr)
    GlobalEventDispatcher::Dispatch(CraftingSkippedEvent{craft});
  // The caller goes on only after this has ended, but its result doesn't change the answer.
  co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, true);
  co_return true;
}

Task<bool> CraftingManager::ClaimCraftAsync(std::string craftId) {
  return Claim(FetchReward(std::move(craftId)));
}

Task<std::optional<ClaimedReward>> CraftingManager::FetchReward(std::string craftId) {
  const auto craft = hubInstanceModel ? hubInstanceModel->FindCraft(craftId) : nullptr;
  // Taken before the call, to have the state from before the claim to compare with afterwards.
  const auto run = craft ? craft->GetCurrentCraftModel() : nullptr;
  const auto reply = co_await CraftingService::Instance()->ClaimCraftAsync(craftId);
  // A successful reply without a reward isn't taken as a claim. It goes the same way as a refusal
  // below.
  if (reply && reply.Data->RedemptionResult) {
    // Without a craft in the answer, the craft is removed from the hub.
    UpdateHub(reply.Data->Craft, craftId, reply.Data->CraftingProgressData);
    GlobalEventDispatcher::Dispatch(CraftingCollectedEvent{craftId});
    co_return ClaimedReward{*reply.Data->RedemptionResult, std::make_shared<CraftingThemeModel>()};
  }

  // On another device the craft may have been begun again since.
  const auto isClaimed = [run](const CraftingDefinitionModel* now) {
    return !now || now->NotStarted() ||
           (run && now->GetCurrentCraftModel()->GetNumCompleted() > run->GetNumCompleted());
  };
  // What the server has called ready, and refuses to give now, it has given. That needs no look.
  if (run && run->IsClaimable() && reply.ErrorCode == CraftingService::CRAFT_NOT_READY) {
    MarkClaimed(*run);
  } else if (!co_await IsDoneAnyway(reply, craftId, isClaimed)) {
    CraftingService::CheckForCraftingErrors(reply);
    co_return std::nullopt;
  }
  GlobalEventDispatcher::Dispatch(CraftingCollectedEvent{craftId});
  // The craft is claimed, but this reply holds no reward to show.
  co_return GivenUnseen(reply);
}

// A new hub may be long in coming.
void CraftingManager::MarkClaimed(const CurrentCraftModel& run) {
  // Stands in for the server's answer until a new hub comes. With 1 completion before, the run now
  // has 2, so a craft that needs this one 2 times opens at once.
  UpdateHub(CurrentCraftData{.Id = run.GetId(),
                             .State = CurrentCraftModel::STATE_NOT_STARTED,
                             .NumCompleted = run.GetNumCompleted() + 1},
            run.GetId());
  missingHub.KeepFetching([this] { return RenewHub(); });
}

// ---- The badge

Task<std::optional<int>> CraftingManager::GetNumClaimableCrafts(bool refresh) {
  if (craftsToClaim && !refresh) co_return craftsToClaim;
  const auto count = co_await CraftingService::Instance()->GetClaimableCraftsCountOnly();
  // A failed call answers nothing, but the last known number stays for the next one who asks
  // without a refresh.
  if (count) craftsToClaim = count;
  co_return count;
}

Task<std::optional<int>> CraftingManager::CountForBadge(bool refresh, std::stop_token) {
  return GetNumClaimableCrafts(refresh);
}

// ---- What ends by itself

void CraftingManager::AwaitNextSets() {
  // Sets that never expire add no end here.
  std::vector<DateTime> ends;
  for (const CraftingSetDefinitionModel& set : hubInstanceModel->GetCraftingSets())
    if (const auto end = set.GetExpirationDate()) ends.push_back(*end);
  nextSets.After(ends, {}, [this] { return RenewHub(); });
}

Task<bool> CraftingManager::RenewHub() {
  const Hub hub = co_await GetHubFromServer();
  OnRefreshExpired.Raise(hub);
  co_return hub != nullptr;
}

std::optional<DateTime> CraftingManager::GetNearestLocalNotificationDate() const {
  std::optional<DateTime> nearest;
  // An end equal to the mark has been dealt with already. With the mark at 10:00 and ends at
  // 10:00, 10:05 and 10:20, the answer is 10:05.
  for (const auto& [id, craft] : hubInstanceModel->GetCurrentCraftModelDict())
    if (const auto end = craft->GetEndTime(); end && *end > lastLocalNotificationTime)
      nearest = std::min(*end, nearest.value_or(*end));
  return nearest;
}

Task<> CraftingManager::AwaitClaimable(Latest::Run run) {
  while (run.IsCurrent()) {
    const std::optional<DateTime> end = GetNearestLocalNotificationDate();
    // Nothing is left to wait for, or this wait was stopped. The next HubChanged begins another.
    if (!end || !co_await AwaitTime(*end, run.Token())) co_return;
    // Without moving the mark, the next round would find the same end again and announce it
    // without pause.
    lastLocalNotificationTime = *end;
    SendCraftsUpdatedEvents(*end);
  }
}

void CraftingManager::SendCraftsUpdatedEvents(DateTime endTime) const {
  ActivityManager::Instance().Try(&ActivityManager::SetActivityChanged, ActivityType::Crafting);
  // This copy keeps the hub alive if a listener causes another to take its place.
  const Hub hub = hubInstanceModel;
  for (const auto& [id, craft] : hub->GetCurrentCraftModelDict())
    if (craft->GetEndTime() == endTime)
      if (const auto definition = hub->FindCraft(id))
        GlobalEventDispatcher::Dispatch(CraftingClaimAvailableEvent{definition});
}
}  // namespace Corvid
