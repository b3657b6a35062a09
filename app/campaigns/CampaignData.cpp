/*
 * Ties the members of the campaign records to their names on the wire. Records nest from the
 * campaign through its journey and tiers down to requirements, and the user's instances point back
 * to their definitions by id: DefinitionId for a requirement, ObjectiveDefinitionId for an
 * objective.
 */
#include "app/campaigns/CampaignData.h"

#include "app/campaigns/JourneyFeedDTO.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// The quoted names belong to the wire and must stay when a member is renamed; some differ widely,
// such as CounterType from "sub_type" and RequirementDescription from "reward_description". The
// same name can also stand for different things: in JourneyOverviewDTO "id" is the user's own
// journey and "journey_id" its definition, whereas in JourneyJoinDTO "id" fills JourneyId.
// CampaignJoinDTO lists only its journeys and takes the rest through BASE, so a field added to
// CampaignDTO's list serves both.
RECORD(RequirementDTO, FIELD(Id, "id"), FIELD(CounterType, "sub_type"),
       FIELD(RequiredCount, "required_count"), FIELD(Reward, "reward"), FIELD(TrackedType, "tracked_type"),
       FIELD(TrackedIds, "tracked_ids"))
RECORD(RequirementInstanceDTO, FIELD(DefinitionId, "requirement_id"),
       FIELD(CompletedCount, "completed_count"), FIELD(Claimable, "claimable"))
RECORD(ObjectiveDeeplinksDTO, FIELD(ProductLinks, "products"), FIELD(InteractionLinks, "interactions"),
       FIELD(Deeplinks, "deeplinks"))
RECORD(ObjectiveDefinitionDTO, FIELD(ObjectiveId, "id"), FIELD(TierId, "tier_id"), FIELD(Reward, "reward"),
       FIELD(ObjectiveDeeplinks, "links"), FIELD(RequirementsData, "requirements"))
RECORD(ObjectiveInstanceDTO, FIELD(ObjectiveInstanceId, "id"), FIELD(ObjectiveDefinitionId, "objective_id"),
       FIELD(Claimable, "claimable"), FIELD(RequirementInstances, "requirement_instances"))
RECORD(TierInstanceDTO, FIELD(Id, "id"), FIELD(JourneyInstanceId, "journey_instance_id"),
       FIELD(Status, "status"), FIELD(ClaimedAt, "claimed_at"), FIELD(ClaimedReward, "claimed_rewards"),
       FIELD(ObjectiveInstances, "objective_instances"), FIELD(ExpireAt, "expire_at"))
RECORD(TierDefinitionDTO, FIELD(Id, "id"), FIELD(JourneyId, "journey_id"), FIELD(Title, "title"),
       FIELD(Description, "description"), FIELD(RequirementDescription, "reward_description"),
       FIELD(ImageURL, "image"), FIELD(Reward, "overall_reward"), FIELD(IsThreshold, "is_threshold"),
       FIELD(CompletionType, "completion_type"), FIELD(Objectives, "objectives"),
       FIELD(TierInstance, "tier_instance"), FIELD(DisableCompletedProducts, "disable_completed_products"))
RECORD(JourneyDTO, FIELD(HasFeed, "has_feed"), FIELD(ImageURL, "image"), FIELD(Description, "description"),
       FIELD(Title, "title"), FIELD(Campaign, "campaign"), FIELD(TierDefinitions, "tiers"))
RECORD(JourneyOverviewDTO, FIELD(JourneyId, "id"), FIELD(JourneyDefinitionId, "journey_id"),
       FIELD(Status, "status"), FIELD(TotalTierCount, "total_tier_count"),
       FIELD(CompletedTierCount, "completed_tier_count"), FIELD(Journey, "journey"),
       FIELD(Repeatable, "allow_repeat"), FIELD(HasFeed, "has_feed"), FIELD(IsClaimable, "is_claimable"))
RECORD(CampaignDTO, FIELD(ImageURL, "image"), FIELD(StartTime, "start_at"), FIELD(PlayStyle, "play_style"),
       FIELD(Status, "status"), FIELD(EndAt, "end_at"), FIELD(Description, "description"),
       FIELD(Title, "title"), FIELD(ExpireAt, "expire_at"), FIELD(Preview, "preview"),
       FIELD(CampaignId, "id"), FIELD(JourneyOverviewDto, "joined_journey"))
RECORD(JourneyJoinDTO, FIELD(JourneyId, "id"), FIELD(Description, "description"), FIELD(ImageURL, "image"),
       FIELD(Title, "title"), FIELD(NumTiers, "num_tiers"), FIELD(Reward, "aggregate_rewards"),
       FIELD(Deeplinks, "aggregate_links"))
RECORD(CampaignJoinDTO, FIELD(JourneyJoinData, "journeys"), BASE(CampaignDTO))
RECORD(JourneyFeedDTO, FIELD(JourneyDefinitionId, "journey_id"), FIELD(CampaignID, "campaign_id"),
       FIELD(Title, "title"), FIELD(Status, "status"))
}  // namespace Corvid
