// CampaignModel: a campaign, and what the user has made of it. Its times are instants; one that is missing or
// can't be read is DateTime().
#pragma once
#include <map>

#include "app/campaigns/CampaignData.h"

namespace Corvid {
enum class CampaignStatus { ComingSoon, Expired, Live, Completed };

class CampaignModel {
 public:
  // The states by the server's words for them, which it uses for journeys too.
  static const std::map<std::string, CampaignStatus> CampaignStatusLookup;

  explicit CampaignModel(CampaignDTO record);

  std::optional<CampaignStatus> Status;
  DateTime StartAt, EndsAt;

  // When the campaign starts and ends.
  std::vector<DateTime> GetMoments() const { return {StartAt, EndsAt}; }
  const std::string& GetName() const { return campaignDTO.Title; }
  const std::string& GetDescription() const { return campaignDTO.Description; }
  const std::string& GetImageURL() const { return campaignDTO.ImageURL; }
  const std::string& GetCampaignId() const { return campaignDTO.CampaignId; }

  // These are about the journey that the user has joined.
  bool HasActiveJourney() const { return campaignDTO.JourneyOverviewDto.has_value(); }
  std::string GetJoinedJourneyId() const { return HasActiveJourney() ? GetJourney().JourneyId : ""; }
  bool HasFeed() const { return HasActiveJourney() && GetJourney().HasFeed; }
  bool IsClaimable() const { return HasActiveJourney() && GetJourney().IsClaimable; }
  // How many tiers are completed, and how many there are.
  std::pair<std::optional<int>, std::optional<int>> GetJourneyProgress() const;

 protected:
  CampaignDTO campaignDTO;

 private:
  const JourneyOverviewDTO& GetJourney() const { return *campaignDTO.JourneyOverviewDto; }
};

// A campaign that can be joined. The journey to join is always the first that it offers.
class CampaignJoinModel final : public CampaignModel {
 public:
  explicit CampaignJoinModel(const CampaignJoinDTO& record);

  bool IsPreviewMode() const { return campaignDTO.Preview; }
  bool HasJourneys() const { return journey.has_value(); }
  std::string GetJourneyToJoinId() const { return journey ? journey->JourneyId : ""; }
  std::string GetJourneyDescriptionText() const { return journey ? journey->Description : ""; }
  std::string GetJourneyImageURL() const { return journey ? journey->ImageURL : ""; }
  std::optional<RedeemableData> GetJourneyAggregateRedeemables() const;
  std::vector<std::string> GetJourneyAggregateLinks() const;

 private:
  std::optional<JourneyJoinDTO> journey;
};
}  // namespace Corvid
