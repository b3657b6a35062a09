// CampaignModel: a campaign, and the user's journey through it once that has begun.
#pragma once
#include <map>

#include "app/Corvid.h"

namespace Corvid {
enum class CampaignStatus { ComingSoon, Expired, Live, Completed };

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
  // By the words of the server, which uses them for journeys too.
  static inline const std::map<std::string, CampaignStatus> CampaignStatusLookup{
      {"live", CampaignStatus::Live},
      {"expired", CampaignStatus::Expired},
      {"coming_soon", CampaignStatus::ComingSoon},
      {"completed", CampaignStatus::Completed}};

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
