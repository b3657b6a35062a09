/*
 * Turns campaign records into models that parse the status and the times once, at construction,
 * and read the rest from the record they keep, with the join model adding the first journey on
 * offer.
 */
#include "app/campaigns/CampaignModel.h"

#include "app/campaigns/WireWords.h"

namespace Corvid {
const std::map<std::string, CampaignStatus> CampaignModel::CampaignStatusLookup{
    {"live", CampaignStatus::Live},
    {"expired", CampaignStatus::Expired},
    {"coming_soon", CampaignStatus::ComingSoon},
    {"completed", CampaignStatus::Completed}};

// Status, StartAt and EndsAt are declared before campaignDTO, so they read the record before it is
// moved away.
CampaignModel::CampaignModel(CampaignDTO record)
    : Status(FindWord(CampaignStatusLookup, record.Status)),
      StartAt(ParseDate(record.StartTime).value_or(DateTime())),
      EndsAt(ParseDate(record.EndAt).value_or(DateTime())),
      campaignDTO(std::move(record)) {}

std::pair<std::optional<int>, std::optional<int>> CampaignModel::GetJourneyProgress() const {
  // GetJourney dereferences the optional without a check, so this test has to come first. Without
  // a journey both numbers are empty, not 0.
  if (!HasActiveJourney()) return {};
  return {GetJourney().CompletedTierCount, GetJourney().TotalTierCount};
}

CampaignJoinModel::CampaignJoinModel(const CampaignJoinDTO& record) : CampaignModel(record) {
  if (!record.JourneyJoinData.empty()) journey = record.JourneyJoinData.front();
}

std::optional<RedeemableData> CampaignJoinModel::GetJourneyAggregateRedeemables() const {
  return journey ? journey->Reward : std::nullopt;
}

std::vector<std::string> CampaignJoinModel::GetJourneyAggregateLinks() const {
  return journey ? journey->Deeplinks : std::vector<std::string>();
}
}  // namespace Corvid
