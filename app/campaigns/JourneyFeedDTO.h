// JourneyFeedDTO: what a comment tells of the journey that it was written in.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct JourneyFeedDTO {
  std::string JourneyDefinitionId, CampaignID, Title, Status;
};
}  // namespace Corvid
