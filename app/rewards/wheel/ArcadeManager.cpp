/*
 * Holds the last answers about the wheel and the wallet, and works out prices, plays and waiting
 * times from them on demand. The state changes through a find, a wallet request, a play or a
 * change of user. The last two raise `changes`, and the two fetches compare it before and after
 * their wait to drop answers that were overtaken. New figures go out through RaiseEnergyUpdated,
 * to the screens first and then to the badges.
 */
#include "app/rewards/wheel/ArcadeManager.h"

#include "app/account/UserChanged.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/home/ActivityManager.h"
#include "app/net/ErrorCodes.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/wheel/ArcadeService.h"

namespace Corvid {
// Both badges tell how many plays there are.
static constexpr ActivityType COUNTED[] = {ActivityType::Spin, ActivityType::Claim};

ArcadeManager::ArcadeManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ArcadeManager::ForgetUser);
  for (const ActivityType type : COUNTED)
    ActivityManager::RegisterCounter(type, {this, &ArcadeManager::CountForBadge});
}

Task<bool> ArcadeManager::StartupAsync() {
  return Load();
}

void ArcadeManager::ForgetUser() {
  // Requests that are still out were made for the former user. The raised count keeps their
  // answers from filling the fields cleared here.
  ++changes;
  arcadeInstanceData.reset();
  ticketData.reset();
  arcadeConfigData.reset();
  cardData.clear();
  RedeemableResponse.reset();
  watchedAdsPer24Hours = dailyAdsLimit = 0;
  isPlaying = scheduleRefresh = isWheelKnown = false;
}

// ---- The server's answers

Task<bool> ArcadeManager::Load() {
  const std::string profileId = ProfileManager::GetCurrentId();
  const auto finding = FindAvailableAsync(profileId);
  const auto wallet = GetTicketWalletAsync(profileId);
  // Both calls are made before either is awaited, and the wallet stands left of && below so that a
  // missing wheel doesn't skip it. An answer that there is no wheel gives false too.
  const bool hasWheel = (co_await finding).has_value();
  co_return (co_await wallet).has_value() && hasWheel;
}

Task<std::optional<ArcadeInstanceData>> ArcadeManager::FindAvailableAsync(std::string profileId) {
  const int before = changes;
  auto found = co_await ArcadeService::Instance()->FindAvailableAsync(std::move(profileId));
  // A find sent before a play could bring back the won prize as unclaimed. Such an answer is
  // dropped, and the caller gets what is held now.
  if (before != changes) co_return arcadeInstanceData;
  // A failed call leaves an unexpired wheel alone. With an expired one, or none, it goes on to
  // clear the wheel and its cards.
  if (!found && HoldsWheel()) co_return std::nullopt;
  // An answer without a wheel counts as known, and the badges go to 0. After a failure nothing is
  // known, and they aren't touched.
  isWheelKnown = found.has_value();
  arcadeInstanceData.reset();
  cardData.clear();
  if (found) {
    arcadeInstanceData = std::move(found->ArcadeInstanceData);
    cardData = std::move(found->CardsMap);
    watchedAdsPer24Hours = found->AdsWatchedLast24Hours;
    dailyAdsLimit = found->MaxAdsPerDay;
    CustomizationDefinitionsUpdatedEvent definitions;
    for (const auto& [id, definition] : found->CustomizationMap) definitions.Data.push_back(definition);
    GlobalEventDispatcher::Dispatch(definitions);
  }
  RaiseEnergyUpdated();
  co_return arcadeInstanceData;
}

Task<std::optional<TicketData>> ArcadeManager::GetTicketWalletAsync(std::string profileId) {
  const int before = changes;
  auto answer = co_await ArcadeService::Instance()->GetTicketWallet(std::move(profileId));
  if (before != changes) co_return ticketData;
  if (!answer && HoldsWallet()) co_return std::nullopt;
  // The failed call came when the held wallet was out of date or absent, so an empty answer resets
  // both the tickets and the drip settings.
  if (!answer) answer.emplace();
  ticketData = std::move(answer->TicketData);
  arcadeConfigData = std::move(answer->ArcadeConfigData);
  // Plays have no price without a wheel. When the wallet comes first, FindAvailableAsync raises
  // the update for both.
  if (HasArcadeInstance()) RaiseEnergyUpdated();
  co_return ticketData;
}

Task<ArcadeManager::PlayResult> ArcadeManager::PlayAsync(std::string profileId) {
  const auto fail = [](PlayResultCode code, std::string message, ResponseInfo reply = {}) {
    AppLog::LogError("ArcadeManager failed to play: " + message);
    reply.What = message;
    return PlayResult{{}, code, std::move(message), std::move(reply)};
  };
  if (!HasArcadeInstance())
    co_return fail(PlayResultCode::NULL_INSTANCE, "Trying to Play on a null Instance!");

  auto reply = co_await ArcadeService::Instance()->PlayAsync(std::move(profileId), arcadeInstanceData->Id);
  // A cancelled play leaves wheel, wallet and `changes` as they were.
  if (reply.IsCancelled()) co_return PlayResult{{}, PlayResultCode::UNKNOWN_ERROR, "Cancelled"};
  // Raised before the fields are written and whatever the outcome, so that fetches sent before the
  // play can't overwrite its result.
  ++changes;
  const std::optional<Error> error = reply.GetError();
  // The empty record lets the copies below go without checks. If there is no error either, they
  // clear the wheel and the wallet.
  if (!reply.Data) reply.Data.emplace();
  if (!error) {  // a refusal takes nothing; without an answer nobody knows what is left
    arcadeInstanceData = reply.Data->ArcadeInstanceData;
    ticketData = reply.Data->TicketData;
  }
  RedeemableResponse = reply.Data->RedeemableResponse;
  RaiseEnergyUpdated();
  // SUCCESS promises both Data and a grant inside it, and ArcadePlay reads them unchecked. A reply
  // without a grant therefore counts as a failure.
  if (reply && RedeemableResponse) co_return PlayResult{std::move(reply.Data)};

  const bool isTooDear = reply.ErrorCode == ErrorCodes::ARCADE_PLAY_NOT_ENOUGH_RESOURCES;
  co_return fail(isTooDear ? PlayResultCode::NO_ENERGY : PlayResultCode::UNKNOWN_ERROR,
                 error && !error->CustomMessage.empty() ? error->CustomMessage : "Unknown error", reply);
}

void ArcadeManager::RaiseEnergyUpdated() {
  ticketsUpdated.Raise();
  // The screens are told in any case, but a badge gets a number only when both wheel and wallet
  // are known, since a 0 would claim that there are no plays.
  if (!ArePlaysKnown()) return;
  for (const ActivityType type : COUNTED)
    ActivityManager::Instance().Try(&ActivityManager::SetActivity, type, CalculatePlays(), false);
  // The wheel itself may still be on its way.
  if (HasArcadeInstance() && !CanPlay()) GlobalEventDispatcher::Dispatch(WheelEnergyUpdatedEvent{});
}

// ---- What follows from them

std::vector<PrizeData> ArcadeManager::GetPrizes() const {
  return arcadeInstanceData ? arcadeInstanceData->Prizes : std::vector<PrizeData>();
}

int ArcadeManager::CountClaimed() const {
  return arcadeInstanceData ? int(std::ranges::count(arcadeInstanceData->Prizes, true, &PrizeData::Claimed))
                            : 0;
}

const std::vector<CurrencyCostData>& ArcadeManager::GetPriceList() const {
  static const std::vector<CurrencyCostData> NONE;
  return arcadeInstanceData ? arcadeInstanceData->ArcadeDefinition.PlayCost : NONE;
}

bool ArcadeManager::IsWheelEmpty() const {
  // With 8 prizes but 6 prices the wheel is empty after 6 claims, as a seventh play has no price.
  // Without a wheel both counts are 0, which is empty as well.
  return CountClaimed() >= std::min(GetTotalPrizeCount(), int(GetPriceList().size()));
}

int ArcadeManager::GetPlayCost() const {
  if (!HasArcadeInstance()) return COST_WITHOUT_INSTANCE;
  const auto next = size_t(CountClaimed());
  // The claimed count picks the price: with prices 1, 2, 3 and one prize claimed, the next play
  // costs 2. Past the last price it is 0, so IsWheelEmpty, not CanPlay, tells that the plays are
  // over.
  return next < GetPriceList().size() ? GetPriceList()[next].Tickets : 0;
}

bool ArcadeManager::AreTicketsFull() const {
  return !arcadeInstanceData || !ticketData || ticketData->Number >= ticketData->Max;
}

TimeSpan ArcadeManager::GetTimeToTicket() const {
  return ticketData ? ticketData->NextUpdateTS - DateTimeUtility::UtcNow() : TimeSpan::Greatest();
}

TimeSpan ArcadeManager::GetTimeToRefresh() const {
  return arcadeInstanceData ? arcadeInstanceData->ExpireTime - DateTimeUtility::UtcNow()
                            : TimeSpan::Greatest();
}

int ArcadeManager::CalculatePlays() const {
  std::int64_t left = GetNumberTickets();  // prices below zero, in a damaged answer, add to it
  int plays = 0;
  // Pays the coming prices in turn. 5 tickets against 1, 2, 3 leave 4, then 2, then -1, which
  // makes two plays. Earned energy is left out here, though CanPlay counts it.
  for (auto next = size_t(CountClaimed()); left > 0 && next < GetPriceList().size(); ++next) {
    left -= GetPriceList()[next].Tickets;
    if (left >= 0) ++plays;
  }
  return plays;
}

std::optional<DateTime> ArcadeManager::GetNextPlayTime() const {
  if (arcadeInstanceData && ticketData && !CanPlay()) {
    const ArcadeConfigData drip = arcadeConfigData.value_or(ArcadeConfigData());
    const int missing = GetPlayCost() - GetBalance() - drip.DripAmount;  // after the next drip
    // Rounds up to whole drips beyond the next one. Cost 6, balance 1 and drips of 2 leave 3
    // missing after the next drip, so (3 - 1) / 2 + 1 = 2 more are needed, and the time is
    // NextUpdateTS plus two intervals.
    const int drips = drip.DripAmount > 0 && missing > 0 ? (missing - 1) / drip.DripAmount + 1 : 0;
    const DateTime time = ticketData->NextUpdateTS + TimeSpan::FromSeconds(double(drips) * drip.DripInterval);
    if (time <= arcadeInstanceData->ExpireTime) return time;
  }
  AppLog::LogWarning("Fetching Play time without an instance");
  return std::nullopt;
}

Task<int> ArcadeManager::NumberOfPlaysAvailableAsync(bool refresh) {
  // Whether the load succeeded doesn't matter here: the count is made from whatever is held
  // afterwards.
  if (refresh) co_await Load();
  co_return CalculatePlays();
}

Task<std::optional<int>> ArcadeManager::CountForBadge(bool refresh, std::stop_token) {
  const int plays = co_await NumberOfPlaysAvailableAsync(refresh);
  co_return ArePlaysKnown() ? std::optional(plays) : std::nullopt;
}

std::shared_ptr<CollectibleModel> ArcadeManager::GetCard(const std::string& id) const {
  const auto found = cardData.find(id);
  if (found == cardData.end() || !found->second) return nullptr;
  return std::make_shared<CollectibleModel>(found->second, ProfileManager::GetCurrentId());
}
}  // namespace Corvid
