/*
 * Turns the description of a reward into step records, grouped by kind of reward, which
 * GetProperyFieldValue hands out by type. The constructor works out the theme key once and passes
 * it to one helper for each kind. A group whose condition fails stays unset, whereas the container
 * group is set even when it has no records. Container records are the caller's own shared objects
 * and are filled in here, while the other kinds get new records.
 */
#include "app/rewards/celebration/RedemptionCelebrationCreateData.h"

#include "app/profile/customization/CustomizationOptions.h"
#include "app/rewards/NewCollectibleTracker.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/rewards/celebration/RedemptionSequenceData.h"

namespace Corvid {
using StepRecords = std::vector<std::shared_ptr<RedemptionCelebrationStepData>>;

static StepRecords CurrencyRecords(const RedemptionCelebrationData& data, const std::string& theme) {
  StepRecords records;
  // The order of the pairs is the order of the records, coins before gems. With 50 coins and 0
  // gems the result is a single record, for "Coin" with 50.
  for (const auto& [key, amount] : {std::pair{"Coin", data.Coins}, {"Gem", data.Gems}})
    if (amount > 0) records.push_back(std::make_shared<CurrencyRedemptionSequenceData>(key, theme, amount));
  return records;
}

static StepRecords ContainerRecords(const RedemptionCelebrationData& data, const std::string& theme,
                                    const Ref<LayeredScene>& scene) {
  // One tracker is shared by all containers, so it is given the cards of every pack and not just
  // those of one.
  const auto tracker = std::make_shared<NewCollectibleTracker>();
  for (const auto& container : data.CollectibleContainers) {
    // A key that the container brought along wins over the theme. The write goes to the caller's
    // shared object, so a container used a second time keeps the theme it got first.
    if (container->OverrideKey.empty()) container->OverrideKey = theme;
    container->NewCollectibleTracker = tracker;
    container->LayeredScene = scene;
    tracker->Add(container->Collectibles);
  }
  return {data.CollectibleContainers.begin(), data.CollectibleContainers.end()};
}

static StepRecords AvatarRecords(const RedemptionCelebrationData& data, const std::string& theme,
                                 const CustomizationOptions& options) {
  const auto ids = data.CustomizationUnlocks.find(CustomizationOptions::TYPE_AVATAR);
  if (ids == data.CustomizationUnlocks.end()) return {};
  StepRecords records;
  for (const auto& avatar : options.GetList<AvatarCustomizationDefinition>(ids->second))
    records.push_back(std::make_shared<AvatarRedemptionSequenceData>("Avatar", theme, avatar));
  return records;
}

static StepRecords TrophyRecords(const RedemptionCelebrationData& data, const std::string& theme) {
  StepRecords records;
  for (const auto& trophy : data.Trophies)
    records.push_back(std::make_shared<TrophyRedemptionSequenceData>("Trophy", theme, trophy));
  return records;
}

static StepRecords SummaryRecords(const RedemptionCelebrationData& data, const std::string& theme) {
  const auto summary = std::make_shared<SummaryRedemptionSequenceData>("SetProgress", theme);
  // The constructor calls this only when HasSetProgress holds. That check is what guarantees a
  // non-null SetProgress where there is no tracker.
  if (data.SetTracker)
    summary->SetProgressTracker(*data.SetTracker);
  else
    summary->SetProgressDataStores({*data.SetProgress});
  return {summary};
}

RedemptionCelebrationCreateData::RedemptionCelebrationCreateData(const RedemptionCelebrationData& data,
                                                                 const CustomizationOptions* options,
                                                                 const Ref<LayeredScene>& scene)
    : RedemptionCelebrationStepData(RedemptionCelebrationManager::THEME_DEFAULT), ThemeData(data.Theme) {
  const std::string theme = data.Theme ? data.Theme->GetKey() : "";
  // Key starts as THEME_DEFAULT and gives way only to a theme with a name. The helpers get the
  // plain theme key, which is empty when there is no theme.
  if (!theme.empty()) Key = theme;
  if (data.HasCurrencyData()) CurrencyData = {CurrencyRecords(data, theme), scene};
  ContainerData = {ContainerRecords(data, theme, scene), scene};
  // Without options the group stays unset. With options but no unlocked avatars it is set and
  // holds no records.
  if (options) AvatarData = {AvatarRecords(data, theme, *options), scene};
  if (data.HasTrophyData()) TrophyData = {TrophyRecords(data, theme), scene};
  if (data.HasSetProgress()) SummaryData = {SummaryRecords(data, theme), scene};
}

PropertyValue RedemptionCelebrationCreateData::GetProperyFieldValue(RedemptionCelebrationType key) const {
  using enum RedemptionCelebrationType;
  // clang-format off
  switch (key) {
    case Theme: return ThemeData;
    case Currency: return CurrencyData;
    case Container: return ContainerData;
    case Avatar: return AvatarData;
    case Trophy: return TrophyData;
    case Summary: return SummaryData;
  }
  // clang-format on
  return {};
}
}  // namespace Corvid
