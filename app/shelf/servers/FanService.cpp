/*
 * Asks the oldest server about a user through one call and keeps what it learns. GetFan keeps the
 * profile by name, GetDailyLoginReward keeps the reward from the message in the same kind of
 * answer, and GetFavoriteTeamColor builds on GetFan. A change of user empties both caches.
 */
#include "app/shelf/servers/FanService.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/net/Call.h"
#include "app/profile/TeamService.h"

namespace Corvid {
static Task<Reply<GetFanProfileResponseData>> ShowProfile(const std::string& fanName) {
  return Call<GetFanProfileResponseData>(Asks(FanService::GetFanProfileEndpoint),
                                         GetFanProfileRequestData{.fan_name = fanName}, {}, {},
                                         {.Server = Server::Legacy});
}

FanService::FanService() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &FanService::ForgetUser);
}

void FanService::ForgetUser() {
  fanCache.Clear();
  dailyLoginCache.SetData({});
}

Task<std::shared_ptr<FanData>> FanService::GetFan(std::string fanName) {
  // The name is filled in before the cache is asked, so an unnamed request and one with the stored
  // name share an entry.
  if (fanName.empty()) fanName = VenzoPlayerPrefs::p_Name.GetValue();
  if (fanCache.HasData(fanName)) co_return fanCache.GetData(fanName);
  auto reply = co_await ShowProfile(fanName);
  // The reply, its fan and the fan's profile can each be absent. None of these cases is cached, so
  // the next request asks the server again.
  if (!reply || !reply.Data->fan || !reply.Data->fan->profile) {
    AppLog::LogError("Failed to retrieve player profile!\n" + (reply ? reply.Data->error : reply.Message));
    co_return nullptr;
  }
  fanCache.SetData(fanName, std::make_shared<FanData>(std::move(*reply.Data->fan->profile)));
  co_return fanCache.GetData(fanName);
}

// The colour needs no cache of its own: the fan and the team's colour are both kept already.
Task<Color> FanService::GetFavoriteTeamColor(std::string fanName) {
  if (const std::shared_ptr<FanData> fan = co_await GetFan(fanName))
    co_return co_await TeamService::Instance()->GetTeamColor(fan->GetFavoriteTeam());
  AppLog::LogError("Failed to retrieve favorite team color!\nThere is no such fan");
  co_return CLEAR;
}

Task<DailyLoginData> FanService::GetDailyLoginReward() {
  if (dailyLoginCache.HasData()) co_return dailyLoginCache.GetData();
  // GetFan keeps just the profile of an answer and drops its user_msg, so the reward needs a call
  // of its own, even for a cached fan.
  const auto reply = co_await ShowProfile(VenzoPlayerPrefs::p_Name.GetValue());
  const std::optional<UserMessage> told = reply ? reply.Data->user_msg : std::nullopt;
  if (!told || !told->reward) {
    AppLog::LogError("Failed to retrieve daily login reward!\n" + (reply ? "There is none" : reply.Message));
    co_return DailyLoginData();
  }
  dailyLoginCache.SetData(
      {told->reward->credits, told->reward->xp, told->reward_message, told->streak_message});
  co_return dailyLoginCache.GetData();
}
}  // namespace Corvid
