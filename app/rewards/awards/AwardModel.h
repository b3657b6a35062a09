// AwardModel: what completing a variant of a set is rewarded with, and how far the user has come with it.
// Views share it, so that all of them know of a claim.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/Redeemable.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct AwardVariantData {
  std::string Id, WaveId;
  int CollectibleCount = 0;
};

// An award as the server sends it. Times are texts, in UTC, and empty when they don't apply.
struct AwardData {
  std::string Id;
  std::string InstanceId;    // once the user has earned it
  bool IsImmediate = false;  // else it is given out at a set time
  std::string Title, DetailedText;
  std::string ExpirationTime, TimedGiveoutTime;
  std::string DefinitionStatus, InstanceStatus;
  std::string EarnedAt, ClaimedAt;
  std::optional<RedeemableData> Redeemable;
  std::optional<AwardVariantData> VariantData;
};

// An award that the user has earned.
struct SetAwardInstance {
  std::string Id, ClaimedAt, EarnedAt, InstanceStatus;
  std::optional<std::vector<AwardData>> AwardsData;  // the first counts
};

struct AwardProgressData {
  int Progress = 0;
  std::string SetId, SetTitle;
  std::vector<AwardData> AwardsData;  // the first counts
};

enum class AwardStatus { Available, Expired, Claimable, Claimed };

class AwardModel {
 public:
  static constexpr std::string_view GRANTED_STATUS = "granted", CLAIMED_STATUS = "claimed",
                                    AVAILABLE_STATUS = "available", EXPIRED_STATUS = "expired";

  explicit AwardModel(AwardData definition) : data(std::move(definition)) {}
  explicit AwardModel(SetAwardInstance earned);
  // To be called after a claim.
  void SetAwardInstance(SetAwardInstance value) { instance = std::move(value); }

  AwardStatus GetStatus() const;
  const std::string& GetInstanceId() const { return instance ? instance->Id : data.InstanceId; }
  const std::string& GetDefinitionId() const { return data.Id; }
  // The definition's, until the user has earned the award.
  const std::string& GetId() const { return GetInstanceId().empty() ? data.Id : GetInstanceId(); }
  const std::string& GetTitle() const { return data.Title; }
  const std::string& GetDetailedText() const { return data.DetailedText; }
  bool CanClaimImmediately() const { return data.IsImmediate; }
  // "immediate" or "timed", for reports.
  std::string GetDistributionType() const { return data.IsImmediate ? "immediate" : "timed"; }
  Redeemable GetRedeemable() const { return Redeemable(data.Redeemable); }

  // None for a time that isn't set.
  std::optional<DateTime> GetExpirationTime() const;
  std::optional<DateTime> GetGiveOutTime() const;
  std::optional<DateTime> GetEarnedAt() const;
  std::optional<DateTime> GetClaimedAt() const;

  int GetCollectibleCount() const { return data.VariantData ? data.VariantData->CollectibleCount : 0; }
  std::string GetWaveId() const { return data.VariantData ? data.VariantData->WaveId : ""; }
  std::string GetVariantId() const { return data.VariantData ? data.VariantData->Id : ""; }

 private:
  AwardData data;
  std::optional<Corvid::SetAwardInstance> instance;
};
using AwardModels = std::vector<std::shared_ptr<AwardModel>>;

// How many cards the user has of those that an award asks for.
class AwardProgressModel {
 public:
  explicit AwardProgressModel(const AwardProgressData& data);

  std::shared_ptr<AwardModel> Award;  // null when none came
  std::string SetId, SetTitle;
  int Progress = 0;

  std::string GetId() const { return Award ? Award->GetId() : ""; }
  int GetTotal() const { return Award ? Award->GetCollectibleCount() : 0; }
  std::string GetWaveId() const { return Award ? Award->GetWaveId() : ""; }
  std::string GetVariantId() const { return Award ? Award->GetVariantId() : ""; }
};
}  // namespace Corvid
