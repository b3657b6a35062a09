// HeatIndexLeaderboardFilterView: a button that opens the choice of the tiers which the heat index lists.
#pragma once
#include "app/contests/HeatIndexManager.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SortFilterData;

class HeatIndexLeaderboardFilterView final : public Component {
 public:
  // Carries the ids of the chosen tiers, and none when all are chosen.
  Engine::Event<const std::vector<std::string>&> OnFilterUpdate;

  void OnCreated() override;

 private:
  void OpenFilter();
  void OnAccepted(const SortFilterData& chosen);

  Ref<Button> filterButton;
  Ref<Text> filterNameText;  // names the tiers that are listed
  std::string allTiersText = "Contests/ALL_TIERS";

  std::vector<HeatTier> tiers;
  std::vector<bool> heatTierActivations;  // whether each of the tiers is listed
};
}  // namespace Corvid
