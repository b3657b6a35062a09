/*
 * Ties the award records to the server's field names and derives status and times from them. A
 * model starts from a bare definition or from an earned instance that carries its definition, and
 * a claim later puts in a newer instance. Where both hold a value, the instance goes first.
 */
#include "app/rewards/awards/AwardModel.h"

#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
RECORD(AwardVariantData, FIELD(Id, "id"), FIELD(WaveId, "wave_id"), FIELD(CollectibleCount, "max_card_count"))
RECORD(AwardData, FIELD(Id, "id"), FIELD(InstanceId, "set_award_instance_id"),
       FIELD(IsImmediate, "is_immediate"), FIELD(Title, "title"), FIELD(DetailedText, "detailed_text"),
       FIELD(ExpirationTime, "expiration_date"), FIELD(TimedGiveoutTime, "timed_giveout_time"),
       FIELD(DefinitionStatus, "definition_status"), FIELD(InstanceStatus, "instance_status"),
       FIELD(EarnedAt, "earned_at"), FIELD(ClaimedAt, "claimed_at"),
       FIELD(Redeemable, "redeemable_definition"), FIELD(VariantData, "variant"))
RECORD(SetAwardInstance, FIELD(Id, "id"), FIELD(ClaimedAt, "claimed_at"), FIELD(EarnedAt, "earned_at"),
       FIELD(InstanceStatus, "instance_status"), FIELD(AwardsData, "set_award_definition"))
RECORD(AwardProgressData, FIELD(Progress, "progress"), FIELD(SetId, "set_id"), FIELD(SetTitle, "set_name"),
       FIELD(AwardsData, "set_award_definition"))

AwardModel::AwardModel(Corvid::SetAwardInstance earned) : instance(std::move(earned)) {
  // Without a list the definition stays blank and nothing is logged; a list that came empty is
  // logged as an error.
  if (!instance->AwardsData) return;
  if (instance->AwardsData->empty())
    AppLog::LogError("Invalid award data!");
  else
    data = instance->AwardsData->front();
}

// The instance is asked before the definition. After a claim the instance says "claimed" while the
// definition may still say "granted", and the result is Claimed. The clock plays no part, so
// callers compare the expiration time themselves.
AwardStatus AwardModel::GetStatus() const {
  for (const std::string& status : {instance ? instance->InstanceStatus : "", data.InstanceStatus}) {
    if (status == GRANTED_STATUS) return AwardStatus::Claimable;
    if (status == CLAIMED_STATUS) return AwardStatus::Claimed;
  }
  // Any other instance status in the definition, such as "expired", rules out an offer, and so
  // does a definition status other than "available". Both end as Expired.
  const bool isOnOffer = data.InstanceStatus.empty() && data.DefinitionStatus == AVAILABLE_STATUS;
  return isOnOffer ? AwardStatus::Available : AwardStatus::Expired;
}

std::optional<DateTime> AwardModel::GetExpirationTime() const {
  return ParseDate(data.ExpirationTime);
}

std::optional<DateTime> AwardModel::GetGiveOutTime() const {
  return ParseDate(data.TimedGiveoutTime);
}

// Once there is an instance its time counts even when empty; the definition's isn't used to fill
// the gap.
std::optional<DateTime> AwardModel::GetEarnedAt() const {
  return ParseDate(instance ? instance->EarnedAt : data.EarnedAt);
}

std::optional<DateTime> AwardModel::GetClaimedAt() const {
  return ParseDate(instance ? instance->ClaimedAt : data.ClaimedAt);
}

// Without an award the pointer is null, and the getters then answer with empty texts and a total
// of 0.
AwardProgressModel::AwardProgressModel(const AwardProgressData& data)
    : Award(data.AwardsData.empty() ? nullptr : std::make_shared<AwardModel>(data.AwardsData.front())),
      SetId(data.SetId),
      SetTitle(data.SetTitle),
      Progress(data.Progress) {}
}  // namespace Corvid
