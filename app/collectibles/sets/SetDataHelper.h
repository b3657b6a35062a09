// SetDataHelper: what a set's screen shows: the set, the chosen wave's variants and the chosen variant. The
// two are tasks, so that whoever needs them waits for the same fetch. They answer nothing when nothing is
// chosen, what was chosen isn't there, or the fetch failed.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetModel.h"

namespace Corvid {
class SetDataHelper {
 public:
  SetModel Set;
  Task<std::optional<WaveModelData>> WaveTask = FetchWaveAsync({}, false, {});
  Task<std::optional<VariantModel>> VariantTask = FetchVariantAsync(WaveTask, {});

  // Chooses a wave. With `all`, it only stands for the whole set.
  void InitWave(bool all, WaveModel wave);
  // Chooses one of the chosen wave's variants.
  void InitVariant(std::string variantId);
  // Fetches what is chosen once more.
  void RefreshWavesAndVariants();

 private:
  static Task<std::optional<WaveModelData>> FetchWaveAsync(std::string setId, bool all,
                                                           std::optional<WaveModel> wave);
  static Task<std::optional<VariantModel>> FetchVariantAsync(Task<std::optional<WaveModelData>> waveTask,
                                                             std::string variantId);

  bool isAllWaves = false;
  std::optional<WaveModel> chosenWave;
  std::string chosenVariantId;
};
}  // namespace Corvid
