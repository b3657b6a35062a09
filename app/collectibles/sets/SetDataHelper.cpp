#include "app/collectibles/sets/SetDataHelper.h"

#include "app/collectibles/sets/SetCollectionService.h"

namespace Corvid {
void SetDataHelper::InitWave(bool all, WaveModel wave) {
  isAllWaves = all;
  chosenWave = std::move(wave);
  chosenVariantId.clear();
  RefreshWavesAndVariants();
}

void SetDataHelper::InitVariant(std::string variantId) {
  chosenVariantId = std::move(variantId);
  VariantTask = FetchVariantAsync(WaveTask, chosenVariantId);
}

void SetDataHelper::RefreshWavesAndVariants() {
  WaveTask = FetchWaveAsync(Set.id, isAllWaves, chosenWave);
  InitVariant(chosenVariantId);
}

Task<std::optional<WaveModelData>> SetDataHelper::FetchWaveAsync(std::string setId, bool all,
                                                                 std::optional<WaveModel> wave) {
  if (!wave) co_return std::nullopt;
  const auto service = SetCollectionService::Instance();
  auto variants = co_await (all ? service->GetAllVariants(setId) : service->GetVariant(wave->id));
  if (!variants) co_return std::nullopt;
  co_return WaveModelData(std::move(*wave), std::move(*variants), all);
}

Task<std::optional<VariantModel>> SetDataHelper::FetchVariantAsync(
    Task<std::optional<WaveModelData>> waveTask, std::string variantId) {
  if (variantId.empty()) co_return std::nullopt;
  const auto wave = co_await waveTask;
  co_return wave ? wave->FindVariant(variantId) : std::nullopt;
}
}  // namespace Corvid
