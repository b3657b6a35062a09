// ArcadeManager: the user's wheel of prizes and wallet of tickets: what the next play costs, who can pay it,
// and the play itself. Everything here is as the server last told it. The screens show it, and the failures.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/ResponseInfo.h"
#include "app/rewards/wheel/ArcadeData.h"
#include "engine/base/Singleton.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
class CollectibleModel;

BOOST_DEFINE_ENUM_CLASS(PlayResultCode, SUCCESS, NULL_INSTANCE, NO_ENERGY, UNKNOWN_ERROR)

// Raised through GlobalEventDispatcher when the wallet or the wheel has changed,
// and no longer pays for a play.
struct WheelEnergyUpdatedEvent {};

class ArcadeManager : public StartupSingleton<ArcadeManager>, public IStartupSystemAsync {
 public:
  static constexpr int COST_WITHOUT_INSTANCE = 99;

  struct PlayResult {
    std::optional<ArcadePlayResponse> Data;
    PlayResultCode Code = PlayResultCode::SUCCESS;
    std::string Message;
    ResponseInfo Reply = {};  // what came of the request, if one was sent
  };

  ArcadeManager();
  Task<bool> StartupAsync() override;

  // None when the call failed. What is known stays then for as long as it holds.
  Task<std::optional<ArcadeInstanceData>> FindAvailableAsync(std::string profileId);
  Task<std::optional<TicketData>> GetTicketWalletAsync(std::string profileId);
  // Fetches the wheel and the wallet. True when both have come.
  Task<bool> Load();
  Task<PlayResult> PlayAsync(std::string profileId);

  Task<int> NumberOfPlaysAvailableAsync(bool refresh);
  // How many plays the tickets alone pay for.
  int CalculatePlays() const;
  // When the next play can be paid for. None if it can be now, or won't be before the prizes change.
  std::optional<DateTime> GetNextPlayTime() const;
  // Null for a card that isn't among the prizes.
  std::shared_ptr<CollectibleModel> GetCard(const std::string& id) const;

  int GetNumberTickets() const { return ticketData ? ticketData->Number : 0; }
  int GetEarnedTickets() const { return ticketData ? ticketData->ArcadeEnergy : 0; }
  int GetMaxTickets() const { return ticketData ? ticketData->Max : 0; }
  int GetWatchedAdsPer24Hours() const { return watchedAdsPer24Hours; }
  int GetDailyAdsLimit() const { return dailyAdsLimit; }
  std::vector<PrizeData> GetPrizes() const;
  int GetTotalPrizeCount() const { return int(GetPrizes().size()); }
  bool HasArcadeInstance() const { return arcadeInstanceData.has_value(); }
  bool HasWallet() const { return ticketData.has_value(); }
  // True when all prizes are claimed, or there are no further plays.
  bool IsWheelEmpty() const;
  bool AreTicketsFull() const;
  // Both are negative once the time is past, and the greatest there is while nothing is known.
  TimeSpan GetTimeToTicket() const;
  TimeSpan GetTimeToRefresh() const;
  int GetPlayCost() const;
  bool CanPlay() const { return GetBalance() >= GetPlayCost(); }

  std::optional<RedemptionResponseData> RedeemableResponse;  // what the last play granted
  // These outlive a screen: a play is running, and the prizes are to be changed when it has ended.
  bool isPlaying = false, scheduleRefresh = false;
  Engine::Event<> ticketsUpdated;
  Engine::Event<> arcadeEnergyAcquired;  // the user has earned energy with a video

 private:
  int GetBalance() const { return GetNumberTickets() + GetEarnedTickets(); }
  // Whether what was told last still holds: there are neither new prizes nor another ticket yet.
  bool HoldsWheel() const { return HasArcadeInstance() && GetTimeToRefresh() > TimeSpan(); }
  bool HoldsWallet() const { return HasWallet() && (AreTicketsFull() || GetTimeToTicket() > TimeSpan()); }
  int CountClaimed() const;
  bool ArePlaysKnown() const { return HasWallet() && isWheelKnown; }
  const std::vector<CurrencyCostData>& GetPriceList() const;
  void RaiseEnergyUpdated();
  Task<std::optional<int>> CountForBadge(bool refresh, std::stop_token token);
  void ForgetUser();

  std::optional<ArcadeInstanceData> arcadeInstanceData;
  bool isWheelKnown = false;  // the server has told which one there is, or that there is none
  std::optional<TicketData> ticketData;
  std::optional<ArcadeConfigData> arcadeConfigData;
  OrderedMap<std::string, CollectibleRecord> cardData;
  int watchedAdsPer24Hours = 0, dailyAdsLimit = 0;
  int changes = 0;  // counts plays and changes of user: an answer from before one is out of date
};
}  // namespace Corvid
