/*
 * Builds the data of a reward celebration from plain ids and amounts. Coins, gems, avatars and
 * progress on variants are copied in directly, while cards and trophies are looked up through
 * their managers first. The lookups are awaited one after another, and what they don't find is
 * missing from the result without stopping the rest.
 */
#include "app/samples/SampleRewards.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/core/config/URLs.h"
#include "app/profile/customization/CustomizationOptions.h"
#include "app/rewards/SetProgressTracker.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {

RECORD(SampleContainer, FIELD(Cards), FIELD(Key), FIELD(Picture), FIELD(Material))
RECORD(SampleVariant, FIELD(Summary), FIELD(Before))
RECORD(SampleRewards, FIELD(Containers), FIELD(Coins), FIELD(Gems), FIELD(Avatars), FIELD(Trophies),
       FIELD(Variants))

static Task<std::shared_ptr<ContainerRedemptionSequenceData>> FetchSampleContainer(
    SampleContainer container) {
  // All cards of the container are asked for in one call. If it fails, the container is still
  // made, but without cards.
  const auto models = co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(
      container.Cards, CollectibleManager::DefaultCacheTag);
  std::vector<std::shared_ptr<CollectibleModel>> cards;
  // Goes through the ids as listed, not through the result, which keeps their order and their
  // repeats: an id listed twice gives two cards.
  for (const std::string& id : container.Cards)
    if (models && models->contains(id)) cards.push_back(models->at(id));
  co_return std::make_shared<ContainerRedemptionSequenceData>(cards, container.Key, container.Picture,
                                                              container.Material);
}

// Takes rewards by value, so that the coroutine has its own copy to read after each wait, even if
// the caller's object is gone by then.
Task<RedemptionCelebrationData> SampleRewards::Fetch(SampleRewards rewards) {
  // SetProgress is a pointer, so its store must exist before the variants are added to it below.
  RedemptionCelebrationData data{
      .Coins = rewards.Coins, .Gems = rewards.Gems, .SetProgress = std::make_shared<SetProgressDataStore>()};
  data.CustomizationUnlocks[CustomizationOptions::TYPE_AVATAR] = rewards.Avatars;
  for (const SampleVariant& variant : rewards.Variants)
    data.SetProgress->VariantData.push_back(
        std::make_shared<VariantProgressModel>(variant.Summary, variant.Before));
  // Each container is awaited before the next one is begun, so they come out in the order given.
  for (const SampleContainer& container : rewards.Containers)
    data.CollectibleContainers.push_back(co_await FetchSampleContainer(container));
  // Without trophy ids everything is ready, and the request is spared.
  if (rewards.Trophies.empty()) co_return data;
  const auto trophies = co_await TrophyManager::Instance()->GetTrophyDefinitionsAsync(rewards.Trophies);
  // If the lookup gave no value, an empty map stands in, and the celebration goes on without
  // trophies.
  for (const auto& [id, trophy] : trophies.Value.value_or(TrophiesById())) data.Trophies.push_back(trophy);
  co_return data;
}

std::string SampleRewards::GetCampaignPicture() {
  return URLs::GetCampaignsImage("campaign-1.jpg");
}
}  // namespace Corvid
