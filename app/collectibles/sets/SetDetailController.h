// SetDetailController: the screen of one set, a level at a time: its waves, a wave's variants, a variant's
// cards. A level that has a single entry is passed over, down and up.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetDataHelper.h"
#include "app/collectibles/sets/SetDetailInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AwardsController;
class LoadingScreenController;
class SetCollectiblesList;
class SetDetailView;
class SetVariantsList;
class SetWavesList;
struct HoldingsChanged;
struct RedemptionAcquiredEvent;

class SetDetailController final : public Component, public ITypedInitializer<SetDetailInitializationData> {
 public:
  enum class Mode { Waves, Variants, Collectibles };

  void Initialize(const SetDetailInitializationData& data) override;
  void SetMode(Mode mode);
  // Shows the same level again, with what the server has now.
  Task<> ForceRefresh();
  void Retry();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  Task<> InitStartingModeAsync(SetDetailInitializationData data);
  Task<> OnWave(WaveModel wave);
  void OnAllWaves(WaveModel all);
  void OnVariant(const VariantModel& variant);
  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);
  void OnHoldingsChanged(const HoldingsChanged&) { collectiblesAcquiredSinceRefresh = true; }

  void FailEntry(std::function<void()> entry);
  void ResetMode();
  void ShowAwards(const AwardModels& awards);
  void OnClaim();
  void ShowWaves();
  Task<> ShowVariantsAsync(Latest::Run run);
  Task<> ShowCollectiblesAsync(Latest::Run run);
  void OfferWayBackTo(Mode above);
  void ShowInPlaceOfList(const Ref<SceneObject>& notice);
  void ShowFailure() { ShowInPlaceOfList(failure); }
  std::string GetActiveWaveName(const WaveModelData& wave) const;

  Ref<SetDetailView> view;
  Ref<LoadingScreenController> loadingScreen;
  Ref<SetWavesList> wavesList;
  Ref<SetVariantsList> variantsList;
  Ref<SetCollectiblesList> collectiblesList;
  Ref<AwardsController> awardsController;
  Ref<SceneObject> nothing, failure;

  SetDataHelper dataHelper;
  Mode currentMode = Mode::Waves;
  // Set when the way into a wave has failed: where it leads isn't known yet.
  std::function<void()> enterAgain;
  Latest level;  // what was begun for a level that has been left shows nothing
  bool initialized = false, collectiblesAcquiredSinceRefresh = false;
};
}  // namespace Corvid
