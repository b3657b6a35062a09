#include "app/contests/HeatIndexManager.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {

struct ContestHeatIndexDTO {
  std::optional<std::vector<IHeatIndexTierInfo>> Tiers;
};
RECORD(IHeatIndexTierInfo, FIELD(Id, "id"), FIELD(DisplayName, "display_name"), FIELD(ColorNumber, "color"))
RECORD(ContestHeatIndexDTO, FIELD(Tiers, "contest_heat_index_tiers"))

Color IHeatIndexTierInfo::GetColor() const {
  return ColorNumber >= 0 && ColorNumber <= 0xFFFFFF ? Color::FromNumber(ColorNumber) : CLEAR;
}

HeatIndexManager::CachedTier HeatIndexManager::GetCachedHeatTier(const std::string& id) {
  const Ref<HeatIndexManager> manager = Instance();
  if (manager && !id.empty() && manager->tierLookup.contains(id)) return {manager->tierLookup.at(id), ""};
  return {nullptr, "No Heat Index Tier found with ID " + id};
}

std::optional<bool> HeatIndexManager::IsEnabled() const {
  return FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_HEATINDEX);
}

Task<bool> HeatIndexManager::StartupAsync() {
  static constexpr const char* FIND_HEAT_INDEX_TIERS_ENDPOINT =
      "contests://contest_heat_index_tiers/find_active";
  const auto reply = co_await Call<ContestHeatIndexDTO>(FIND_HEAT_INDEX_TIERS_ENDPOINT, PagedRequest(), {},
                                                        "Heat Index request");
  if (!reply || !reply.Data->Tiers) {
    AppLog::LogError("No Heat Index Tiers data found");
    co_return false;
  }
  for (const IHeatIndexTierInfo& tier : *reply.Data->Tiers)
    tierLookup[tier.Id] = std::make_shared<IHeatIndexTierInfo>(tier);
  co_return true;
}
}  // namespace Corvid
