// LocalAdNetwork: what the local video services share. It shows the asset host's short film, has the sandbox
// pay who has seen it to the end, and tells the user when either fails. One video at a time.
#pragma once
#include <functional>
#include <map>

#include "app/net/Endpoint.h"
#include "app/services/ads/AdServices.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class RewardedFilm;

class LocalAdNetwork final : public Singleton<LocalAdNetwork> {
 public:
  struct Video {
    std::string Placement, AdType;  // "coins", "gems" or "arcade_energy"
    std::function<void()> Opened = [] {}, Closed = [] {};
    std::function<void(int amount)> Paid = [](int) {};
  };

  // Whether the placement pays no more today, as far as the sandbox has told.
  bool IsCapped(const std::string& placement) const;
  // Answers when the video is closed and paid for. Only a video that was paid has finished.
  Task<AdShowResult> Present(Video video);

 private:
  // Answers how many more videos the user may watch today. Nothing when the sandbox refuses or doesn't say.
  Task<std::optional<int>> Tell(Endpoint endpoint, Video video, bool isPayment);
  Task<AdShowResult> Play(Ref<RewardedFilm> screen, Video video);

  Ref<RewardedFilm> film;
  Task<std::optional<int>> payment;
  std::map<std::pair<std::string, std::string>, DateTime> cappedOn;  // by profile and placement
};
}  // namespace Corvid
