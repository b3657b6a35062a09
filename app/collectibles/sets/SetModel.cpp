#include "app/collectibles/sets/SetModel.h"

#include "app/core/log/AppLog.h"
#include "app/core/utilities/AddCounts.h"
#include "app/rewards/awards/AwardsManager.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
namespace {
PublishStatus ParseStatus(const std::string& text, const std::string& typeName) {
  if (const auto status = ParseEnum<PublishStatus>(text, Case::Exact)) return *status;
  AppLog::LogError("Invalid Availability found during construction of " + typeName + ": " + text);
  AppLog::LogError("A publish status is one of pending, published and coming_soon.");
  return PublishStatus::error;
}

template <class Model>
std::optional<Model> LastWithId(const std::vector<Model>& models, const std::string& id) {
  const auto found = std::ranges::find(models.rbegin(), models.rend(), id, &Model::id);
  return found == models.rend() ? std::nullopt : std::optional(*found);
}
}  // namespace

std::string NameWithin(const std::string& above, const std::string& name) {
  return above.empty() ? name : above + " - " + name;
}

SetLevelModel::SetLevelModel(const SetLevelData& data, const char* typeName, FindAward findAward)
    : id(data.id),
      name(data.name),
      publishStatus(ParseStatus(data.publish_status, typeName)),
      lastModified(ParseDate(data.modified_at).value_or(DateTime::Least())),
      creationDate(ParseDate(data.created_at).value_or(DateTime::Least())),
      findAward(findAward) {
  RefreshAward();
}

WaveModel::WaveModel(const WaveData& data)
    : SetLevelModel(data, "WaveModel", AwardsManager::DoesWaveHaveClaimableAward), setId(data.set_id) {}

SetModel::SetModel(const SetData& data)
    : SetLevelModel(data, "SetModel", AwardsManager::DoesSetHaveClaimableAward),
      image(data.image),
      year(data.year),
      Description(data.Description),
      waves(data.waves.begin(), data.waves.end()) {}

std::optional<WaveModel> SetModel::FindWave(const std::string& waveId) const {
  return LastWithId(waves, waveId);
}

VariantModel::VariantModel(const VariantData& data)
    : SetLevelModel(data, "VariantModel", AwardsManager::DoesVariantHaveClaimableAward),
      waveId(data.wave_id),
      totalCollectibleCount(data.total_collectibles),
      ownedCollectibleCount(data.owned_collectibles),
      cardIds(data.card_ids) {
  for (const AwardData& award : data.AwardsData) Awards.push_back(std::make_shared<AwardModel>(award));
}

WaveModelData::WaveModelData(WaveModel wave, std::vector<VariantModel> variants, bool isAllWaves)
    : Wave(std::move(wave)), Variants(std::move(variants)), IsAllWaves(isAllWaves) {
  for (const VariantModel& variant : Variants) {
    TotalCount = AddCounts(TotalCount, variant.totalCollectibleCount);
    CurrentCount = AddCounts(CurrentCount, variant.ownedCollectibleCount);
  }
}

std::optional<VariantModel> WaveModelData::FindVariant(const std::string& variantId) const {
  return LastWithId(Variants, variantId);
}
}  // namespace Corvid
