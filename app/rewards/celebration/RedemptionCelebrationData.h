// RedemptionCelebrationData: what is to be celebrated. Whatever is left empty gets no step.
//
//   manager->PlayAsync({.Coins = 50});
//   manager->PlayAsync({.CollectibleContainers = packs, .SetTracker = tracker, .Theme = theme});
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class ContainerRedemptionSequenceData;
class IPropertyFieldWrapper;
class SetProgressTracker;
class TrophyModel;
struct SetProgressDataStore;

struct RedemptionCelebrationData {
  std::vector<std::shared_ptr<ContainerRedemptionSequenceData>> CollectibleContainers;
  int Coins = 0, Gems = 0;
  OrderedMap<std::string, std::vector<std::string>> CustomizationUnlocks;  // ids, by their type
  std::vector<std::shared_ptr<TrophyModel>> Trophies;
  std::shared_ptr<SetProgressTracker> SetTracker;
  std::shared_ptr<SetProgressDataStore> SetProgress;  // counts only without a tracker
  std::shared_ptr<IPropertyFieldWrapper> Theme;

  bool HasCurrencyData() const { return Coins > 0 || Gems > 0; }
  bool HasCustomizationData() const;
  bool HasTrophyData() const { return !Trophies.empty(); }
  bool HasSetProgress() const;
  // Writes the record into the log, as a warning.
  void Print() const;
};
}  // namespace Corvid
