#include "app/collectibles/sets/SetDetailController.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/sets/SetCollectiblesList.h"
#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/collectibles/sets/SetCollectionService.h"
#include "app/collectibles/sets/SetDetailView.h"
#include "app/collectibles/sets/SetVariantsList.h"
#include "app/collectibles/sets/SetWavesList.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/awards/AwardsController.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
namespace {
using Mode = SetDetailController::Mode;

const char* TitleOf(Mode mode) {
  constexpr const char* TERMS[] = {"Sets/WAVES", "Sets/VARIANTS", "Sets/COLLECTIBLES"};
  return TERMS[int(mode)];
}

bool ShowsDescription(Mode mode) {
  return ConfigManager::Get(ConfigSection::UI, "ShowSetDescription", true) &&
         (mode != Mode::Collectibles ||
          ConfigManager::Get(ConfigSection::UI, "ShowSetCollectiblesDescription", false));
}
}  // namespace

COMPONENT(SetDetailController, FIELD(view), FIELD(loadingScreen), FIELD(wavesList), FIELD(variantsList),
          FIELD(collectiblesList), FIELD(awardsController), FIELD(nothing), FIELD(failure), METHOD(Retry))

void SetDetailController::OnCreated() {
  Listen(wavesList->WaveSelectedEvent, &SetDetailController::OnWave);
  Listen(wavesList->AllWavesSelectedEvent, &SetDetailController::OnAllWaves);
  Listen(variantsList->VariantSelectedEvent, &SetDetailController::OnVariant);
  Listen(collectiblesList->LoadFailed, &SetDetailController::ShowFailure);
  Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(), &SetDetailController::OnRedemptionAcquired);
  Listen(GlobalEventDispatcher::Of<HoldingsChanged>(), &SetDetailController::OnHoldingsChanged);
}

void SetDetailController::Initialize(const SetDetailInitializationData& data) {
  dataHelper = {};
  dataHelper.Set = data.Set.value_or(SetModel());
  view->SetSet(dataHelper.Set);
  initialized = collectiblesAcquiredSinceRefresh = false;
  if (!data.Set) return ShowInPlaceOfList(nothing);
  AwardsManager::Instance()->FetchMarks();
  Forget(InitStartingModeAsync(data));
}

// ---- Choosing

// A wave or variant that isn't found leaves the screen one level higher.
Task<> SetDetailController::InitStartingModeAsync(SetDetailInitializationData data) {
  const SetModel& set = dataHelper.Set;
  const auto wave = set.IsSingleWave()    ? set.waves.front()
                    : data.WaveId.empty() ? std::nullopt
                                          : set.FindWave(data.WaveId);
  if (!wave) co_return SetMode(Mode::Waves);

  const auto run = level.Begin();
  ResetMode();
  loadingScreen->ShowDefault();
  dataHelper.InitWave(false, *wave);
  const auto variants = co_await dataHelper.WaveTask;
  if (!run.IsCurrent()) co_return;
  if (!variants) co_return FailEntry([this, data] { Forget(InitStartingModeAsync(data)); });
  if (variants->IsSingleVariant() && data.VariantId.empty()) data.VariantId = variants->Variants.front().id;
  dataHelper.InitVariant(data.VariantId);
  const bool hasVariant = (co_await dataHelper.VariantTask).has_value();
  SetMode(hasVariant ? Mode::Collectibles : Mode::Variants);
}

Task<> SetDetailController::OnWave(WaveModel wave) {
  const auto run = level.Begin();
  loadingScreen->ShowDefault();
  dataHelper.InitWave(false, wave);
  const auto variants = co_await dataHelper.WaveTask;
  if (!run.IsCurrent()) co_return;
  if (!variants) co_return FailEntry([this, wave] { Forget(OnWave(wave)); });
  if (variants->IsSingleVariant()) co_return OnVariant(variants->Variants.front());
  SetMode(Mode::Variants);
}

void SetDetailController::FailEntry(std::function<void()> entry) {
  SetMode(Mode::Variants);
  enterAgain = std::move(entry);
}

void SetDetailController::OnAllWaves(WaveModel all) {
  dataHelper.InitWave(true, std::move(all));
  SetMode(Mode::Variants);
}

void SetDetailController::OnVariant(const VariantModel& variant) {
  dataHelper.InitVariant(variant.id);
  SetMode(Mode::Collectibles);
  AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_VARIANT,
                               {AnalyticsConstants::VARIANT_CLICKED, variant.name});
}

// ---- Showing

void SetDetailController::SetMode(Mode mode) {
  const auto run = level.Begin();
  currentMode = mode;
  enterAgain = nullptr;
  initialized = true;
  ResetMode();
  view->SetListTitle(TitleOf(mode));
  view->SetDescriptionVisible(ShowsDescription(mode));
  switch (mode) {
    case Mode::Waves:
      ShowWaves();
      return AnalyticsManager::TrackSets_OnWave();
    case Mode::Variants:
      Forget(ShowVariantsAsync(run));
      return AnalyticsManager::TrackSets_OnVariants();
    case Mode::Collectibles:
      Forget(ShowCollectiblesAsync(run));
      return AnalyticsManager::TrackSets_OnCollectibles();
  }
}

void SetDetailController::ResetMode() {
  loadingScreen->Hide();
  view->HideBackButton();
  ShowAwards({});
  ShowInPlaceOfList({});
}

// Awards take the place of the header: their card names the set too.
void SetDetailController::ShowAwards(const AwardModels& awards) {
  awardsController->Initialize(awards, {this, &SetDetailController::OnClaim}, false);
  view->SetHeaderVisible(awards.empty());
}

void SetDetailController::OnClaim() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_CLAIM_AWARD_SUCCESS,
                               {AnalyticsConstants::SET_ID, dataHelper.Set.id});
  Forget(ForceRefresh());
}

void SetDetailController::ShowInPlaceOfList(const Ref<SceneObject>& notice) {
  view->SetCompletionMeterVisibility(false);
  collectiblesList->Clear();
  wavesList.Show(false);
  variantsList.Show(false);
  collectiblesList.Show(false);
  nothing.Show(notice == nothing);
  failure.Show(notice == failure);
}

void SetDetailController::OfferWayBackTo(Mode above) {
  if (above == Mode::Waves && dataHelper.Set.IsSingleWave()) return view->HideBackButton();
  view->SetBackButton({this, [this, above] { SetMode(above); }}, TitleOf(above));
}

void SetDetailController::ShowWaves() {
  wavesList.Show();
  wavesList->Init(dataHelper.Set.waves);
}

Task<> SetDetailController::ShowVariantsAsync(Latest::Run run) {
  OfferWayBackTo(Mode::Waves);
  view->SetCompletionMeterLoading();
  loadingScreen->ShowDefault();
  const auto wave = co_await dataHelper.WaveTask;
  if (!run.IsCurrent()) co_return;
  loadingScreen->Hide();
  if (!wave || wave->Variants.empty()) co_return ShowInPlaceOfList(wave ? nothing : failure);
  view->SetCompletionMeter(wave->CurrentCount, wave->TotalCount);
  variantsList.Show();
  variantsList->Init(wave->Variants, GetActiveWaveName(*wave));
}

Task<> SetDetailController::ShowCollectiblesAsync(Latest::Run run) {
  OfferWayBackTo(Mode::Variants);
  view->SetCompletionMeterLoading();
  loadingScreen->ShowDefault();
  const auto wave = co_await dataHelper.WaveTask;
  const auto variant = co_await dataHelper.VariantTask;
  if (!run.IsCurrent()) co_return;
  loadingScreen->Hide();
  if (!wave || !variant) co_return ShowInPlaceOfList(wave ? nothing : failure);
  if (wave->IsSingleVariant()) OfferWayBackTo(Mode::Waves);
  view->SetCompletionMeter(variant->ownedCollectibleCount, variant->totalCollectibleCount);
  ShowAwards(variant->Awards);
  collectiblesList.Show();
  collectiblesList->Init(variant->cardIds, variant->totalCollectibleCount);
  collectiblesList->SetTitle(NameWithin(GetActiveWaveName(*wave), variant->name));
}

std::string SetDetailController::GetActiveWaveName(const WaveModelData& wave) const {
  if (dataHelper.Set.IsSingleWave()) return {};
  return wave.IsAllWaves ? TermLookup::Get("Sets/ALL_WAVES_PREFIX") : wave.Wave.name;
}

// ---- Refreshing

void SetDetailController::Retry() {
  if (enterAgain) {
    failure.Show(false);
    return std::invoke(std::function(enterAgain));  // a copy, since its outcome replaces the original
  }
  dataHelper.RefreshWavesAndVariants();
  SetMode(currentMode);
}

void SetDetailController::OnRedemptionAcquired(const RedemptionAcquiredEvent& event) {
  if (!event.Collectibles.empty()) collectiblesAcquiredSinceRefresh = true;
}

void SetDetailController::OnEnabled() {
  if (std::exchange(collectiblesAcquiredSinceRefresh, false) && initialized) Forget(ForceRefresh());
}

Task<> SetDetailController::ForceRefresh() {
  collectiblesAcquiredSinceRefresh = false;
  LoadingLease loading;
  co_await AwardsManager::Instance()->RefreshVariantsAndGetNumClaimableAwards(true);
  const auto found = co_await SetCollectionService::Instance()->GetSet(dataHelper.Set.id);
  loading.Release();
  if (IsGone()) co_return;
  if (!found) co_return ReportFailure(found);
  if (found.Data->empty()) co_return SetCollectionManager::ShowInvalidSet();
  dataHelper.Set = found.Data->front();
  view->SetSet(dataHelper.Set);
  Retry();
}
}  // namespace Corvid
