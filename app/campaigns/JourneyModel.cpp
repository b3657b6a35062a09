/*
 * Builds the journey's tree of tiers, objectives and requirements, joining each definition with
 * the user's own instance of it. JourneyModel makes the tiers, a tier its objectives and an
 * objective its requirements; FindInstance matches the instances of the lower two, while a tier's
 * comes inside its definition. Without an instance a part is still built, with its progress empty
 * or at a default. The server's words become enum values through the lookup tables during
 * construction. Once the tiers exist, JourneyModel derives the tier in progress and, from that,
 * whether the journey can be restarted.
 */
#include "app/campaigns/JourneyModel.h"

#include <algorithm>

#include "app/campaigns/WireWords.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/DeepLinkConstants.h"

namespace Corvid {
// The first instance that names a definition tells the user's state of it.
template <class T>
static std::optional<T> FindInstance(const std::vector<T>& instances, std::string T::* definitionId,
                                     const std::string& id) {
  const auto found = std::ranges::find(instances, id, definitionId);
  // Returns a copy, so the model that gets it doesn't depend on the list it was found in.
  return found == instances.end() ? std::nullopt : std::optional(*found);
}

// ---- Requirements

using Requirement = RequirementModel::RequirementType;

const std::map<std::string, RequirementModel::RequirementCounterType>
    RequirementModel::RequirementCounterTypeMap{{"specific_counter", RequirementCounterType::Specific},
                                                {"generic_counter", RequirementCounterType::Generic}};

// A word that isn't listed leaves TrackedType empty. A new type needs a word here, an entry in
// RequirementDeeplinkMap and a case in TermOf.
const std::map<std::string, Requirement> RequirementModel::RequirementTrackTypeMap{
    {"arcade", Requirement::Arcade},
    {"trade_sent", Requirement::TradeSent},
    {"trade_accepted", Requirement::TradeAccepted},
    {"collectible", Requirement::Collectible},
    {"pack", Requirement::Pack},
    {"mystery_box", Requirement::MysteryBox},
    {"product", Requirement::Product},
    {"parallel", Requirement::Crafting},
    {"trophy", Requirement::Trophy},
    {"contest", Requirement::Contests}};

// Every type needs an entry, even an empty one as for Product and Trophy, because GetDeeplink uses
// at(), which throws for a missing key.
const std::map<Requirement, std::string> RequirementModel::RequirementDeeplinkMap{
    {Requirement::Arcade, std::string(DeepLinkConstants::WHEEL)},
    {Requirement::TradeSent, std::string(DeepLinkConstants::TRADE)},
    {Requirement::TradeAccepted, std::string(DeepLinkConstants::TRADE)},
    {Requirement::Collectible, std::string(DeepLinkConstants::STORE)},
    {Requirement::Pack, std::string(DeepLinkConstants::STORE)},
    {Requirement::MysteryBox, std::string(DeepLinkConstants::HOME)},
    {Requirement::Product, ""},
    {Requirement::Crafting, std::string(DeepLinkConstants::FUSION)},
    {Requirement::Trophy, ""},
    {Requirement::Contests, std::string(DeepLinkConstants::CONTESTS)}};

// The switch has no default, so a compiler that warns of unhandled enum values can point out a
// type without a term.
static const char* TermOf(Requirement type) {
  switch (type) {
    case Requirement::Arcade:
      return "Campaigns/GENERIC_REQUIREMENT_ARCADE_PLURAL";
    case Requirement::TradeSent:
      return "Campaigns/GENERIC_REQUIREMENT_TRADE_SEND_PLURAL";
    case Requirement::TradeAccepted:
      return "Campaigns/GENERIC_REQUIREMENT_TRADE_ACCEPT_PLURAL";
    case Requirement::Collectible:
      return "Campaigns/GENERIC_REQUIREMENT_COLLECTIBLE_PLURAL";
    case Requirement::Pack:
      return "Campaigns/GENERIC_REQUIREMENT_PACK_PLURAL";
    case Requirement::MysteryBox:
      return "Campaigns/GENERIC_REQUIREMENT_MYSTERY_BOX_PLURAL";
    case Requirement::Product:
      return "Campaigns/GENERIC_REQUIREMENT_STORE_ITEM_PURCHASE_PLURAL";
    case Requirement::Crafting:
      return "Campaigns/GENERIC_REQUIREMENT_CRAFT_PLURAL";
    case Requirement::Trophy:
      return "Campaigns/GENERIC_REQUIREMENT_TROPHY_PLURAL";
    case Requirement::Contests:
      return "Campaigns/GENERIC_REQUIREMENT_CONTESTS_PLURAL";
  }
  return "";
}

// CounterType and TrackedType are declared before definitionData, so they read the definition
// before it is moved. Declaring them after it would have them read a moved-from record.
RequirementModel::RequirementModel(RequirementDTO definition, std::optional<RequirementInstanceDTO> instance)
    : CounterType(FindWord(RequirementCounterTypeMap, definition.CounterType)),
      TrackedType(FindWord(RequirementTrackTypeMap, definition.TrackedType)),
      definitionData(std::move(definition)),
      instanceData(std::move(instance)) {}

// Empty means that the user has no instance of the requirement, which differs from an instance
// that isn't claimable yet.
std::optional<bool> RequirementModel::IsClaimable() const {
  return instanceData ? std::optional(instanceData->Claimable) : std::nullopt;
}

// An unknown type gets the link of Arcade, whereas GetGenericRequirementText gives no text for it.
std::string RequirementModel::GetDeeplink() const {
  return RequirementDeeplinkMap.at(TrackedType.value_or(RequirementType::Arcade));
}

std::string RequirementModel::GetGenericRequirementText() const {
  if (!TrackedType) return "";
  // The count is used twice: to choose the plural form and to fill it in. For 3 packs, the form
  // for 3 is looked up and 3 is put into it.
  return Format(TermLookup::GetPlural(TermOf(*TrackedType), GetRequiredCount()), GetRequiredCount());
}

// ---- Objectives

ObjectiveModel::ObjectiveModel(ObjectiveDefinitionDTO definition,
                               std::optional<ObjectiveInstanceDTO> instance)
    : definitionData(std::move(definition)), instanceData(std::move(instance)) {
  // Requirements keeps the order of the definitions, and a requirement without an instance counts
  // 0 completed.
  for (const RequirementDTO& requirement : definitionData.RequirementsData)
    Requirements.emplace_back(
        requirement, instanceData ? FindInstance(instanceData->RequirementInstances,
                                                 &RequirementInstanceDTO::DefinitionId, requirement.Id)
                                  : std::nullopt);

  // The links of interactions only ever join other links.
  const ObjectiveDeeplinksDTO& links = definitionData.ObjectiveDeeplinks;
  // This leaves the constructor, so a step that doesn't concern links belongs above it. With two
  // links and one interaction link, Deeplinks gets three entries, the interaction last; with no
  // list of links it stays empty.
  if (!links.Deeplinks) return;
  for (const DeeplinkDTO& link : *links.Deeplinks) Deeplinks.emplace_back(link);
  for (const std::string& link : links.InteractionLinks) Deeplinks.emplace_back(DeeplinkDTO{.Url = link});
}

// ---- Tiers

const std::map<std::string, TierStatus> TierModel::TierStatusLookup{{"claimed", TierStatus::Claimed},
                                                                    {"in_progress", TierStatus::InProgress},
                                                                    {"locked", TierStatus::Locked},
                                                                    {"incomplete", TierStatus::Incomplete},
                                                                    {"failed", TierStatus::Failed}};

const std::map<std::string, Corvid::TierCompletionType> TierModel::TierCompletionTypeLookup{
    {"general_criteria", Corvid::TierCompletionType::GeneralCriteria},
    {"expiration", Corvid::TierCompletionType::Expiration}};

// The completion type is read before the definition is moved into definitionDto, and the instance
// is copied from definitionDto after that. Both rely on the order in which the header declares the
// members.
TierModel::TierModel(TierDefinitionDTO definition)
    : Status(TierStatus::Locked),
      TierCompletionType(FindWord(TierCompletionTypeLookup, definition.CompletionType)
                             .value_or(Corvid::TierCompletionType::GeneralCriteria)),
      definitionDto(std::move(definition)),
      instance(definitionDto.TierInstance) {
  if (instance) {
    // A tier is Locked without an instance, and also when the word for its status is unknown.
    Status = FindWord(TierStatusLookup, instance->Status).value_or(TierStatus::Locked);
    IndividualExpireTime = ParseDate(instance->ExpireAt).value_or(DateTime());
  }
  for (const ObjectiveDefinitionDTO& objective : definitionDto.Objectives)
    Objectives.emplace_back(objective, instance ? FindInstance(instance->ObjectiveInstances,
                                                               &ObjectiveInstanceDTO::ObjectiveDefinitionId,
                                                               objective.ObjectiveId)
                                                : std::nullopt);
}

// Looks at the user's instances directly, not at Objectives, so an instance counts even if the
// definition lists no objective for it.
bool TierModel::HasClaimableObjective() const {
  return instance && std::ranges::any_of(instance->ObjectiveInstances, &ObjectiveInstanceDTO::Claimable);
}

// ---- Journeys

JourneyModel::JourneyModel(JourneyOverviewDTO record) : data(std::move(record)) {
  // Without the inner journey there are no tiers and no campaign, but the completed and total
  // counts still come from the outer record.
  if (data.Journey) {
    for (const TierDefinitionDTO& tier : data.Journey->TierDefinitions)
      Tiers.push_back(std::make_shared<TierModel>(tier));
    if (data.Journey->Campaign) CampaignModel.emplace(*data.Journey->Campaign);
  }
  // The order matters: FindInProgressTier needs Tiers to be filled, and IsRestartable reads
  // InProgressTier.
  InProgressTier = FindInProgressTier();
  JourneyRestartable = IsRestartable();
}

JourneyModel::Tier JourneyModel::FindInProgressTier() const {
  if (Tiers.empty()) return nullptr;
  const auto locked =
      std::ranges::find_if(Tiers, [](const Tier& tier) { return tier->Status == TierStatus::Locked; });
  // The tier in progress is the one just before the first locked one: with Claimed, InProgress,
  // Locked it is the second. If none is locked, find_if gives the end and the last tier is taken;
  // if the first is locked there is none before it, so the first itself is taken.
  return locked == Tiers.begin() ? Tiers.front() : *std::prev(locked);
}

bool JourneyModel::IsRestartable() const {
  // At least one completed tier is required, so a journey that failed in its first tier, with 0
  // completed, can't be restarted. The test for a total of 0 keeps out a journey without tiers.
  if (!data.Repeatable || data.CompletedTierCount == 0 || data.TotalTierCount == 0) return false;
  // With 5 of 5 completed the journey is restartable; with 2 of 5 it is only if the tier in
  // progress has failed.
  return data.CompletedTierCount == data.TotalTierCount ||
         (InProgressTier && InProgressTier->Status == TierStatus::Failed);
}

// Replaces the pointer and not the tier behind it, which is const, so whoever holds the earlier
// tier keeps it unchanged.
void JourneyModel::UpdateTierModel(const Tier& tier) {
  const auto same = std::ranges::find_if(
      Tiers, [&](const Tier& present) { return present->GetInstanceId() == tier->GetInstanceId(); });
  // An unknown instance is logged and Tiers stays as it was; the tier isn't appended.
  if (same == Tiers.end()) return AppLog::LogError("Problem updating tier model " + tier->GetTitle());
  *same = tier;
}

// ---- Rewards

std::string CampaignRedeemable::GetRedeemableSourceDisplayText() const {
  // Index matters for requirements only: the second requirement of an objective passes 2 to its
  // term.
  switch (SourceType) {
    case RedeemableSourceType::Objective:
      return TermLookup::Get("Campaigns/OBJECTIVE_REWARD");
    case RedeemableSourceType::Tier:
      return TermLookup::Get("Campaigns/TIER_REWARD");
    case RedeemableSourceType::Requirement:
      return TermLookup::Get("Campaigns/REQUIREMENT_REWARD", Index);
  }
  return "";
}
}  // namespace Corvid
