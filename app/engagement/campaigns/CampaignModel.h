// CampaignModel: a campaign, and the user's journey through it once that has begun.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct JourneyOverviewDTO {
  std::string JourneyId;  // of the user's own journey, not of its definition
  bool HasFeed = false;
};

struct CampaignDTO {
  std::string CampaignId;
  std::optional<JourneyOverviewDTO> JourneyOverviewDto;
};

class CampaignModel {
 public:
  explicit CampaignModel(CampaignDTO record) : data(std::move(record)) {}

  const std::string& GetCampaignId() const { return data.CampaignId; }
  bool HasActiveJourney() const { return data.JourneyOverviewDto.has_value(); }
  std::string GetJoinedJourneyId() const {
    return HasActiveJourney() ? data.JourneyOverviewDto->JourneyId : "";
  }
  bool HasFeed() const { return HasActiveJourney() && data.JourneyOverviewDto->HasFeed; }

 private:
  CampaignDTO data;
};
}  // namespace Corvid
