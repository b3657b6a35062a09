// Ads: what the advertising services tell the maker's servers. A video pays up to a daily limit, an offer
// once.
#include "sandbox/services/rewards/Ads.h"

#include <fmt/format.h>

#include "sandbox/Refusal.h"
#include "sandbox/Service.h"
#include "sandbox/books/Ledger.h"

namespace Sandbox {
namespace {
// Pays for watched videos and completed offers, with the ledger as the memory of what was paid.
// Every payment is booked under a source made from the reward type or the offer id, and counting
// the entries of that source tells what is still open. PayForVideo and the callers of CountVideos
// share one way of counting, so the limit that is told is the one that is kept.
constexpr int AD_LIMIT_REACHED = 19001;

struct VideoReward {
  std::string_view Type;
  int Amount, TimesADay;
};
// The amount is for one video: ten videos at 250 make at most 2500 coins a day.
constexpr VideoReward VIDEO_REWARDS[] = {{"coins", 250, 10}, {"gems", 5, 5}, {"arcade_energy", 1, 3}};

struct WallOffer {
  std::string_view Id, Title, Task;
  int Coins;
};
// The ids become part of the source in the ledger, so an offer whose id changes can be paid again.
constexpr WallOffer WALL_OFFERS[] = {{"heron", "Heron Sleeves", "Look at the catalogue", 500},
                                     {"tiles", "Tile Harbour", "Play the first level", 1200},
                                     {"survey", "Three questions", "Say what you collect", 2000}};

const VideoReward& RewardOfType(std::string_view type) {
  const auto reward = std::ranges::find(VIDEO_REWARDS, type, &VideoReward::Type);
  if (reward == std::end(VIDEO_REWARDS))
    throw Refusal(MODEL_VALIDATION, fmt::format("No video pays in {}", type));
  // The reference points into the constant table and stays valid after the call.
  return *reward;
}

const VideoReward& AskedReward(const Call& call) {
  return RewardOfType(call.Text("ad_type"));
}

std::string SourceOfAd(const VideoReward& reward) {
  return fmt::format("ad/{}", reward.Type);
}

int CountVideosLeft(Call& call, const VideoReward& reward) {
  const VideosOfDay videos = CountVideos(call, reward.Type);
  return videos.Limit - videos.Watched;
}

json::value TellAllowance(Call& call) {
  const VideoReward& reward = AskedReward(call);
  return {{"amount", reward.Amount}, {"left", CountVideosLeft(call, reward)}};
}

json::value PayForVideo(Call& call) {
  const VideoReward& reward = AskedReward(call);
  if (CountVideosLeft(call, reward) <= 0) throw Refusal(AD_LIMIT_REACHED, "No more videos pay today.");
  call.Give({{reward.Type, reward.Amount}}, SourceOfAd(reward));
  // Counts afresh, so the number left already takes in the video just paid.
  return TellAllowance(call);
}

std::string SourceOfOffer(const WallOffer& offer) {
  return fmt::format("offer/{}", offer.Id);
}

json::value ListOffers(Call& call) {
  json::array open;
  for (const WallOffer& offer : WALL_OFFERS)
    if (Ledger(call).Count(SourceOfOffer(offer)) == 0)
      open.push_back(json::object{
          {"id", offer.Id}, {"title", offer.Title}, {"task", offer.Task}, {"coins", offer.Coins}});
  return json::object{{"offers", std::move(open)}};
}

json::value PayForOffer(Call& call) {
  const auto offer = std::ranges::find(WALL_OFFERS, call.Text("offer_id"), &WallOffer::Id);
  if (offer == std::end(WALL_OFFERS)) throw Refusal(NOT_FOUND, "There is no such offer.");
  // An offer is paid for once. An app that reports it again has missed the first answer.
  if (Ledger(call).Count(SourceOfOffer(*offer)) == 0)
    call.Give({{"coins", offer->Coins}}, SourceOfOffer(*offer));
  // The answer is the same whether the coins were paid now or before.
  return json::object{{"coins", offer->Coins}};
}

void Ads(Service& service) {
  service.Post("ad_allowance", TellAllowance);
  service.Post("ad_watched", PayForVideo);
  service.Post("offers", ListOffers);
  service.Post("offer_completed", PayForOffer);
}

const ServiceFile ADS_FILE{"outside", Ads};
}  // namespace

VideosOfDay CountVideos(Call& call, std::string_view type) {
  const VideoReward& reward = RewardOfType(type);
  // The date narrows the count to the day, whereas offers are counted without one and so stay
  // paid.
  return {reward.TimesADay, Ledger(call).Count(SourceOfAd(reward), call.Now().Date())};
}
}  // namespace Sandbox
