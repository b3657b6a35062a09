/*
 * Starts celebrations from sample rewards in two ways. CelebrationSample fetches the rewards, adds
 * a theme picked by key and leaves the rest to the celebration manager; it can also open the
 * user's real packs. DirectedSample drives one sequence directly: it fetches, calls Init with data
 * that fits the sequence's type, and only then plays. A themed sequence runs its intro first, and
 * a flag set at the end of it decides what a tap does.
 */
#include "app/samples/CelebrationSamples.h"

#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionAcquisitionHelper.h"
#include "app/rewards/SetProgressTracker.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "app/rewards/packs/PacksService.h"
#include "app/shelf/celebration/CelebrationSummarySequence.h"
#include "app/shelf/celebration/ContainerCelebrationSequence.h"
#include "app/shelf/celebration/CurrencyCelebrationSequence.h"
#include "app/shelf/celebration/CustomizationCelebrationSequence.h"
#include "app/shelf/celebration/ThemeCelebrationSequence.h"
#include "app/shelf/celebration/TrophyCelebrationSequence.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(CelebrationSample, FIELD(rewards), FIELD(theme), METHOD(OpenPacks), METHOD(Celebrate))
COMPONENT(DirectedSample, FIELD(rewards), FIELD(sequence), FIELD(ended), METHOD(Tap))

Task<bool> CelebrationSample::OpenOwnPacks() {
  const auto packs =
      co_await PacksService::Instance()->FindPacksAsync("profile", ProfileManager::GetCurrentId());
  if (!packs || packs->empty()) co_return false;
  RedemptionResponseData grant;
  // Keyed by the instance, so two copies of the same pack stay two entries and both are opened.
  for (const PackInstanceModel& pack : *packs) grant.PackInstanceIds[pack.Id] = pack.PackId;
  co_return co_await RedemptionAcquisitionHelper::AcquireAsync(grant);
}

static std::shared_ptr<IPropertyFieldWrapper> SampleTheme(const std::string& key) {
  const std::shared_ptr<IPropertyFieldWrapper> themes[] = {
      std::make_shared<ContestThemeModel>(), std::make_shared<CraftingThemeModel>(),
      std::make_shared<MysteryBoxThemeModel>(),
      std::make_shared<CampaignThemeModel>(SampleRewards::GetCampaignPicture(), 2, 5, 1)};
  // Each theme knows its own key, so all are built and then searched. An unknown or empty key that
  // matches none gives a null theme.
  const auto found = std::ranges::find(themes, key, &IPropertyFieldWrapper::GetKey);
  return found == std::end(themes) ? nullptr : *found;
}

Task<> CelebrationSample::Celebrate() {
  RedemptionCelebrationData data = co_await SampleRewards::Fetch(rewards);
  data.Theme = SampleTheme(theme);
  co_await RedemptionCelebrationManager::Instance()->PlayAsync(data);
}

// Each sequence takes its own kind of data.
static std::shared_ptr<DirectorSetSequenceData> DataFor(const Ref<DirectorSetSequence>& sequence,
                                                        const RedemptionCelebrationData& data) {
  // The first cast that succeeds decides. Whatever matches none gets campaign theme data, so a new
  // kind of sequence needs its own branch above the last return.
  if (sequence.As<ContainerCelebrationSequence>())
    return std::make_shared<ContainerCelebrationData>(data.CollectibleContainers, "");
  if (sequence.As<CurrencyCelebrationSequence>())
    return std::make_shared<CurrencyCelebrationData>(data.Coins, data.Gems, "");
  if (sequence.As<CustomizationCelebrationSequence>())
    return std::make_shared<CustomizationCelebrationData>(data.CustomizationUnlocks, "");
  if (sequence.As<TrophyCelebrationSequence>())
    return std::make_shared<TrophyCelebrationData>(data.Trophies, "");
  // Reads through SetProgress, so a summary needs rewards that come with set progress.
  if (sequence.As<CelebrationSummarySequence>())
    return std::make_shared<CelebrationSummaryData>(data.SetProgress->VariantData, "");
  return std::make_shared<ThemeCelebrationSequenceData>(std::make_shared<CampaignThemeData>(
      RedemptionCelebrationManager::THEME_CAMPAIGN, SampleRewards::GetCampaignPicture(), 3, false));
}

Task<> DirectedSample::Play() {
  const RedemptionCelebrationData data = co_await SampleRewards::Fetch(rewards);
  sequence->Init(DataFor(sequence, data), {this, [this] { ended.Show(true); }});
  if (const auto theme = sequence.As<ThemeCelebrationSequence>())
    theme->PlayTheme({this, [this, theme] {
                        isIntroOver = true;
                        theme->PlayNext();
                      }});
  else
    sequence->Play();
}

void DirectedSample::Tap() {
  // The exchange clears the flag, so one tap after the intro ends the theme. Taps before that, or
  // later ones, skip.
  if (std::exchange(isIntroOver, false)) return sequence.As<ThemeCelebrationSequence>()->EndTheme({});
  sequence->Skip();
}

void DirectedSample::OnDisabled() {
  sequence.Try(&DirectorSetSequence::Reset);
}
}  // namespace Corvid
