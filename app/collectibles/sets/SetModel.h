// Sets, waves and variants as screens show them. They are values of the moment they were fetched: progress
// doesn't follow later changes, and a claimable award only when asked to.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetData.h"
#include "engine/base/records/Enum.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
enum class PublishStatus { error = -1, pending, published, coming_soon };
BOOST_DESCRIBE_ENUM(PublishStatus, error, pending, published, coming_soon)

// Writes "Daybreak - Copper". The name stands alone where the level above has none.
std::string NameWithin(const std::string& above, const std::string& name);

struct SetLevelModel {
  std::string id, name;
  PublishStatus publishStatus = PublishStatus::pending;
  DateTime lastModified, creationDate;  // the least date where the server's can't be read
  bool HasClaimableAward = false;

  bool IsReleased() const { return publishStatus != PublishStatus::coming_soon; }
  void RefreshAward() { HasClaimableAward = findAward && findAward(id); }

 protected:
  using FindAward = bool (*)(const std::string& id);

  SetLevelModel() = default;
  SetLevelModel(const SetLevelData& data, const char* typeName, FindAward findAward);

 private:
  FindAward findAward = nullptr;
};

struct WaveModel : SetLevelModel {
  WaveModel() = default;
  explicit WaveModel(const WaveData& data);

  std::string setId;
};

struct SetModel : SetLevelModel {
  SetModel() = default;
  explicit SetModel(const SetData& data);

  std::string image, year, Description;
  std::vector<WaveModel> waves;

  bool IsSingleWave() const { return waves.size() == 1; }
  // Of waves with the same id the last counts.
  std::optional<WaveModel> FindWave(const std::string& waveId) const;
};

struct VariantModel : SetLevelModel {
  explicit VariantModel(const VariantData& data);

  std::string waveId;
  int totalCollectibleCount, ownedCollectibleCount;
  std::vector<std::string> cardIds;
  AwardModels Awards;

  bool HasAwards() const { return !Awards.empty(); }
};

// The variants of one wave, or of all waves of a set, and their progress together.
struct WaveModelData {
  WaveModelData(WaveModel wave, std::vector<VariantModel> variants, bool isAllWaves);

  WaveModel Wave;
  std::vector<VariantModel> Variants;
  int TotalCount = 0, CurrentCount = 0;
  bool IsAllWaves;

  bool IsSingleVariant() const { return Variants.size() == 1; }
  // Of variants with the same id the last counts.
  std::optional<VariantModel> FindVariant(const std::string& variantId) const;
};
}  // namespace Corvid
