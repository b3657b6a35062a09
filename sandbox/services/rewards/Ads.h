// Ads: how many videos pay the acting collector in a kind of reward.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

struct VideosOfDay {
  int Limit, Watched;
};
VideosOfDay CountVideos(Call& call, std::string_view type);

}  // namespace Sandbox
